import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { referenceId } from '@/data/identity';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import type { LinkType } from '../actions/useOpening';
import { nameOf } from '../content/home-content';
import { useHomeLook } from '../look/HomeLook';
import { checklistProgress, type LinkedItem, type TaskLinkSet } from '../sections/task-links';

type TaskLink = { item: LinkedItem; type: LinkType; done: number; total: number; unfinished: boolean };
type OnOpen = (type: LinkType, item: LinkedItem) => void;

const ICONS = { checklist: 'list-outline', note: 'document-text-outline' } as const;

/** The notes and checklists of a task. Several are collapsed behind their number. */
export function TaskLinks({ links, onOpen }: { links?: TaskLinkSet; onOpen: OnOpen }) {
  const { styles } = useHomeLook();
  const [isExpanded, setIsExpanded] = useState(false);
  const all: TaskLink[] = [
    ...(links?.checklists ?? []).map((item) => ({
      item,
      type: 'checklist' as const,
      ...checklistProgress(item),
    })),
    ...(links?.notes ?? []).map((item) => ({
      item,
      type: 'note' as const,
      done: 0,
      total: 0,
      unfinished: false,
    })),
  ];
  if (all.length === 0) return null;
  const isSummed = all.length > 1;
  return (
    <View style={styles.linkList}>
      {isSummed && <Summary links={all} isExpanded={isExpanded} onPress={() => setIsExpanded(!isExpanded)} />}
      {(isExpanded || !isSummed) &&
        all.map((link) => (
          <TaskLinkRow key={`${link.type}-${referenceId(link.item)}`} link={link} onOpen={onOpen} />
        ))}
    </View>
  );
}

type SummaryProps = { links: TaskLink[]; isExpanded: boolean; onPress: () => void };

function Summary({ links, isExpanded, onPress }: SummaryProps) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  const checklists = links.filter(({ type }) => type === 'checklist');
  const notes = links.length - checklists.length;
  const sum = (name: 'done' | 'total') => links.reduce((all, link) => all + link[name], 0);
  const unfinished = links.some((link) => link.unfinished);
  const icon = (name: IconName) => <Ionicons name={name} size={13} color={palette.muted} />;
  return (
    <Pressable
      accessibilityRole="button"
      aria-expanded={isExpanded}
      hitSlop={6}
      onPress={onPress}
      style={styles.linkSummary}
    >
      <Ionicons name={isExpanded ? 'chevron-down' : 'chevron-forward'} size={14} color={palette.faint} />
      {checklists.length > 0 && (
        <>
          {icon(ICONS.checklist)}
          <Text style={styles.linkSummaryText}>
            {t('home.links.checklists', { count: checklists.length })}
          </Text>
          <Progress done={sum('done')} total={sum('total')} unfinished={unfinished} />
        </>
      )}
      {checklists.length > 0 && notes > 0 && <Text style={styles.linkSummaryText}>·</Text>}
      {notes > 0 && (
        <>
          {icon(ICONS.note)}
          <Text style={styles.linkSummaryText}>{t('home.links.notes', { count: notes })}</Text>
        </>
      )}
    </Pressable>
  );
}

function TaskLinkRow({ link, onOpen }: { link: TaskLink; onOpen: OnOpen }) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  const { item, type } = link;
  return (
    <Pressable accessibilityRole="button" onPress={() => onOpen(type, item)} style={styles.linkRow}>
      <Ionicons name={ICONS[type]} size={13} color={palette.muted} />
      <Text numberOfLines={1} style={styles.linkLabel}>
        {nameOf(item) || t(`home.recent.${type}`)}
      </Text>
      <Progress {...link} />
    </Pressable>
  );
}

function Progress({ done, total, unfinished }: Pick<TaskLink, 'done' | 'total' | 'unfinished'>) {
  const { palette, styles } = useHomeLook();
  if (total === 0) return null;
  return (
    <Text style={[styles.linkCount, { color: unfinished ? palette.warn : palette.muted }]}>
      {done}/{total}
    </Text>
  );
}
