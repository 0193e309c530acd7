import { Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useHomeLook } from '../look/HomeLook';

export function NowLine({ time }: { time: string }) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  return (
    <View style={styles.nowLine}>
      <View style={styles.nowDot} />
      <Text style={styles.nowText}>{t('home.today.now', { time })}</Text>
      <View style={styles.nowRule} />
    </View>
  );
}
