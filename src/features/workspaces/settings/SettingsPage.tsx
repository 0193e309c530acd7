/*
 * Lays out a workspace's settings as one `FlatList`: identity, information and appearance in the
 * header, members as rows, and teams, invitations and owner actions in the footer. The hooks
 * called here hold the state of the field editor, the invitation form and the member rows, and
 * hand it down. Changes to fields, invitations and members share the screen's `change`, so one of
 * them at a time is sent. The ownership parts get `reload` instead and call it through
 * `onChanged`.
 */
import { useState } from 'react';
import { FlatList, RefreshControl, StyleSheet } from 'react-native';
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { useNow } from '@/ui/hooks/useNow';
import { spacing, useAppTheme } from '@/ui/theme';
import { OwnershipOfferCard } from '../ownership/OwnershipOfferCard';
import { offeredTo } from '../ownership/rules/offer';
import { WorkspaceOwnerActions } from '../ownership/WorkspaceOwnerActions';
import { Section } from '../parts/Section';
import type { ChangeWorkspace } from '../parts/useWorkspaceChange';
import { WorkspaceTeamsSection } from '../teams/WorkspaceTeamsSection';
import { AppearanceSection, type useAppearanceSheet } from './AppearanceSection';
import { Identity } from './Identity';
import { InformationSection } from './information/InformationSection';
import { useFieldEditor } from './information/useFieldEditor';
import { MemberRow } from './members/MemberRow';
import { MembersHeading } from './members/MembersHeading';
import { PendingInvitations } from './members/PendingInvitations';
import { useInvitationForm } from './members/useInvitationForm';
import { useMembers } from './members/useMembers';
import { accessOf, isCompany, memberRowId, roleOf, type Settings, textIn } from './rules/overview';

type Props = {
  workspaceId: string;
  settings: Settings;
  userId: string;
  isBusy: boolean;
  isRefreshing: boolean;
  /** Draws nothing, but keeps what is being typed. */
  isHidden: boolean;
  /**
   * Resolves to false both when the action failed and when it was ignored because another one was
   * running.
   */
  change: ChangeWorkspace;
  reload: () => Promise<void>;
  /**
   * Comes from the screen, which also draws the sheet. Only the value and the opener are used
   * here.
   */
  appearance: ReturnType<typeof useAppearanceSheet>;
};

/** Everything about one workspace. Its members are the rows of the list, since there may be hundreds. */
export function SettingsPage(props: Props) {
  const { workspaceId, settings, userId, isBusy, isRefreshing, isHidden, change, reload, appearance } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  // The editor, form and member state live here and not in the header or the rows, so they outlast
  // those parts when the list unmounts them or the page is hidden.
  const editor = useFieldEditor(workspaceId, settings);
  const form = useInvitationForm(workspaceId, change);
  const members = useMembers({ workspaceId, userId, change });
  const now = useNow();
  const [pulls, setPulls] = useState(0);
  // Has to stay below all hooks, because React needs the same hooks in the same order on every
  // render. Returning null keeps this component mounted, so its state survives a load or an error;
  // leaving the component out in the screen would discard it.
  if (isHidden) return null;

  const { canViewMembers, canManageMembers, canManageInvitations } = accessOf(settings);
  const role = roleOf(settings);
  const isShared = isCompany(settings);
  const name = textIn(settings, 'name');
  // Becomes null if the detail, its workspace or the offer is absent, so the code below has one
  // empty case to handle.
  const offer = settings.detail?.workspace?.pendingOwnershipTransfer ?? null;
  // The offer is judged at the time `now`. An empty `userId` is ruled out first, so a user who
  // isn't known yet is never taken for the recipient.
  const isOfferedToMe = userId !== '' && offeredTo(offer, now) === userId;
  const refresh = () => {
    // Changes the teams section's `reloadSignal`, which joins this count and the role: for an
    // owner, the first pull turns "0 owner" into "1 owner". A reload after a change leaves the
    // count alone, so then the signal differs only if the role does.
    setPulls(pulls + 1);
    void reload();
  };

  // A personal workspace gets no rows and no footer. In a shared one, a user who may manage
  // invitations but not view members still gets the heading, above an empty list. `renderItem` is
  // new on every render, which makes the list run it again when `isBusy` or an expanded row
  // changes while `data` stays the same.
  return (
    <FlatList
      data={isShared && canViewMembers ? settings.members : []}
      keyExtractor={memberRowId}
      renderItem={({ item }) => (
        <RecordBoundary
          record={item}
          draw={() => (
            <MemberRow
              member={item}
              canManage={!!canManageMembers}
              isExpanded={members.isExpanded(item)}
              isBusy={isBusy}
              actions={members.actions}
            />
          )}
        />
      )}
      ListHeaderComponent={
        <>
          <Identity settings={settings} />
          {isShared && isOfferedToMe && (
            <OwnershipOfferCard workspaceId={workspaceId} workspaceName={name} onChanged={reload} />
          )}
          <InformationSection {...{ workspaceId, settings, editor, isBusy, change }} />
          <AppearanceSection appearance={appearance.appearance} onOpen={appearance.open} />
          {isShared && (canViewMembers || canManageInvitations) && (
            <MembersHeading settings={settings} form={form} isBusy={isBusy} />
          )}
        </>
      }
      ListFooterComponent={
        isShared ? (
          <>
            <WorkspaceTeamsSection workspaceId={workspaceId} reloadSignal={`${pulls} ${role}`} />
            {canManageInvitations && <PendingInvitations {...{ workspaceId, settings, change }} />}
            {role === 'owner' && (
              <Section
                title={t('workspaceLifecycle.sectionTitle')}
                subtitle={t('workspaceLifecycle.sectionSubtitle')}
              >
                <WorkspaceOwnerActions
                  workspaceId={workspaceId}
                  workspaceName={name}
                  members={settings.members}
                  currentUserId={userId}
                  pendingTransfer={offer}
                  onChanged={reload}
                />
              </Section>
            )}
          </>
        ) : undefined
      }
      renderScrollComponent={(scroll) => <KeyboardAwareScrollView bottomOffset={24} {...scroll} />}
      keyboardShouldPersistTaps="handled"
      refreshControl={
        <RefreshControl refreshing={isRefreshing} onRefresh={refresh} tintColor={colors.primary} />
      }
      contentContainerStyle={[styles.content, { paddingBottom: bottom + spacing.xl }]}
    />
  );
}

/**
 * The bottom padding is added in the list itself, because it depends on the device's safe area.
 */
const styles = StyleSheet.create({ content: { paddingHorizontal: spacing.lg } });
