import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { normalizeLanguage, upperIn, useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import type { AgendaRow, ContentType } from '../entries/types';
import { tintOf, useTypeColors } from '../palette';
import { RowMark } from './RowMark';
import { detailOf, locationOf, titleOf } from './row-texts';

type Props = { item: AgendaRow; onPress: () => void };

const ICONS: Record<ContentType, IconName> = {
  task: 'checkmark-circle-outline',
  project: 'folder-outline',
  note: 'document-text-outline',
  checklist: 'list-outline',
};

/** A row in the list of a day. */
export function CalendarAgendaItem(props: Props) {
  return props.item.isLocked ? <LockedProject {...props} /> : <ContentRow {...props} />;
}

function LockedProject({ item, onPress }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { task: color } = useTypeColors();
  const name = item.name || t('calendarPage.untitled.project');
  return (
    <Row item={item} label={`${name}, ${t('projectLock.lockedBadge')}`} onPress={onPress}>
      <Text numberOfLines={1} style={[styles.title, styles.fill, { color: colors.text }]}>
        {name}
      </Text>
      <Ionicons name="lock-closed" size={14} color={color} />
    </Row>
  );
}

function ContentRow({ item, onPress }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const contentTypeColors = useTypeColors();
  const { resourceType, isSharedWorkspace, workspaceName } = item;
  const color = contentTypeColors[resourceType];
  const title = titleOf(item, t);
  const type = t(`calendarPage.types.${resourceType}`);
  const location = locationOf(item);
  const isDone = resourceType === 'task' && item.status === 'done';

  return (
    <Row item={item} label={`${type}: ${title}`} onPress={onPress}>
      <View style={styles.texts}>
        <View style={styles.marks}>
          <View style={[styles.dot, { backgroundColor: color }]} />
          <Text numberOfLines={1} style={[styles.type, { color }]}>
            {upperIn(normalizeLanguage(i18n.language), type)}
          </Text>
          {item.isStartDay && <RowMark icon="flag" text={t('calendarPage.taskStart')} color={color} />}
          {isSharedWorkspace && (
            <RowMark icon="layers-outline" text={workspaceName ?? ''} color={contentTypeColors.shared} />
          )}
        </View>
        <Text
          numberOfLines={1}
          style={[styles.title, { color: isDone ? colors.muted : colors.text }, isDone && styles.done]}
        >
          {title}
        </Text>
        <Text numberOfLines={1} style={[styles.detail, { color: colors.muted }]}>
          {detailOf(item, t)}
        </Text>
        {!!location && (
          <View style={styles.location}>
            <Ionicons name="folder-outline" size={11} color={colors.muted} />
            <Text numberOfLines={1} style={[styles.detail, styles.fill, { color: colors.muted }]}>
              {location}
            </Text>
          </View>
        )}
      </View>
    </Row>
  );
}

/** The frame of a row: the icon of its type, what it holds, and the arrow. */
function Row({ item, label, onPress, children }: Props & { label: string; children: ReactNode }) {
  const { colors } = useAppTheme();
  const contentTypeColors = useTypeColors();
  const { resourceType, isSharedWorkspace } = item;
  const color = contentTypeColors[resourceType];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { borderColor: colors.border, backgroundColor: pressed ? colors.surfaceSoft : colors.card },
        isSharedWorkspace && styles.shared,
      ]}
    >
      {isSharedWorkspace && <View style={[styles.rail, { backgroundColor: contentTypeColors.shared }]} />}
      <View style={[styles.tile, { backgroundColor: tintOf(color) }]}>
        <Ionicons name={ICONS[resourceType]} size={20} color={color} />
      </View>
      {children}
      <Ionicons name="chevron-forward" size={16} color={colors.muted} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    marginBottom: spacing.sm,
    padding: spacing.md,
    borderWidth: 1,
    borderRadius: radius.lg,
    overflow: 'hidden',
  },
  shared: { paddingLeft: spacing.lg },
  rail: { position: 'absolute', left: 0, top: 0, bottom: 0, width: 3 },
  tile: { width: 42, height: 42, alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
  texts: { flex: 1, gap: 2 },
  marks: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 6, height: 6, borderRadius: 3 },
  type: { flexShrink: 0, fontFamily: fonts.bold, fontSize: 10 },
  title: { fontFamily: fonts.semibold, fontSize: 15, lineHeight: 20 },
  done: { textDecorationLine: 'line-through' },
  detail: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
  location: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  fill: { flex: 1 },
});
