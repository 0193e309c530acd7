import { ComingScreen } from '@/features/coming';

export default function LoginScreen() {
  return <ComingScreen titleKey="auth.login.submit" />;
}
