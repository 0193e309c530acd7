import { Pressable, StyleSheet, View } from 'react-native';
import type { ResourceAction } from '@/data/records';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { radius, spacing, useAppTheme } from '@/ui/theme';
import { UserAvatar } from '@/ui/widgets';
import { IconButton } from '../look/IconButton';
import { PermissionEditor } from '../look/PermissionEditor';
import { startingKeys } from '../permissions';
import { useShare } from '../ShareContext';
import { isBareAddress } from './directory';
import type { ListedPerson } from './listing';
import { PersonTexts } from './PersonTexts';
import type { PeopleActions } from './usePeopleActions';

type Props = {
  person: ListedPerson;
  offered: readonly ResourceAction[];
  actions: PeopleActions;
};

/** One person. In a selection a press chooses them; elsewhere it opens their rights. */
export function PersonRow({ person, offered, actions }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { props, setup, people, isSelection, form, actions: running } = useShare();
  const { editor, setEditor } = form;
  const isOpen = editor?.id === person.id && editor.hadAccess === person.hasAccess;
  const name = person.person.fullName || person.person.name || t('resourceShare.user');
  const isOnSome = people.isOnSome(person.id);
  const isChosen = people.chosen.includes(person.id) && !isOnSome;
  const isBusy = running.busy !== null;
  const mayChange = !person.isManager && (!setup.keepsAssignment || setup.canAssign);
  const isEditable = mayChange && (isSelection || setup.canShare);
  const hasRights = !isSelection && !isBareAddress(person.id);
  const canRemove =
    !isSelection && (person.share || isChosen || (person.isInherited && props.allowInheritedRemoval));

  const open = () => {
    const keys = startingKeys(offered, person.share?.actions ?? person.share?.permissions);
    setEditor(isOpen ? null : { id: person.id, hadAccess: person.hasAccess, before: keys, keys });
  };
  const save = async () => {
    if (editor && (await actions.saveEditor(person, editor))) setEditor(null);
  };
  const press = isSelection ? () => people.toggle(person.id) : open;
  const isPressable = isEditable && (isSelection || hasRights);

  return (
    <>
      <View
        style={[
          styles.row,
          (isOpen || (isSelection && isChosen)) && { backgroundColor: colors.selectedSoft },
        ]}
      >
        <Pressable
          accessibilityRole={isSelection ? 'checkbox' : 'button'}
          accessibilityLabel={name}
          aria-checked={isSelection ? (isOnSome ? 'mixed' : isChosen) : undefined}
          disabled={!isPressable || isBusy}
          onPress={press}
          style={styles.person}
        >
          <UserAvatar user={person.person} size={38} />
          <PersonTexts person={person} name={name} />
          {isSelection && isEditable && (
            <Ionicons
              name={isOnSome ? 'remove-circle-outline' : isChosen ? 'checkmark-circle' : 'ellipse-outline'}
              size={24}
              color={isChosen || isOnSome ? colors.primary : colors.subtleText}
            />
          )}
        </Pressable>
        {isEditable && canRemove && (
          <IconButton
            icon="person-remove-outline"
            label={t('resourceShare.accessibility.removeShare', { name })}
            tone="danger"
            disabled={isBusy}
            onPress={() => actions.remove(person, name)}
          />
        )}
        {isEditable && hasRights && (
          <IconButton
            icon={person.hasAccess ? 'pencil-outline' : 'person-add-outline'}
            label={t(`resourceShare.accessibility.${person.hasAccess ? 'editPermissions' : 'addPerson'}`, {
              name,
            })}
            isOn={isOpen}
            disabled={isBusy}
            onPress={open}
          />
        )}
      </View>
      {isOpen && (
        <PermissionEditor
          offered={offered}
          chosen={editor.keys}
          disabled={isBusy}
          isSaving={running.busy === 'editor'}
          onChange={(keys) => setEditor({ ...editor, keys })}
          onCancel={() => setEditor(null)}
          onSave={save}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    paddingHorizontal: spacing.sm,
    paddingVertical: 6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderRadius: radius.lg,
  },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
});
