import { Pressable, StyleSheet, View } from 'react-native';
import { localeTag, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';
import { clockText } from '../rules/times';
import { BubbleText } from './BubbleText';

export type DeliveryStatus = 'sending' | 'failed' | null;

type Props = {
  isEdited?: boolean;
  createdAt: string;
  status: DeliveryStatus;
  mine: boolean;
  onRetry?: () => void;
};

/** The line below a bubble: whether it was edited, the time, and the state of its delivery. */
export function MetaLine({ isEdited, createdAt, status, mine, onRetry }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const text = (content: string) => (
    <BubbleText style={[styles.text, { color: colors.muted }]}>{content}</BubbleText>
  );
  return (
    <View style={[styles.line, mine && styles.mine]}>
      {isEdited && text(t('chatBubble.edited'))}
      {text(clockText(createdAt, localeTag(i18n.language)))}
      {status === 'sending' && (
        <Ionicons
          name="time-outline"
          size={12}
          color={colors.muted}
          accessibilityLabel={t('chatBubble.sending')}
        />
      )}
      {status === 'failed' && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('chatBubble.retry')}
          hitSlop={10}
          onPress={onRetry}
        >
          <Ionicons name="alert-circle" size={16} color={colors.danger} />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { marginTop: 2, paddingHorizontal: 6, flexDirection: 'row', alignItems: 'center', gap: 5 },
  mine: { justifyContent: 'flex-end' },
  text: { fontFamily: fonts.regular, fontSize: 10.5, lineHeight: 15 },
});
