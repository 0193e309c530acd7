import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';
import { useBarColors } from './bar-colors';
import { FormatButton, ICON_SIZE } from './FormatButton';
import { typedAddress } from './typed-address';

type Props = { href: string; onDone: (href: string) => void; onClose: () => void };

/** Asks where a link leads. An empty address takes the link away. */
export function LinkBar({ href, onDone, onClose }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const bar = useBarColors();
  const [text, setText] = useState(href);
  const finish = () => onDone(typedAddress(text));
  return (
    <View style={styles.bar}>
      <FormatButton label={t('blankNote.formats.back')} onPress={onClose}>
        <Ionicons name="close" size={ICON_SIZE} color={bar.icon} />
      </FormatButton>
      <TextInput
        autoFocus
        selectTextOnFocus
        autoCapitalize="none"
        autoCorrect={false}
        inputMode="url"
        returnKeyType="done"
        value={text}
        onChangeText={setText}
        onSubmitEditing={finish}
        placeholder="https://"
        placeholderTextColor={colors.subtleText}
        accessibilityLabel={t('blankNote.formats.address')}
        style={[styles.field, { color: colors.text }]}
      />
      <FormatButton label={t('blankNote.formats.done')} onPress={finish}>
        <Ionicons name="checkmark" size={ICON_SIZE} color={colors.success} />
      </FormatButton>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flex: 1, height: 38, flexDirection: 'row', alignItems: 'center' },
  field: {
    flex: 1,
    minWidth: 0,
    height: 36,
    paddingVertical: 0,
    paddingHorizontal: 6,
    fontFamily: fonts.regular,
    fontSize: 14,
  },
});
