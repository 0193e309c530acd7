/*
 * Shows one of three states of the public link: a retry screen if it could not be read, a button
 * to create it, or the address with its view count and the buttons to copy, share and revoke it.
 * The link itself lives in `useExportContent`; this component changes it through `link.set` after
 * the server has answered. That hook also builds the payload from the link's address, so creating
 * or revoking a link affects the other formats too.
 */
import { StyleSheet, Text, View } from 'react-native';
import { api } from '@/data/api';
import type { Id, ResourceType } from '@/data/records';
import { type TextIn, useTranslation } from '@/i18n';
import { copyText } from '@/platform/clipboard';
import { shareText } from '@/platform/files/system-share';
import { useAppAlert } from '@/ui/feedback';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { LoadFailure } from '../../look/LoadFailure';
import type { ExportActions } from './useExportActions';
import type { ExportContent } from './useExportContent';

type Props = {
  resourceType: ResourceType;
  resourceId: Id;
  /**
   * The loader from `useExportContent`, with its `data`, `error`, `set` and `reload`.
   */
  link: ExportContent['link'];
  actions: ExportActions;
};

/** Creates, shows and revokes the public link. */
export function LinkPanel({ resourceType, resourceId, link, actions }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const showAlert = useAppAlert();
  // Looks up a text below `exportShare.link`, so `text('create')` reads `exportShare.link.create`.
  const text = (key: TextIn<'exportShare.link'>, values = {}) => t(`exportShare.link.${key}`, values);
  // Here only creating and revoking run as `link`. Copying and sharing pass null to `actions.run`,
  // so they leave the buttons as they are.
  const isBusy = actions.busy === 'link';
  const { data } = link;

  // `link.set` is reached only if the request succeeds. Otherwise `actions.run` shows the failure
  // and the panel stays as it was.
  const createLink = async () => link.set(await api.createShareLink(resourceType, resourceId));
  const revoke = async () => {
    await api.revokeShareLink(String(data?.id));
    // Null means that there is no link, while undefined means that none has been read yet;
    // `isReady` in `useExportContent` relies on the difference.
    link.set(null);
  };
  // The question is asked outside `actions.run`, so nothing counts as busy until the user
  // confirms.
  const confirmRevoke = () =>
    showAlert(text('revokeTitle'), text('revokeMessage'), [
      { text: t('common.cancel'), style: 'cancel' },
      {
        text: text('revoke'),
        style: 'destructive',
        onPress: () => void actions.run('link', revoke, 'exportShare.link.revoked'),
      },
    ]);

  // Don't offer to create a link: one may exist already that could not be read.
  if (link.error !== undefined && !data) return <LoadFailure onRetry={() => void link.reload()} />;
  // From here on `data` decides between the create button and the address. The view count is made
  // a number first: '7' gives 7, and a missing or unreadable count gives 0.
  return (
    <View style={styles.panel}>
      <Ionicons name="globe-outline" size={40} color={colors.primary} />
      <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
        {text(data ? 'activeTitle' : 'title')}
      </Text>
      <Text style={[styles.text, { color: colors.muted }]}>{text('description')}</Text>
      {!data && (
        <View style={styles.buttons}>
          <Button
            label={text('create')}
            color={colors.primary}
            busy={isBusy}
            onPress={() => void actions.run('link', createLink, 'exportShare.link.created')}
          />
        </View>
      )}
      {data && (
        <>
          <View style={[styles.address, { backgroundColor: colors.surface, borderColor: colors.border }]}>
            <Text selectable numberOfLines={1} style={[styles.url, { color: colors.text }]}>
              {data.url}
            </Text>
            <View style={styles.copy}>
              <Button
                label={t('exportShare.copy')}
                onPress={() => void actions.run(null, () => copyText(data.url), 'exportShare.link.copied')}
              />
            </View>
          </View>
          <Text style={[styles.text, { color: colors.muted }]}>
            {text('views', { count: Number(data.viewCount) || 0 })}
          </Text>
          <Text style={[styles.text, { color: colors.muted }]}>{text('qrHint')}</Text>
          <View style={styles.buttons}>
            <Button label={text('revoke')} color={colors.danger} disabled={isBusy} onPress={confirmRevoke} />
            <Button
              label={t('exportShare.share')}
              icon="share-social-outline"
              color={colors.primary}
              onPress={() => void actions.run(null, () => shareText(data.url, data.url))}
            />
          </View>
        </>
      )}
    </View>
  );
}

/**
 * `url` takes the width that the copy button leaves, and a longer address is cut to one line.
 */
const styles = StyleSheet.create({
  panel: { paddingVertical: spacing.lg, alignItems: 'center', gap: spacing.md },
  title: { textAlign: 'center', fontFamily: fonts.bold, fontSize: 18, lineHeight: 24 },
  text: { textAlign: 'center', fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
  address: {
    width: '100%',
    padding: 6,
    paddingLeft: spacing.md,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderWidth: 1,
    borderRadius: radius.lg,
  },
  url: { flex: 1, fontFamily: fonts.regular, fontSize: 13 },
  copy: { flexDirection: 'row' },
  buttons: { width: '100%', flexDirection: 'row', gap: spacing.sm },
});
