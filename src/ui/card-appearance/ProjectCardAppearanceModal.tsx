/*
 * Lets the user change a card's look and save it. The draft is the single source for everything
 * shown: the preview, the choices and the value to save are derived from it on each render, and
 * the children answer with changes to it. Nothing reaches `onSave` until the save button is
 * pressed. The sheet closes itself once saving has succeeded, and stays open with a message if it
 * failed.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { WorkspaceCardAppearance } from '@/data/card-appearance';
import { radius, spacing, useAppTheme } from '@/ui/theme';
import { AppearanceSheet } from './AppearanceSheet';
import { CustomColors } from './CustomColors';
import { AccentPosition, EffectChoice } from './EffectChoice';
import {
  type AppearanceDraft,
  appearanceOf,
  colorsInUse,
  draftOf,
  isAccent,
  themeOf,
  withEffect,
  withTheme,
} from './editor';
import { Preview } from './Preview';
import { SaveActions } from './SaveActions';
import { saveErrorText } from './save-error';
import { ThemeRow } from './ThemeRow';

type Props = {
  visible: boolean;
  /**
   * With null the draft starts from defaults: the shadow effect in the colours of the first theme.
   */
  value: WorkspaceCardAppearance | null;
  /** The server doesn't have the workspace's last change of appearance yet. */
  pending?: boolean;
  /**
   * Must reject if saving fails, since a promise that resolves closes the sheet.
   */
  onSave: (appearance: WorkspaceCardAppearance) => Promise<unknown>;
  onClose: () => void;
};

/** Edits a copy of `value` that is taken on mount: render the modal only while it is open. */
export function ProjectCardAppearanceModal({ visible, value, pending = false, onSave, onClose }: Props) {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  // The initialiser runs on the first render only, so a later change of `value` doesn't overwrite
  // what is being edited.
  const [draft, setDraft] = useState(() => draftOf(value));
  // Starts open only if the saved colours match no theme, as no tile would then show what is in
  // use. It reads `draft`, so it has to come after that state.
  const [showsCustom, setShowsCustom] = useState(() => !!value?.colors.length && !themeOf(draft));
  const [saving, setSaving] = useState(false);
  const [error, setError] = useState('');

  // An error speaks of the draft it arose from, so it goes when the colours or the kind of effect
  // change.
  const edit = (next: AppearanceDraft) => {
    setError('');
    setDraft(next);
  };

  // Null while the draft can't be saved, for example with a half-typed colour. This also switches
  // off the save button through `canSave`.
  const appearance = appearanceOf(draft);
  const save = async () => {
    if (!appearance || saving) return setError(t('projectCardAppearance.errors.colors'));
    setSaving(true);
    setError('');
    try {
      await onSave(appearance);
      // Inside the `try` and after the `await`, so a rejected save skips it and the draft isn't
      // lost.
      onClose();
    } catch (failure) {
      setError(saveErrorText(failure as Error, t));
    }
    // Reached after success and failure alike, because the `catch` doesn't throw again. After a
    // failure this makes the buttons usable for another attempt.
    setSaving(false);
  };

  const { effect } = draft;
  return (
    <AppearanceSheet
      visible={visible}
      busy={saving}
      onClose={onClose}
      actions={
        <SaveActions
          notice={pending ? t('projectCardAppearance.pending') : ''}
          error={error}
          saving={saving}
          canSave={!!appearance}
          onCancel={onClose}
          onSave={() => void save()}
        />
      }
    >
      <View style={[styles.stage, { backgroundColor: colors.bg }]}>
        <Preview
          effect={effect}
          colors={colorsInUse(draft)}
          isDark={isDark}
          title={t('projectCardAppearance.previewTitle')}
        />
      </View>
      <EffectChoice effect={effect} onChange={(chosen) => edit(withEffect(draft, chosen))} />
      {isAccent(effect) && (
        <AccentPosition effect={effect} onChange={(chosen) => setDraft({ ...draft, effect: chosen })} />
      )}
      {effect !== 'none' && (
        <>
          <ThemeRow selected={themeOf(draft)} onChoose={(theme) => edit(withTheme(draft, theme))} />
          <CustomColors
            draft={draft}
            isOpen={showsCustom}
            onToggle={() => setShowsCustom(!showsCustom)}
            onChange={edit}
            onActivate={(active) => setDraft({ ...draft, active })}
          />
        </>
      )}
    </AppearanceSheet>
  );
}

const styles = StyleSheet.create({
  stage: { alignItems: 'center', paddingTop: spacing.xl, paddingBottom: 30, borderRadius: radius.xl },
});
