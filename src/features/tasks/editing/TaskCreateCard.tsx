import { Pressable, StyleSheet, TextInput, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';
import { FIELD_LIMITS, keepsFocus } from '@/ui/widgets';
import { TASK_MARKER_WIDTH, TASK_ROW_INSET } from '../task-card/look';
import { type CreateRowProps, useCreateRow } from './useCreateRow';

// `blurOnSubmit` is for browsers, which would otherwise blur the field at the return key.
const STAYS_AT_RETURN: object = { submitBehavior: 'submit', blurOnSubmit: false };

/** The row in which a new task gets its name. */
export function TaskCreateCard({ isSubtask = false, ...row }: CreateRowProps & { isSubtask?: boolean }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { field, text, isBusy, setText, rules } = useCreateRow(row);
  const border = { borderColor: colors.borderSoft };
  const canSubmit = text.trim() !== '' && !isBusy;
  return (
    <View style={[styles.row, isSubtask ? styles.subtaskRow : [styles.ruled, border]]}>
      <View style={styles.marker}>
        <View style={[styles.patch, { backgroundColor: colors.bg }]}>
          <Ionicons name="add" size={20} color={colors.primary} />
        </View>
      </View>
      <View style={[styles.content, isSubtask && [styles.ruled, border]]}>
        <TextInput
          {...STAYS_AT_RETURN}
          ref={field}
          value={text}
          editable={!isBusy}
          placeholder={t(`tasksPage.create.${isSubtask ? 'subtask' : 'task'}Placeholder`)}
          placeholderTextColor={colors.subtleText}
          maxLength={FIELD_LIMITS.taskTitle}
          returnKeyType="done"
          showSoftInputOnFocus
          onTouchStart={rules.resume}
          onChangeText={setText}
          onSubmitEditing={() => rules.submit(text)}
          onBlur={() => rules.handleBlur(text)}
          style={[styles.field, { color: colors.text }]}
        />
        <View
          {...keepsFocus}
          style={styles.buttons}
          onTouchStart={rules.pressBegins}
          onTouchEnd={rules.pressEnds}
          onTouchCancel={rules.pressEnds}
        >
          <RoundButton
            label={t('tasksPage.accessibility.createTask')}
            icon={isBusy ? 'hourglass-outline' : 'checkmark'}
            size={17}
            color={colors.primary}
            isDisabled={!canSubmit}
            onPress={() => rules.submit(text)}
          />
          <RoundButton
            label={t('tasksPage.accessibility.cancelCreate')}
            icon="close"
            size={19}
            color={colors.muted}
            isDisabled={isBusy}
            onPress={rules.cancel}
          />
        </View>
      </View>
    </View>
  );
}

type ButtonProps = {
  label: string;
  icon: IconName;
  size: number;
  color: string;
  isDisabled: boolean;
  onPress: () => void;
};

const RoundButton = ({ label, icon, size, color, isDisabled, onPress }: ButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    disabled={isDisabled}
    onPress={onPress}
    style={({ pressed }) => [styles.button, pressed && styles.pressed, isDisabled && styles.disabled]}
  >
    <Ionicons name={icon} size={size} color={color} />
  </Pressable>
);

const styles = StyleSheet.create({
  row: { minHeight: 48, marginHorizontal: TASK_ROW_INSET, flexDirection: 'row', alignItems: 'center' },
  subtaskRow: { marginLeft: -(TASK_MARKER_WIDTH / 2 + 1) },
  ruled: { borderBottomWidth: StyleSheet.hairlineWidth },
  marker: { width: TASK_MARKER_WIDTH, height: 48, alignItems: 'center', justifyContent: 'center' },
  patch: { width: 22, height: 22, borderRadius: 11, alignItems: 'center', justifyContent: 'center' },
  content: { flex: 1, minHeight: 48, paddingLeft: 6, flexDirection: 'row', alignItems: 'center', gap: 4 },
  field: {
    flex: 1,
    minWidth: 0,
    height: 40,
    paddingVertical: 0,
    fontFamily: fonts.bold,
    fontSize: 14,
  },
  buttons: { flexDirection: 'row', gap: 4 },
  button: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.38 },
});
