import type { ResourceAction } from '@/data/records';
import { useTranslation } from '@/i18n';
import { EmptyState } from '@/ui/widgets';
import { PermissionChips } from '../look/PermissionChips';
import { InviteField, type InviteFieldProps } from './InviteField';

type Props = InviteFieldProps & {
  canInvite: boolean;
  /** The rights that an invitation gives. */
  chips: {
    offered: readonly ResourceAction[];
    chosen: readonly ResourceAction[];
    onChange: (chosen: ResourceAction[]) => void;
  };
};

/** Shown when there is nobody to choose: an e-mail address still works. */
export function EmptyPeople({ canInvite, chips, ...field }: Props) {
  const { t } = useTranslation();
  return (
    <>
      <EmptyState text={t('resourceShare.empty.people')} />
      {canInvite && <InviteField {...field} isRepeated />}
      {canInvite && <PermissionChips {...chips} disabled={field.isBusy} />}
    </>
  );
}
