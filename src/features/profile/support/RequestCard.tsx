import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useStore } from '@/ui/hooks/useStore';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Button, TextField, Toggle } from '@/ui/widgets';
import { Card } from '../parts/Card';
import { AttachmentPicker } from './AttachmentPicker';
import { Label } from './Label';
import { isTooShort, LIMITS } from './request-form';
import type { Support } from './useSupport';
import { WorkspaceChips } from './WorkspaceChips';

/** A new request. It can't be edited while requests are in flight, since it may be one of them. */
export function RequestCard({ support }: { support: Support }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { form, isBusy, submit, workspaceInForce } = support;
  const values = useStore(form);
  const { subject, description, includeDeviceInfo, consent } = values;
  return (
    <Card title={t('support.formTitle')}>
      <View style={styles.part}>
        <Label text={t('support.subject')} />
        <TextField
          label={t('support.subject')}
          placeholder={t('support.subjectPlaceholder')}
          value={subject}
          onChangeText={(text) => form.set({ subject: text })}
          maxLength={LIMITS.subject[1]}
          editable={!isBusy}
        />
        <Counter field="subject" text={subject} />
      </View>
      <View style={styles.part}>
        <Label text={t('support.description')} />
        <TextField
          label={t('support.description')}
          placeholder={t('support.descriptionPlaceholder')}
          value={description}
          onChangeText={(text) => form.set({ description: text })}
          maxLength={LIMITS.description[1]}
          minHeight={110}
          editable={!isBusy}
        />
        <Counter field="description" text={description} />
      </View>
      <WorkspaceChips
        selected={workspaceInForce()}
        disabled={isBusy}
        onSelect={(workspaceId) => form.set({ workspaceId })}
      />
      <View style={styles.part}>
        <Label text={t('support.attachments')} />
        <AttachmentPicker form={form} disabled={isBusy} />
      </View>
      <Choice
        title={t('support.deviceInfo')}
        hint={t('support.deviceInfoHint')}
        value={includeDeviceInfo}
        disabled={isBusy}
        onChange={(on) => form.set({ includeDeviceInfo: on })}
      />
      <Choice
        title={t('support.consent')}
        hint={t('support.consentHint')}
        value={consent}
        disabled={isBusy}
        onChange={(on) => form.set({ consent: on })}
      />
      <View style={styles.button}>
        <Button label={t('support.submit')} color={colors.primary} busy={isBusy} onPress={submit} />
      </View>
    </Card>
  );
}

function Counter({ field, text }: { field: keyof typeof LIMITS; text: string }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [least, most] = LIMITS[field];
  const isWrong = text !== '' && isTooShort(text, field);
  const style = [styles.count, { color: isWrong ? colors.danger : colors.muted }];
  return (
    <View style={styles.counter}>
      <Text style={style}>{t('support.minimumCharacters', { count: least })}</Text>
      <Text style={style}>{`${text.length}/${most}`}</Text>
    </View>
  );
}

type ChoiceProps = {
  title: string;
  hint: string;
  value: boolean;
  disabled: boolean;
  onChange: (on: boolean) => void;
};

function Choice({ title, hint, value, disabled, onChange }: ChoiceProps) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.choice}>
      <View style={styles.texts}>
        <Text style={[styles.choiceTitle, { color: colors.text }]}>{title}</Text>
        <Text style={[styles.hint, { color: colors.muted }]}>{hint}</Text>
      </View>
      <Toggle label={title} value={value} disabled={disabled} onChange={onChange} />
    </View>
  );
}

const styles = StyleSheet.create({
  part: { gap: 6 },
  counter: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.sm },
  count: { fontFamily: fonts.regular, fontSize: 11, lineHeight: 15 },
  choice: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  choiceTitle: { fontFamily: fonts.bold, fontSize: 14, lineHeight: 19 },
  hint: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
  button: { flexDirection: 'row' },
});
