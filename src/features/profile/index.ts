export { AccountSettingsScreen } from './account/AccountSettingsScreen';
export { DeleteAccountScreen } from './deletion/DeleteAccountScreen';
export { ProfileScreen } from './overview/ProfileScreen';
export { PreferencesScreen } from './preferences/PreferencesScreen';
export { SupportScreen } from './support/SupportScreen';
export { SupportTicketDetail } from './support/ticket/SupportTicketDetail';
