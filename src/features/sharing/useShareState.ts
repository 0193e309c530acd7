import { useState } from 'react';
import { userIdOf } from '@/data/identity';
import { getUser } from '@/data/session';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { useLoad } from '@/ui/hooks/useLoad';
import { Directory, personId } from './people/directory';
import { usePeopleForm } from './people/usePeopleForm';
import type { PersonEntry, ResourceShareModalProps } from './props';
import type { ShareState } from './ShareContext';
import type { ShareSetup } from './setup';
import { useTransferForm } from './transfer/useTransferForm';
import { useChosenPeople } from './useChosenPeople';
import { useMutate } from './useMutate';
import { useShareLists } from './useShareLists';

/** Whoever is assigned may be neither a member nor a friend any more: then only the record itself names them. */
const namedIn = (people: readonly PersonEntry[] = []) => people.filter((entry) => typeof entry !== 'string');

/** The state that the tabs of the open sheet share. */
export function useShareState(props: ResourceShareModalProps, setup: ShareSetup) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  // An unsaved item that gets its id while the sheet is open still counts as unsaved here.
  const [isSelection] = useState(!setup.id);
  const user = useLoad(getUser);
  const directory = new Directory([
    ...namedIn(props.selected),
    ...namedIn(props.inherited),
    ...(props.users ?? []),
  ]);
  const { lists, hasFailed, isLoading, reload, dropShare } = useShareLists(setup);
  const people = useChosenPeople(props, setup, directory, lists);
  const onChanged = () => (props.onChanged ?? props.permissionConfig?.onChanged)?.();
  const actions = useMutate({ canShare: setup.canShare, reload, onChanged });
  const form = usePeopleForm(setup);

  const share: ShareState = {
    props,
    setup,
    isSelection,
    me: personId(props.currentUser) || userIdOf(user.data) || '',
    directory,
    lists,
    hasFailed,
    reload: () => void reload(),
    dropShare,
    people,
    form,
    transferForm: useTransferForm(),
    actions,
    confirm: (title, message, actionText, onConfirm) =>
      showAlert(title, message, [
        { text: t('common.cancel'), style: 'cancel' },
        { text: actionText, style: 'destructive', onPress: onConfirm },
      ]),
  };
  return { share, isLoading: isLoading || user.isLoading, onChanged };
}
