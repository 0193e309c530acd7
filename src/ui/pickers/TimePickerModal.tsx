import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, Text, View } from 'react-native';
import { useAppTheme } from '@/ui/theme';
import { PickerSheet } from './PickerSheet';
import { createStyles } from './picker-styles';
import { WheelColumn } from './WheelColumn';

const QUICK_MINUTES = [0, 15, 30, 45];

type Props = {
  visible: boolean;
  value: Date;
  onClose: () => void;
  /** Gets the day of `value` with the chosen time; the caller closes the picker. */
  onConfirm: (date: Date) => void;
};

export function TimePickerModal({ visible, value, onClose, onConfirm }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const styles = createStyles(colors);
  const [hour, setHour] = useState(value.getHours());
  const [minute, setMinute] = useState(value.getMinutes());

  const confirm = () => {
    const chosen = new Date(value);
    chosen.setHours(hour, minute, 0, 0);
    onConfirm(chosen);
  };

  return (
    <PickerSheet
      visible={visible}
      title={t('dateTimePicker.timeTitle')}
      styles={styles}
      compactActions
      onClose={onClose}
      onDone={confirm}
    >
      <View style={styles.timePicker}>
        <WheelColumn
          label={t('dateTimePicker.hour')}
          value={hour}
          size={24}
          onChange={setHour}
          colors={colors}
          styles={styles}
          increaseLabel={t('dateTimePicker.increaseHour')}
          decreaseLabel={t('dateTimePicker.decreaseHour')}
        />
        <Text style={styles.timeSeparator}>:</Text>
        <WheelColumn
          label={t('dateTimePicker.minute')}
          value={minute}
          size={60}
          onChange={setMinute}
          colors={colors}
          styles={styles}
          increaseLabel={t('dateTimePicker.increaseMinute')}
          decreaseLabel={t('dateTimePicker.decreaseMinute')}
        />
      </View>
      <View style={styles.minutePresets}>
        {QUICK_MINUTES.map((preset) => {
          const isActive = preset === minute;
          return (
            <Pressable
              key={preset}
              style={[styles.minutePreset, isActive && styles.minutePresetActive]}
              onPress={() => setMinute(preset)}
              accessibilityRole="button"
              aria-selected={isActive}
            >
              <Text style={[styles.minutePresetText, isActive && styles.minutePresetTextActive]}>
                {`:${String(preset).padStart(2, '0')}`}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </PickerSheet>
  );
}
