export { ConsentDocumentModal } from './consent/ConsentDocumentModal';
export { LegalConsentGate } from './consent/LegalConsentGate';
export { ForgotPasswordScreen } from './forgot-password/ForgotPasswordScreen';
export { LoginScreen } from './login/LoginScreen';
export { RegisterScreen } from './register/RegisterScreen';
