import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { State } from '@/data/state';
import { useTranslation } from '@/i18n';
import { useStore } from '@/ui/hooks/useStore';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import type { RequestForm } from './request-form';
import { useAttachments } from './useAttachments';

type Props = { form: State<RequestForm>; disabled: boolean };

export function AttachmentPicker({ form, disabled }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const attachments = useStore(form, (value) => value.attachments);
  const { takePicture, addPicture, addFile, remove } = useAttachments(form);
  const sources = [
    ['camera', 'camera-outline', takePicture],
    ['gallery', 'images-outline', addPicture],
    ['file', 'document-attach-outline', addFile],
  ] as const;
  return (
    <>
      <View style={styles.sources}>
        {sources.map(([key, icon, attach]) => (
          <Pressable
            key={key}
            accessibilityRole="button"
            disabled={disabled}
            onPress={() => void attach()}
            style={({ pressed }) => [
              styles.source,
              { borderColor: colors.border },
              (pressed || disabled) && styles.dimmed,
            ]}
          >
            <Ionicons name={icon} size={21} color={colors.primary} />
            <Text style={[styles.text, { color: colors.text }]}>{t(`support.${key}`)}</Text>
          </Pressable>
        ))}
      </View>
      {attachments.map(({ uri, name }) => (
        <View key={uri} style={styles.file}>
          <Ionicons name="attach" size={18} color={colors.muted} />
          <Text numberOfLines={1} style={[styles.text, styles.name, { color: colors.text }]}>
            {name}
          </Text>
          <HeaderButton
            icon="close"
            label={`${t('projectLock.delete')}, ${name}`}
            color={colors.danger}
            disabled={disabled}
            onPress={() => remove(uri)}
          />
        </View>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  sources: { flexDirection: 'row', gap: spacing.sm },
  source: {
    flex: 1,
    alignItems: 'center',
    gap: 4,
    paddingVertical: spacing.md,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  dimmed: { opacity: 0.5 },
  text: { fontFamily: fonts.medium, fontSize: 13, lineHeight: 18 },
  file: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { flex: 1 },
});
