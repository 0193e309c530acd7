import { ComingScreen } from '@/features/coming';

export default function DeleteAccountScreen() {
  return <ComingScreen titleKey="accountDeletion.title" />;
}
