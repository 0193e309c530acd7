import { useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Pressable,
  ScrollView,
  Text,
  View,
} from 'react-native';
import type { LegalDocument } from '@/data/api';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { RichText } from './RichText';
import { reachesEnd } from './reading';
import { createViewerStyles } from './viewer-styles';

type Props = { document: LegalDocument; onAccept?: (() => void) | undefined; onClose: () => void };

export function DocumentPage({ document, onAccept, onClose }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const styles = createViewerStyles(colors);
  const heights = useRef({ visible: 0, content: 0 });
  const [isRead, setIsRead] = useState(false);
  const isLocked = Boolean(onAccept) && !isRead;

  const see = (visible: number, content: number, offset = 0) => {
    if (reachesEnd(visible, content, offset)) setIsRead(true);
  };
  const measure = (measured: Partial<typeof heights.current>) => {
    Object.assign(heights.current, measured);
    see(heights.current.visible, heights.current.content);
  };
  const scrolled = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    see(nativeEvent.layoutMeasurement.height, nativeEvent.contentSize.height, nativeEvent.contentOffset.y);

  return (
    <>
      <ScrollView
        style={styles.body}
        contentContainerStyle={styles.bodyContent}
        scrollEventThrottle={16}
        onScroll={scrolled}
        onScrollEndDrag={scrolled}
        onMomentumScrollEnd={scrolled}
        onLayout={({ nativeEvent }) => measure({ visible: nativeEvent.layout.height })}
        onContentSizeChange={(_, content) => measure({ content })}
      >
        {document.intro && <Text style={styles.paragraph}>{document.intro}</Text>}
        {document.sections.map(({ heading, body }) => (
          <View key={heading} style={styles.section}>
            <Text accessibilityRole="header" style={styles.heading}>
              {heading}
            </Text>
            {body.map((item) =>
              typeof item === 'string' ? (
                <RichText key={item} text={item} style={styles.paragraph} linkStyle={styles.link} />
              ) : (
                item.list.map((entry) => (
                  <View key={entry} style={styles.bulletRow}>
                    <Text style={styles.paragraph}>•</Text>
                    <RichText
                      text={entry}
                      style={[styles.paragraph, styles.bulletText]}
                      linkStyle={styles.link}
                    />
                  </View>
                ))
              ),
            )}
          </View>
        ))}
      </ScrollView>
      <View style={styles.footer}>
        {isLocked && (
          <View style={styles.hint}>
            <Ionicons name="chevron-down-circle-outline" size={18} color={colors.muted} />
            <Text style={styles.hintText}>{t('legal.consent.scrollToEnable')}</Text>
          </View>
        )}
        <Pressable
          accessibilityRole="button"
          disabled={isLocked}
          onPress={onAccept ?? onClose}
          style={({ pressed }) => [styles.button, (isLocked || pressed) && styles.dimmed]}
        >
          <Text style={styles.buttonText}>
            {t(onAccept ? 'legal.consent.accept' : 'legal.consent.close')}
          </Text>
        </Pressable>
      </View>
    </>
  );
}
