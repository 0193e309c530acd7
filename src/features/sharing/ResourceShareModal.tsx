import { useEffect, useEffectEvent, useState } from 'react';
import { useIsBehindPin } from '@/ui/project-lock';
import type { ResourceShareModalProps } from './props';
import { ShareSheet } from './ShareSheet';
import { hasContent, shareSetup, withoutExport } from './setup';

/** The sheet that shares a resource with people and teams, moves it and exports it. */
export function ResourceShareModal(props: ResourceShareModalProps) {
  const { visible = false, onClose } = props;
  const isShut = useIsBehindPin();
  const whole = shareSetup(props);
  // The PIN that a card asks for before sharing doesn't open the project: its content can't be exported.
  const mayRead = whole.type !== 'project' || !isShut({ projectId: whole.id });
  const setup = mayRead ? whole : withoutExport(whole);
  const isShown = visible && hasContent(setup);
  const turn = useOpening(isShown, setup.id);

  const close = useEffectEvent(() => onClose?.());
  useEffect(() => {
    if (visible && !isShown) close();
  }, [visible, isShown]);

  return isShown ? <ShareSheet key={turn} setup={setup} props={props} /> : null;
}

/** A new number whenever the sheet opens or its resource changes, but not when an unsaved one gets its id. */
function useOpening(isShown: boolean, id: string | undefined): number {
  const [opening, setOpening] = useState({ turn: 0, isShown: false, id });
  const isOther = opening.id !== undefined && opening.id !== id;
  if (opening.isShown !== isShown || (isShown && isOther)) {
    setOpening({ turn: opening.turn + 1, isShown, id });
  }
  return opening.turn;
}
