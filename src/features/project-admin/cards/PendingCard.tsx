/*
 * Shows one submission and lets a reviewer decide about it. The screen state puts the card in one
 * of three forms: selectable without buttons, with the two decision buttons, or with the change
 * request form. Asking for changes opens the composer for this entry, and approving goes through
 * useReviewing. The entry's key ties the card to the selection, the composer and the busy set.
 */
import { StyleSheet, View } from 'react-native';
import type { ReviewEntry } from '@/data/api';
import { toggled } from '@/data/state';
import { reviewTimeAgo } from '@/features/review';
import { useTranslation } from '@/i18n';
import { useNow } from '@/ui/hooks/useNow';
import { useTouchGuard } from '@/ui/hooks/useTouchGuard';
import { spacing, useAppTheme } from '@/ui/theme';
import { Button, hapticFeedback } from '@/ui/widgets';
import { openComposer } from '../actions/composer';
import { useOpenEntry } from '../actions/useOpenEntry';
import { useReviewing } from '../actions/useReviewing';
import { useConsole, useReview, useScreen } from '../ConsoleContext';
import { entriesOf, entryKey } from '../rules/entries';
import { CardHead, CardLine } from './CardHead';
import { ChangeRequest } from './ChangeRequest';
import { cardStyle } from './card-style';
import { PersonRow } from './PersonRow';
import { Pill } from './Pill';
import { Quote } from './Quote';
import { TaskMetaRow } from './TaskMetaRow';

/** Submitted work that waits for approval. */
export function PendingCard({ entry }: { entry: ReviewEntry }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const now = useNow(entry);
  const { screen } = useConsole();
  const openEntry = useOpenEntry();
  const key = entryKey(entry);
  // Selection mode holds for the whole list. It changes what a press on the head does and hides
  // the buttons and the form, even on a card that isn't selected.
  const selecting = useScreen((state) => state.selecting);
  const isSelected = useScreen(({ selectedKeys }) => selectedKeys.has(key));
  // The composer holds a single key, so the form is open for one entry at a time.
  const isWriting = useScreen(({ composer }) => composer === key);
  const toggle = () => {
    hapticFeedback.selection();
    // The update function reads the selection at the time of the press, not the one from the last
    // render.
    screen.set(({ selectedKeys }) => ({ selectedKeys: toggled(selectedKeys, key) }));
  };
  // A key left in the selection has no effect on the look outside selection mode.
  const look = selecting && isSelected;
  // CardHead gets a selection object only in selection mode, and its presence turns the head from
  // a button into a checkbox.
  return (
    <View
      style={[
        cardStyle(colors),
        look && { borderColor: colors.primaryMedium, backgroundColor: colors.selectedSoft },
      ]}
    >
      <CardHead
        entry={entry}
        selection={selecting ? { isSelected } : undefined}
        onPress={() => (selecting ? toggle() : openEntry(entry))}
      />
      <CardLine left={<PersonRow person={entry.submittedBy} />}>
        <Pill
          color={colors.warning}
          icon="hourglass-outline"
          text={t('projectAdmin.waitingFor', { time: reviewTimeAgo(entry.submittedAt, t, now) })}
        />
      </CardLine>
      <TaskMetaRow entry={entry} />
      <Quote label={t('projectAdmin.submissionNote')} text={entry.submissionNote} />
      {!selecting && (isWriting ? <ChangeRequest entry={entry} /> : <Decision entry={entry} />)}
    </View>
  );
}

/**
 * The two buttons under a card. They are mounted only outside selection mode and while this
 * entry's form is closed.
 */
function Decision({ entry }: { entry: ReviewEntry }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useConsole();
  const { approve } = useReviewing();
  // Disables both buttons while this entry is being handled; only the approve button also shows
  // the busy state.
  const isBusy = useScreen(({ busy }) => busy.has(entryKey(entry)));
  // The next card comes to where the approved one was.
  const touchGuard = useTouchGuard(useReview((review) => entriesOf(review, 'pending').length));
  // The guard is part of the row's style, so it covers both buttons at once.
  return (
    <View style={[styles.buttons, touchGuard]}>
      <Button
        label={t('projectAdmin.actions.requestChanges')}
        icon="arrow-undo-outline"
        color={colors.danger}
        outlined
        disabled={isBusy}
        onPress={() => {
          // Opening the form sends nothing yet. The request goes out from ChangeRequest.
          hapticFeedback.light();
          openComposer(screen, entry);
        }}
      />
      <Button
        label={t('projectAdmin.actions.approve')}
        icon="checkmark"
        color={colors.primary}
        busy={isBusy}
        disabled={isBusy}
        onPress={() => approve(entry)}
      />
    </View>
  );
}

/**
 * Wrapping lets the second button move to a new row when both labels don't fit side by side.
 */
const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
