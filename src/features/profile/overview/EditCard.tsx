import { useRef, useState } from 'react';
import { StyleSheet, Text, TextInput, type TextInputInstance, type TextInputProps, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { CountryPicker } from '../phone/CountryPicker';
import { PhoneField } from '../phone/PhoneField';
import { Field } from './Field';
import type { ProfileForm } from './profile-form';
import type { ProfileEditor } from './useProfileEditor';

type Props = { form: ProfileForm; editor: ProfileEditor };

export function EditCard({ form, editor }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [focused, setFocused] = useState<'name' | 'email' | 'phone' | null>(null);
  const [choosesCountry, setChoosesCountry] = useState(false);
  const emailField = useRef<TextInputInstance>(null);
  const { edit, isSaving } = editor;
  const blur = () => setFocused(null);
  const look: TextInputProps = {
    placeholderTextColor: colors.subtleText,
    onBlur: blur,
    style: [styles.input, { color: colors.text }],
  };

  return (
    <View style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
        {t('profile.edit.title')}
      </Text>
      <Field label={t('profile.fields.fullName')} focused={focused === 'name'}>
        <TextInput
          {...look}
          accessibilityLabel={t('profile.fields.fullName')}
          placeholder={t('profile.fields.fullName')}
          value={form.fullName}
          onChangeText={(fullName) => edit({ fullName })}
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => emailField.current?.focus()}
          onFocus={() => setFocused('name')}
        />
      </Field>
      <Field label={t('profile.fields.email')} focused={focused === 'email'}>
        <TextInput
          {...look}
          ref={emailField}
          accessibilityLabel={t('profile.fields.email')}
          placeholder={t('profile.placeholders.email')}
          value={form.email}
          onChangeText={(email) => edit({ email })}
          keyboardType="email-address"
          autoCapitalize="none"
          autoCorrect={false}
          onFocus={() => setFocused('email')}
        />
      </Field>
      <Text style={[styles.hint, { color: colors.muted }]}>{t('profile.emailChangeHint')}</Text>
      <Field label={t('profile.fields.phone')} focused={focused === 'phone'}>
        <PhoneField
          value={form.phone}
          onChange={(phone) => edit({ phone })}
          onChooseCountry={() => setChoosesCountry(true)}
          onFocus={() => setFocused('phone')}
          onBlur={blur}
        />
      </Field>
      <View style={styles.buttons}>
        <Button label={t('profile.edit.cancel')} disabled={isSaving} onPress={editor.cancelEditing} />
        <Button
          label={t('profile.edit.save')}
          color={colors.primary}
          busy={isSaving}
          onPress={editor.handleSave}
        />
      </View>
      {choosesCountry && (
        <CountryPicker
          selected={form.phone.country}
          onSelect={(country) => {
            edit({ phone: { country, digits: form.phone.digits.slice(0, country.maxDigits) } });
            setChoosesCountry(false);
          }}
          onClose={() => setChoosesCountry(false)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md, padding: spacing.lg, borderRadius: radius.lg, borderWidth: 1 },
  title: { fontFamily: fonts.bold, fontSize: 16, lineHeight: 22 },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 42,
    fontFamily: fonts.medium,
    fontSize: 15,
  },
  hint: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
  buttons: { flexDirection: 'row', gap: spacing.sm, marginTop: spacing.xs },
});
