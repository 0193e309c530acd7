export { AuthScreen } from './AuthScreen';
export { ErrorBox } from './ErrorBox';
export { EmailField, Field, PasswordField } from './Field';
export { Input } from './Input';
export { LinkRow } from './LinkRow';
export { SubmitButton } from './SubmitButton';
export { AuthScreenStyles, winterColors } from './styles';
