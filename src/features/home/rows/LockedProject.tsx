import type { ReactNode } from 'react';
import { Pressable, type StyleProp, Text, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { useHomeLook } from '../look/HomeLook';
import type { LockedItem } from '../sections/home-sections';

type Props = {
  item: LockedItem;
  /** The style of the rows around it, and what they begin with. */
  style: StyleProp<ViewStyle>;
  mark: ReactNode;
  onOpen: () => void;
};

/** Stands for the open tasks of a locked project. It opens the project, which asks for the PIN. */
export function LockedProject({ item, style, mark, onOpen }: Props) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  const name = item.title || t('home.recent.untitled');
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={`${name}, ${t('projectLock.lockedBadge')}`}
      onPress={onOpen}
      style={style}
    >
      {mark}
      <Text numberOfLines={1} style={[styles.rowTitle, styles.rowBody]}>
        {name}
      </Text>
      <Ionicons name="lock-closed" size={14} color={palette.accent} />
    </Pressable>
  );
}
