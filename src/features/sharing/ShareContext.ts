import { createContext, useContext } from 'react';
import type { Id } from '@/data/records';
import type { Directory } from './people/directory';
import type { PeopleForm } from './people/usePeopleForm';
import type { ResourceShareModalProps } from './props';
import type { ShareSetup } from './setup';
import type { TransferForm } from './transfer/useTransferForm';
import type { useChosenPeople } from './useChosenPeople';
import type { useMutate } from './useMutate';
import type { ShareLists } from './useShareLists';

export type ShareState = {
  props: ResourceShareModalProps;
  setup: ShareSetup;
  /** The sheet is for a selection or an unsaved item: chosen people are stored only when it closes. */
  isSelection: boolean;
  me: Id;
  directory: Directory;
  lists: ShareLists;
  /** None of the lists could be read. */
  hasFailed: boolean;
  reload: () => void;
  dropShare: (personId: Id) => void;
  people: ReturnType<typeof useChosenPeople>;
  form: PeopleForm;
  transferForm: TransferForm;
  actions: ReturnType<typeof useMutate>;
  /** Asks before something is removed. */
  confirm: (title: string, message: string, actionText: string, onConfirm: () => void) => void;
};

const ShareContext = createContext<ShareState | null>(null);
export const ShareProvider = ShareContext.Provider;

/** The open share sheet, for its tabs. */
export function useShare(): ShareState {
  const share = useContext(ShareContext);
  if (!share) throw new Error('Only the share sheet has such a part.');
  return share;
}
