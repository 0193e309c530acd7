import { useState } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts } from '@/ui/theme';
import { LineIcon } from '@/ui/widgets/LineIcon';
import { FORMATS, type Format, type FormatState } from '../page/messages';
import { useBarColors } from './bar-colors';
import { FormatButton, ICON_SIZE } from './FormatButton';
import { FORMAT_ICONS } from './format-icons';
import { LinkBar } from './LinkBar';

const LEVELS = [1, 2, 3, 4, 5, 6];

type Props = {
  formats: FormatState;
  onFormat: (format: Format, value?: string | number) => void;
};

/** The formatting buttons. In their place, the bar asks for a link's address or a heading's level. */
export function FormatBar({ formats, onFormat }: Props) {
  const { t } = useTranslation();
  const bar = useBarColors();
  const [asksFor, setAsksFor] = useState<'link' | 'heading' | null>(null);

  const choose = (format: Format, value?: string | number) => {
    setAsksFor(null);
    onFormat(format, value);
  };
  const press = (format: Format) => {
    if (format === 'link' || format === 'heading') setAsksFor(format);
    else onFormat(format);
  };

  if (asksFor === 'link') {
    return (
      <LinkBar href={formats.href} onDone={(href) => choose('link', href)} onClose={() => setAsksFor(null)} />
    );
  }
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="always"
      showsHorizontalScrollIndicator={false}
      style={styles.bar}
      contentContainerStyle={styles.content}
    >
      {asksFor === 'heading' && (
        <FormatButton label={t('blankNote.formats.back')} onPress={() => setAsksFor(null)}>
          <Ionicons name="close" size={ICON_SIZE} color={bar.icon} />
        </FormatButton>
      )}
      {asksFor === 'heading'
        ? LEVELS.map((level) => (
            <FormatButton
              key={level}
              label={t('blankNote.formats.level', { level })}
              isActive={formats.heading === level}
              onPress={() => choose('heading', level)}
            >
              <Text style={[styles.level, { color: bar.icon }]}>{`H${level}`}</Text>
            </FormatButton>
          ))
        : FORMATS.map((format) => {
            const isDisabled = formats.disabled.includes(format);
            return (
              <FormatButton
                key={format}
                label={t(`blankNote.formats.${format}`)}
                isActive={formats.active.includes(format)}
                disabled={isDisabled}
                onPress={() => press(format)}
              >
                <LineIcon
                  path={FORMAT_ICONS[format]}
                  box={24}
                  size={ICON_SIZE}
                  color={isDisabled ? bar.disabled : bar.icon}
                />
              </FormatButton>
            );
          })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  bar: { flex: 1, height: 38 },
  content: { alignItems: 'center', paddingHorizontal: 4 },
  level: { fontFamily: fonts.bold, fontSize: 14 },
});
