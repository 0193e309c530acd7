import { useState } from 'react';
import { useTranslation } from '@/i18n';
import { hapticFeedback } from '@/ui/widgets';
import { useDoubleTap } from '../../editing/useDoubleTap';
import type { LinkedResourceItem, LinkedType } from '../../rules/linked-entries';
import { useCardLabels } from '../../task-card/useCardLabels';
import { shownName } from '../rules/shown-name';

const LONG_PRESS_MS = 280;

type Options = {
  type: LinkedType;
  item: LinkedResourceItem;
  onOpen?: () => void;
  onLongPress?: () => void;
  onRename?: (name: string) => Promise<boolean>;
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
  const labels = useCardLabels();
  const [isRenaming, setRenaming] = useState(false);
  const isNote = type === 'note';
  const stored = (isNote ? item.title : item.fileName) ?? '';
  const name = shownName({ type, item }, t);
  // Checklists are renamed on their own screen.
  const rename = felt(hapticFeedback.light, isNote && onRename ? () => setRenaming(true) : undefined);
  const tap = useDoubleTap(felt(hapticFeedback.light, onOpen), rename);
  const press = !isRenaming && (onOpen || rename) ? tap : undefined;
  const longPress = isRenaming ? undefined : felt(hapticFeedback.medium, onLongPress);

  return {
    name,
    stored,
    isRenaming,
    endRenaming: () => setRenaming(false),
    press,
    longPress,
    /** Props for the `Pressable` of the row. */
    pressable: {
      accessibilityRole: isRenaming ? undefined : ('button' as const),
      accessibilityLabel: onOpen
        ? t(`taskLinks.accessibility.${isNote ? 'openNote' : 'openChecklist'}`, { title: name })
        : name,
      accessibilityActions: rename && labels.rename,
      onAccessibilityAction: rename,
      // Enabled while renaming: a disabled `Pressable` would also block presses on the field inside it.
      disabled: !isRenaming && !press && !longPress,
      delayLongPress: LONG_PRESS_MS,
      onPress: press,
      onLongPress: longPress,
    },
  };
}
