import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts } from '@/ui/theme';
import { LineIcon } from '@/ui/widgets/LineIcon';
import { SidewaysScroll } from '@/ui/widgets/SidewaysScroll';
import { FORMATS, type Format, type FormatState, type SelectedText } from '../page/messages';
import { useBarColors } from './bar-colors';
import { FormatButton, ICON_SIZE } from './FormatButton';
import { FORMAT_ICONS } from './format-icons';
import { LinkBar } from './LinkBar';

const LEVELS = [1, 2, 3, 4, 5, 6];

type Props = {
  formats: FormatState;
  onFormat: (format: Format, value?: string | number, selected?: SelectedText | null) => void;
};

/** The formatting buttons. In their place, the bar asks for a link's address or a heading's level. */
export function FormatBar({ formats, onFormat }: Props) {
  const { t } = useTranslation();
  const bar = useBarColors();
  const [asksFor, setAsksFor] = useState<'link' | 'heading' | null>(null);
  /** A phone's web view loses its selection when another field gets the focus, as that for the address does. */
  const [selected, setSelected] = useState<SelectedText | null>(null);

  const choose: Props['onFormat'] = (...chosen) => {
    setAsksFor(null);
    onFormat(...chosen);
  };
  const press = (format: Format) => {
    setSelected(formats.selected);
    if (format === 'link' || format === 'heading') setAsksFor(format);
    else onFormat(format);
  };

  if (asksFor === 'link') {
    return (
      <LinkBar
        href={formats.href}
        onDone={(href) => choose('link', href, selected)}
        onClose={() => setAsksFor(null)}
      />
    );
  }
  return (
    <SidewaysScroll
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
    </SidewaysScroll>
  );
}

const styles = StyleSheet.create({
  bar: { flex: 1, height: 38 },
  content: { alignItems: 'center', paddingHorizontal: 4 },
  level: { fontFamily: fonts.bold, fontSize: 14 },
});
