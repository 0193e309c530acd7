import { ComingScreen } from '@/features/coming';

export default function RegisterScreen() {
  return <ComingScreen titleKey="auth.register.title" />;
}
