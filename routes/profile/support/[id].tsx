import { useLocalSearchParams } from 'expo-router';
import { SupportTicketDetail } from '@/features/profile';
import { textOf } from '@/shell/route-params';

export default function SupportTicketRoute() {
  const id = textOf(useLocalSearchParams<{ id: string }>().id);
  return <SupportTicketDetail key={id} ticketId={id} />;
}
