import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { AuthUser } from '@/data/records';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import Kelpo, { type KelpoMoment } from '@/ui/mascot';
import { Sheet } from '@/ui/sheet';
import { fonts } from '@/ui/theme';
import { useHomeLook } from '../look/HomeLook';
import { MicButton } from './MicButton';
import { useDemo } from './useDemo';

const EXAMPLES = ['task', 'today', 'snooze'] as const;

/** Only testers see the assistant. */
export const isKelpoTester = (user: AuthUser | null | undefined): boolean => user?.kelpoTester === true;

type Props = { visible: boolean; name: string; moment: KelpoMoment; onClose: () => void };

/** Shows what the mascot will be able to do one day. It does nothing yet. */
export default function KelpoSheet({ visible, name, moment, onClose }: Props) {
  const { t } = useTranslation();
  const { palette } = useHomeLook();
  const { bottom } = useSafeAreaInsets();
  const { phase, heard, hopKey, ask, rest, toggleListening } = useDemo();
  const isListening = phase === 'listening';
  const close = () => {
    rest();
    onClose();
  };
  return (
    <Sheet
      visible={visible}
      animation="slide"
      backdrop={palette.scrim}
      outsideLabel={t('home.kelpo.close')}
      onClose={close}
      style={{ ...styles.sheet, paddingBottom: bottom + 18, backgroundColor: palette.bg }}
    >
      <View style={styles.header}>
        <Kelpo size={40} moment={moment} mood={phase === 'answered' ? 'happy' : 'idle'} hopKey={hopKey} />
        <View style={styles.titles}>
          <View style={styles.titleRow}>
            <Text accessibilityRole="header" style={[styles.title, { color: palette.text }]}>
              Kelpo
            </Text>
            <Text style={[styles.badge, { color: palette.violet, backgroundColor: palette.violetTint }]}>
              {t('home.kelpo.demo')}
            </Text>
          </View>
          <Text style={[styles.subtitle, { color: palette.muted }]}>{t('home.kelpo.subtitle')}</Text>
        </View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('home.kelpo.close')}
          hitSlop={10}
          onPress={close}
        >
          <Ionicons name="close" size={22} color={palette.muted} />
        </Pressable>
      </View>
      <View style={styles.messages}>
        <Bubble text={name ? t('home.kelpo.helloName', { name }) : t('home.kelpo.hello')} />
        {heard !== '' && <Bubble text={heard} isOwn />}
        {phase === 'thinking' && <Bubble text="…" />}
        {phase === 'answered' && <Bubble text={t('home.kelpo.reply')} />}
      </View>
      {phase === 'idle' && (
        <View style={styles.messages}>
          {EXAMPLES.map((key) => {
            const text = t(`home.kelpo.examples.${key}`);
            return (
              <Pressable
                key={key}
                accessibilityRole="button"
                onPress={() => ask(text)}
                style={[styles.example, { borderColor: palette.line }]}
              >
                <Text style={[styles.exampleText, { color: palette.muted }]}>{text}</Text>
              </Pressable>
            );
          })}
        </View>
      )}
      <MicButton
        listening={isListening}
        label={t(isListening ? 'home.kelpo.stop' : 'home.kelpo.speak')}
        onPress={toggleListening}
      />
      <Text style={[styles.hint, { color: palette.faint }]}>
        {t(isListening ? 'home.kelpo.listening' : 'home.kelpo.hint')}
      </Text>
    </Sheet>
  );
}

function Bubble({ text, isOwn = false }: { text: string; isOwn?: boolean }) {
  const { palette } = useHomeLook();
  return (
    <View
      style={[
        styles.bubble,
        isOwn ? styles.ownBubble : styles.itsBubble,
        { backgroundColor: isOwn ? palette.accent : palette.ghost },
      ]}
    >
      <Text style={[styles.bubbleText, { color: isOwn ? palette.onAccent : palette.text }]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: {
    paddingTop: 18,
    paddingHorizontal: 16,
    gap: 16,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  titles: { flex: 1, gap: 1 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { fontFamily: fonts.brandStrong, fontSize: 17, lineHeight: 22 },
  badge: {
    paddingHorizontal: 5,
    paddingVertical: 1,
    fontFamily: fonts.semibold,
    fontSize: 9,
    lineHeight: 13,
    borderRadius: 6,
    overflow: 'hidden',
  },
  subtitle: { fontFamily: fonts.medium, fontSize: 11, lineHeight: 15 },
  messages: { alignItems: 'flex-start', gap: 8 },
  bubble: { maxWidth: '86%', paddingHorizontal: 13, paddingVertical: 9, borderRadius: 14 },
  itsBubble: { borderBottomLeftRadius: 4 },
  ownBubble: { alignSelf: 'flex-end', borderBottomRightRadius: 4 },
  bubbleText: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
  example: { paddingHorizontal: 12, paddingVertical: 8, borderWidth: 1, borderRadius: 12 },
  exampleText: { fontFamily: fonts.medium, fontSize: 12, lineHeight: 16 },
  hint: { fontFamily: fonts.regular, fontSize: 11, lineHeight: 15, textAlign: 'center' },
});
