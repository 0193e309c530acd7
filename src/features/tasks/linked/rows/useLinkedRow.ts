import { useState } from 'react';
import { useTranslation } from '@/i18n';
import { hapticFeedback } from '@/ui/widgets';
import { useDoubleTap } from '../../editing/useDoubleTap';
import type { LinkedResourceItem, LinkedType } from '../../rules/linked-entries';

export const LONG_PRESS_MS = 280;

type Options = {
  type: LinkedType;
  item: LinkedResourceItem;
  onOpen?: () => void;
  onLongPress?: () => void;
  onRename?: (name: string) => void;
};

const felt = (feel: () => void, act?: () => void) =>
  act &&
  (() => {
    feel();
    act();
  });

/** What the rows of linked items have in common: their name, its renaming, and their presses. */
export function useLinkedRow({ type, item, onOpen, onLongPress, onRename }: Options) {
  const { t } = useTranslation();
  const [isRenaming, setRenaming] = useState(false);
  const isNote = type === 'note';
  const stored = (isNote ? item.title : item.fileName) ?? '';
  const name = stored || t(isNote ? 'taskLinks.untitledNote' : 'taskLinks.untitledChecklist');
  // A checklist gets its name in its settings.
  const rename = isNote && onRename ? () => setRenaming(true) : undefined;
  const tap = useDoubleTap(felt(hapticFeedback.light, onOpen), felt(hapticFeedback.light, rename));

  return {
    name,
    stored,
    isRenaming,
    endRenaming: () => setRenaming(false),
    label: onOpen
      ? t(`taskLinks.accessibility.${isNote ? 'openNote' : 'openChecklist'}`, { title: name })
      : name,
    press: !isRenaming && (onOpen || rename) ? tap : undefined,
    longPress: isRenaming ? undefined : felt(hapticFeedback.medium, onLongPress),
  };
}
