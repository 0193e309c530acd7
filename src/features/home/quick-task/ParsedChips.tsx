import { Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useHomeLook } from '../look/HomeLook';
import type { QuickTaskParse } from './parse-quick-task';

/** What was recognised in the line. */
export function ParsedChips({ parse: { dayLabel, time, tag } }: { parse: QuickTaskParse }) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  return (
    <View style={styles.chips}>
      {[dayLabel, time].map(
        (text) =>
          text && (
            <View key={text} style={styles.chip}>
              <Text style={styles.chipText}>{text}</Text>
            </View>
          ),
      )}
      {tag && (
        <View style={[styles.chip, styles.chipTag]}>
          <Text numberOfLines={1} style={[styles.chipText, styles.chipTagText]}>
            #{tag}
          </Text>
        </View>
      )}
      {!dayLabel && !time && !tag && <Text style={styles.tip}>{t('home.quick.tip')}</Text>}
    </View>
  );
}
