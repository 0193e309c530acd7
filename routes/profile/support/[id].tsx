import { ComingScreen } from '@/features/coming';

export default function SupportTicketDetail() {
  return <ComingScreen titleKey="support.detailTitle" />;
}
