import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { toggled } from '@/data/state';
import { useAppLanguage, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { InnerList } from '../parts/InnerList';
import { PersonRow } from '../parts/PersonRow';
import { TextLine } from '../parts/TextLine';
import { type Candidate, searchCandidates } from './rules/people';

type Props = {
  candidates: Candidate[];
  working: boolean;
  onCancel: () => void;
  onSubmit: (userIds: string[]) => void;
};

/** Chooses members of the workspace for a team. The choice is kept while the user searches. */
export function MemberPicker({ candidates, working, onCancel, onSubmit }: Props) {
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const { colors } = useAppTheme();
  const [search, setSearch] = useState('');
  const [chosen, setChosen] = useState<ReadonlySet<string>>(new Set());
  const empty = t(`workspaceTeams.members.${candidates.length > 0 ? 'noMatch' : 'noCandidates'}`);

  return (
    <View style={[styles.picker, { borderColor: colors.border }]}>
      <TextLine
        icon="search"
        placeholder={t('workspaceTeams.members.searchPlaceholder')}
        value={search}
        onChangeText={setSearch}
      />
      <InnerList
        key={search}
        data={searchCandidates(candidates, search, language)}
        style={styles.list}
        empty={<Text style={[styles.empty, { color: colors.muted }]}>{empty}</Text>}
        draw={({ userId, user }) => {
          const name = user?.fullName || user?.email || t('workspaceTeams.fallbackUser');
          const isChosen = chosen.has(String(userId));
          return (
            <Pressable
              key={userId}
              accessibilityRole="checkbox"
              accessibilityLabel={t('workspaceTeams.accessibility.selectMember', { name })}
              aria-checked={isChosen}
              onPress={() => setChosen(toggled(chosen, String(userId)))}
              style={styles.candidate}
            >
              <Ionicons
                name={isChosen ? 'checkmark-circle' : 'ellipse-outline'}
                size={22}
                color={isChosen ? colors.primary : colors.muted}
              />
              <View style={styles.person}>
                <PersonRow user={user} size={32} name={name} detail={user?.email} />
              </View>
            </Pressable>
          );
        }}
      />
      <View style={styles.buttons}>
        <Button label={t('common.cancel')} disabled={working} onPress={onCancel} />
        <Button
          label={t('workspaceTeams.members.addSelected', { count: chosen.size })}
          color={colors.primary}
          disabled={working || chosen.size === 0}
          onPress={() => onSubmit([...chosen])}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  picker: { gap: spacing.sm, padding: spacing.sm, borderRadius: radius.lg, borderWidth: 1 },
  list: { maxHeight: 300 },
  empty: { padding: spacing.md, fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
  candidate: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingHorizontal: spacing.xs },
  person: { flex: 1 },
  buttons: { flexDirection: 'row', gap: spacing.sm },
});
