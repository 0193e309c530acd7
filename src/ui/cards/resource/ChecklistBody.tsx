import { useTranslation } from 'react-i18next';
import { Text, View } from 'react-native';
import type { Checklist, ChecklistItem } from '@/data/records';
import { hasUnseenChanges } from '@/data/unseen-changes';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { UnseenDot, unseenTitleStyle } from '@/ui/unseen';
import { shownText } from '../../widgets';
import { previewImageUrls } from './image-urls';
import type { ResourceCardStyles } from './styles';
import { Thumbnails } from './Thumbnails';

type Props = { checklist: Checklist; token?: string | null; grows: boolean; styles: ResourceCardStyles };

function shownItems(items: ChecklistItem[], grows: boolean, hasImage: boolean): ChecklistItem[] {
  if (items.every(({ done }) => done)) return [];
  return items.slice(0, hasImage ? (grows ? 2 : 1) : 3);
}

export function ChecklistBody({ checklist, token, grows, styles }: Props) {
  const { t } = useTranslation();
  const isUnseen = hasUnseenChanges(checklist);
  const items = (checklist.items ?? []).filter(({ isArchived }) => !isArchived);
  const urls = previewImageUrls({ ...checklist, items }, 'checklist');
  return (
    <View style={grows ? styles.body : styles.fixedBody}>
      <View style={[styles.heading, styles.checklistHeading]}>
        <UnseenDot visible={isUnseen} style={styles.dot} />
        <Text numberOfLines={grows ? 2 : 1} style={[styles.title, isUnseen && unseenTitleStyle]}>
          {checklist.fileName || t('checklists.untitled')}
        </Text>
      </View>
      {shownItems(items, grows, urls.length > 0).map((item) => (
        <ItemRow key={item._id} item={item} grows={grows} styles={styles} />
      ))}
      <Thumbnails urls={urls} token={token} grows={grows} styles={styles} />
    </View>
  );
}

function ItemRow({
  item,
  grows,
  styles,
}: {
  item: ChecklistItem;
  grows: boolean;
  styles: ResourceCardStyles;
}) {
  const { colors, isDark } = useAppTheme();
  const doneColor = isDark ? '#E7B94F' : '#C5870A';
  return (
    <View style={styles.row}>
      <Ionicons
        name={item.done ? 'checkbox' : 'square-outline'}
        size={16}
        color={item.done ? doneColor : colors.muted}
      />
      <Text
        numberOfLines={grows ? 2 : 1}
        style={[styles.rowText, grows ? styles.growingText : styles.fixedText, item.done && styles.doneText]}
      >
        {shownText(item.text)}
      </Text>
    </View>
  );
}
