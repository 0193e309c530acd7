import { SUPPORTED_LANGUAGES, useAppLanguage, useTranslation } from '@/i18n';
import { ComingButton } from './ComingButton';
import { ComingScreen } from './ComingScreen';

export function ComingProfileScreen() {
  const { t } = useTranslation();
  const { language, setLanguage } = useAppLanguage();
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
    </ComingScreen>
  );
}
