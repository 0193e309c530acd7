import type { ReactNode } from 'react';
import { ActivityIndicator, SectionList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { OfflineOperation } from '@/data/offline';
import { mayNeedPin } from '@/data/project-lock';
import type { Id } from '@/data/records';
import type { ConflictResolution, SyncConflict } from '@/data/sync';
import { askToConfirm, tell } from '@/platform/screen/system-dialog';
import { userErrorMessage } from '@/ui/feedback';
import { LockedContent, useProjectLock, useRequestPin } from '@/ui/project-lock';
import { type ColorPalette, fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { ConflictCard } from './ConflictCard';
import { consequenceOf, typeLabel } from './conflict-texts';
import { SyncIssuesHeader } from './SyncIssuesHeader';
import { useSyncIssues } from './useSyncIssues';

type Row = { conflict: SyncConflict } | { operation: OfflineOperation };

/** Where the user resolves the changes that the server refused. */
export function SyncIssuesScreen() {
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const { issues, busy, resolve, retry } = useSyncIssues();
  const lock = useProjectLock();
  const requestPin = useRequestPin();
  const styles = createStyles(colors);

  /** The projects whose PIN may be needed: the record's own, or all locked ones if its own isn't known. */
  function lockedProjectsOf({ conflict_id }: SyncConflict): Id[] {
    const projectId = issues?.projects.get(conflict_id);
    return typeof projectId === 'string' ? [projectId].filter(Boolean) : [...lock.lockedIds];
  }

  async function choose(conflict: SyncConflict, resolution: ConflictResolution) {
    const question = { title: 'Çakışmayı çöz', message: consequenceOf(conflict, resolution) };
    if (!(await askToConfirm({ ...question, cancel: 'Vazgeç', confirm: 'Onayla' }))) return;
    if (!(await requestPin(lockedProjectsOf(conflict)))) return;
    await resolve(conflict, resolution).catch((error) =>
      tell('İşlem tamamlanamadı', userErrorMessage(error)),
    );
  }

  function drawRow(row: Row): ReactNode {
    if ('operation' in row) return <OperationRow operation={row.operation} />;
    const { conflict } = row;
    return (
      <ConflictCard
        conflict={conflict}
        isShut={!lock.loaded || lockedProjectsOf(conflict).some((id) => mayNeedPin(lock, id))}
        disabled={busy}
        onChoose={(resolution) => choose(conflict, resolution)}
      />
    );
  }

  if (!issues)
    return (
      <View style={styles.page}>
        <SyncIssuesHeader refreshing={busy} onRefresh={retry} />
        <ActivityIndicator color={colors.primary} style={styles.wait} />
      </View>
    );

  const { conflicts, operations } = issues;
  const sections: { title: string; empty?: string; data: Row[] }[] = [
    {
      title: `Çakışmalar (${conflicts.length})`,
      empty: 'Çözüm bekleyen çakışma yok.',
      data: conflicts.map((conflict) => ({ conflict })),
    },
    {
      title: `Bekleyen ve hatalı işlemler (${operations.length})`,
      data: operations.map((operation) => ({ operation })),
    },
  ];

  return (
    <View style={styles.page}>
      <SyncIssuesHeader refreshing={busy} onRefresh={retry} />
      <LockedContent projectIds={conflicts.flatMap(lockedProjectsOf)} />
      <SectionList
        sections={sections}
        keyExtractor={(row) =>
          'operation' in row ? `operation:${row.operation.id}` : row.conflict.conflict_id
        }
        renderItem={({ item }) => <>{drawRow(item)}</>}
        renderSectionHeader={({ section }) => (
          <Text accessibilityRole="header" style={styles.heading}>
            {section.title}
          </Text>
        )}
        renderSectionFooter={({ section }) =>
          section.empty && section.data.length === 0 ? (
            <Text style={styles.empty}>{section.empty}</Text>
          ) : null
        }
        ItemSeparatorComponent={Gap}
        stickySectionHeadersEnabled={false}
        contentContainerStyle={{ paddingHorizontal: spacing.lg, paddingBottom: bottom + spacing.xl }}
      />
    </View>
  );
}

const Gap = () => <View style={{ height: spacing.md }} />;

function OperationRow({ operation }: { operation: OfflineOperation }) {
  const styles = createStyles(useAppTheme().colors);
  return (
    <View style={styles.operation}>
      <Text style={styles.operationType}>{typeLabel(operation.resource_type)}</Text>
      <Text style={styles.operationState}>
        {operation.operation_type} · {operation.status}
      </Text>
    </View>
  );
}

const createStyles = (colors: ColorPalette) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.bg },
    wait: { marginTop: spacing.xl * 2 },
    heading: {
      marginTop: spacing.xl,
      marginBottom: spacing.md,
      fontFamily: fonts.bold,
      fontSize: 15,
      lineHeight: 21,
      color: colors.text,
    },
    empty: {
      marginVertical: spacing.lg,
      textAlign: 'center',
      fontFamily: fonts.regular,
      fontSize: 13,
      lineHeight: 18,
      color: colors.muted,
    },
    operation: {
      gap: spacing.xs,
      padding: spacing.md,
      borderWidth: 1,
      borderColor: colors.border,
      borderRadius: radius.md,
      backgroundColor: colors.surface,
    },
    operationType: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19, color: colors.text },
    operationState: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17, color: colors.muted },
  });
