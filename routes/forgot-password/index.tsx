import { ComingScreen } from '@/features/coming';

export default function ForgotPasswordScreen() {
  return <ComingScreen titleKey="auth.forgotPassword.title" />;
}
