import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PickedImage } from '@/platform/pictures/image-picker';
import { Ionicons } from '../icons';
import { fonts, onPrimary, radius, spacing, useAppTheme } from '../theme';
import { CropArea } from './CropArea';
import { cropAsset } from './crop-asset';
import { useCropFrame } from './useCropFrame';

type Props = { asset: PickedImage; onCancel: () => void; onDone: (asset: PickedImage) => void };

/** The full-screen crop of one image, dark in both themes. */
export function CropScreen({ asset, onCancel, onDone }: Props) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const [busy, setBusy] = useState(false);
  const { image, frame, box, setStage } = useCropFrame(asset, () => onDone(asset));

  const add = async () => {
    if (!frame || !image) return;
    setBusy(true);
    onDone(await cropAsset(asset, frame, image, box.get()));
  };

  return (
    <View style={styles.screen}>
      <View style={[styles.bar, { marginTop: insets.top + spacing.sm }]}>
        <Pressable
          style={styles.close}
          hitSlop={8}
          disabled={busy}
          accessibilityRole="button"
          accessibilityLabel={t('imageCrop.cancel')}
          onPress={onCancel}
        >
          <Ionicons name="close" size={24} color="#FFFFFF" />
        </Pressable>
        <Text style={styles.title} numberOfLines={1}>
          {t('imageCrop.title')}
        </Text>
        <AddButton label={t('imageCrop.add')} busy={busy} disabled={busy || !frame} onPress={add} />
      </View>
      <View
        style={styles.stage}
        onLayout={({ nativeEvent: { layout } }) => setStage({ width: layout.width, height: layout.height })}
      >
        {frame ? (
          <>
            <Image
              source={{ uri: asset.uri }}
              resizeMode="stretch"
              style={{
                position: 'absolute',
                left: frame.left,
                top: frame.top,
                width: frame.width,
                height: frame.height,
              }}
            />
            <CropArea frame={frame} crop={box} />
          </>
        ) : (
          <ActivityIndicator style={StyleSheet.absoluteFill} color="#FFFFFF" />
        )}
      </View>
      <Text style={[styles.hint, { marginBottom: insets.bottom + 14 }]}>{t('imageCrop.hint')}</Text>
    </View>
  );
}

type AddProps = { label: string; busy: boolean; disabled: boolean; onPress: () => void };

function AddButton({ label, busy, disabled, onPress }: AddProps) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      style={[styles.add, { backgroundColor: colors.primary }]}
      disabled={disabled}
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={busy}
      onPress={onPress}
    >
      {busy ? (
        <ActivityIndicator size="small" color={onPrimary(colors)} />
      ) : (
        <Text style={[styles.addLabel, { color: onPrimary(colors) }]}>{label}</Text>
      )}
    </Pressable>
  );
}

/** Nearer to the edge, a phone takes a finger that drags a corner inwards for one that goes back. */
const SIDE_MARGIN = 44;

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#0B1215' },
  bar: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingHorizontal: spacing.md },
  close: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, color: '#FFFFFF', fontSize: 16, fontFamily: fonts.bold },
  add: {
    minWidth: 72,
    minHeight: 38,
    borderRadius: radius.md,
    paddingHorizontal: spacing.md,
    alignItems: 'center',
    justifyContent: 'center',
  },
  addLabel: { fontSize: 14, fontFamily: fonts.bold },
  stage: { flex: 1, marginHorizontal: SIDE_MARGIN, marginVertical: spacing.lg },
  hint: {
    paddingHorizontal: 20,
    textAlign: 'center',
    fontSize: 12.5,
    fontFamily: fonts.regular,
    color: 'rgba(255,255,255,0.7)',
  },
});
