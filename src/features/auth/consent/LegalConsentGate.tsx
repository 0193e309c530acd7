import { useEffect } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { setHeldByConsent } from '@/shell/consent-gate';
import { useIsSplashShown } from '@/shell/startup/splash-context';
import { useSignOut } from '@/shell/useSignOut';
import { Ionicons } from '@/ui/icons';
import { Modal } from '@/ui/modal';
import { useAppTheme } from '@/ui/theme';
import { ConsentCheckboxes } from './ConsentCheckboxes';
import { GateButton } from './GateButton';
import { createGateStyles } from './gate-styles';
import { useConfirmConsent } from './useConfirmConsent';
import { useConsentGate } from './useConsentGate';

/** Holds a signed-in user until the current legal documents are accepted. */
export function LegalConsentGate() {
  const { isOpen, close } = useConsentGate();
  const isSplashShown = useIsSplashShown();
  useEffect(() => {
    setHeldByConsent(isOpen);
    return () => setHeldByConsent(false);
  }, [isOpen]);
  return isOpen && !isSplashShown ? <Gate onPassed={close} /> : null;
}

function Gate({ onPassed }: { onPassed: () => void }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { top, bottom } = useSafeAreaInsets();
  const signOut = useSignOut();
  const { consent, setConsent, generation, isSaving, error, confirm } = useConfirmConsent(onPassed);
  const styles = createGateStyles(colors);

  return (
    <Modal
      animationType="fade"
      // The back button does nothing: the user has to accept or sign out.
      onRequestClose={() => undefined}
    >
      <View style={[styles.backdrop, { paddingTop: top + 16, paddingBottom: bottom + 16 }]}>
        <ScrollView accessibilityViewIsModal style={styles.card} contentContainerStyle={styles.content}>
          <View style={styles.circle}>
            <Ionicons name="document-text-outline" size={26} color={colors.primary} />
          </View>
          <Text accessibilityRole="header" style={styles.title}>
            {t('legal.consent.gateTitle')}
          </Text>
          <Text style={styles.text}>{t('legal.consent.gateText')}</Text>
          <View style={styles.boxes}>
            <ConsentCheckboxes key={generation} onChange={setConsent} palette={colors} />
          </View>
          {error !== '' && (
            <Text accessibilityLiveRegion="polite" style={styles.error}>
              {error}
            </Text>
          )}
          <GateButton
            isMain
            label={t('legal.consent.continue')}
            isBusy={isSaving}
            isDisabled={!consent}
            onPress={confirm}
          />
          <GateButton
            label={t('legal.consent.signOut')}
            onPress={() => void signOut().catch(() => undefined)}
          />
        </ScrollView>
      </View>
    </Modal>
  );
}
