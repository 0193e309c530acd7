import { PageHeader } from '@/shell/PageHeader';
import { fonts, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';

type Props = { refreshing: boolean; onRefresh: () => void };

export function SyncIssuesHeader({ refreshing, onRefresh }: Props) {
  const { colors } = useAppTheme();
  return (
    <PageHeader
      title="Senkronizasyon sorunları"
      titleStyle={{ fontFamily: fonts.bold, fontSize: 17, lineHeight: 23 }}
      subtitle="Yerel çalışmalar siz karar verene kadar korunur."
      subtitleLines={2}
      backLabel="Geri"
      back={{ size: 44 }}
      height={69}
      style={{ gap: 0, borderBottomWidth: 1, backgroundColor: colors.surface }}
    >
      <HeaderButton
        icon="refresh"
        label="Yenile"
        color={colors.primary}
        size={44}
        disabled={refreshing}
        onPress={onRefresh}
      />
    </PageHeader>
  );
}
