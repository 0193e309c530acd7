import type { WorkspaceRole } from '@/data/records';
import { ChoiceTabs } from '../../parts/ChoiceTabs';
import { useLabels } from '../../parts/labels';

/** The owner's role can't be given: ownership is offered, and the other person has to accept it. */
const GIVEN_ROLES = ['admin', 'member', 'guest'] as const;

type Props = { value: WorkspaceRole; disabled?: boolean; onChange: (role: WorkspaceRole) => void };

export function RoleTabs({ value, disabled, onChange }: Props) {
  const labels = useLabels();
  const choices = GIVEN_ROLES.map((role) => [role, labels.role(role)] as const);
  return <ChoiceTabs choices={choices} value={value} disabled={disabled} onChange={onChange} />;
}
