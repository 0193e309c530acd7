import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import type { ExportActions } from './useExportActions';

type Props = {
  first: 'copy' | 'preview';
  isReady: boolean;
  busy: ExportActions['busy'];
  onFirst: () => void;
  onShare: () => void;
};

/** Two buttons: one copies or previews an export, the other shares it. */
export function ActionRow({ first, isReady, busy, onFirst, onShare }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const isOff = !isReady || busy !== null;
  return (
    <View style={styles.row}>
      <Button
        label={t(`exportShare.${first}`)}
        icon={first === 'copy' ? 'copy-outline' : 'eye-outline'}
        busy={first === 'preview' && busy === 'preview'}
        disabled={isOff}
        onPress={onFirst}
      />
      <Button
        label={t('exportShare.share')}
        icon="share-social-outline"
        color={colors.primary}
        busy={busy === 'share'}
        disabled={isOff}
        onPress={onShare}
      />
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: spacing.sm } });
