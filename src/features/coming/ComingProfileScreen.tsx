import { SUPPORTED_LANGUAGES, useAppLanguage, useTranslation } from '@/i18n';
import { useSignOut } from '@/shell/useSignOut';
import { useAppAlert } from '@/ui/feedback';
import { ComingButton } from './ComingButton';
import { ComingScreen } from './ComingScreen';

export function ComingProfileScreen() {
  const { t } = useTranslation();
  const { language, setLanguage } = useAppLanguage();
  const showAlert = useAppAlert();
  const signOut = useSignOut();
  return (
    <ComingScreen titleKey="profile.title">
      {SUPPORTED_LANGUAGES.map((code) => (
        <ComingButton
          key={code}
          label={t(`languages.${code}`)}
          selected={code === language}
          onPress={() => void setLanguage(code)}
        />
      ))}
      <ComingButton
        label={t('profile.actions.logout')}
        onPress={() => void signOut().catch((error) => showAlert(t('profile.actions.logout'), error))}
      />
    </ComingScreen>
  );
}
