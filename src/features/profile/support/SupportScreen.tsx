import { StyleSheet } from 'react-native';
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { useStore } from '@/ui/hooks/useStore';
import { spacing } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { Page } from '../parts/Page';
import { DraftsCard } from './DraftsCard';
import { RequestCard } from './RequestCard';
import { TicketsCard } from './TicketsCard';
import { useSupport } from './useSupport';

/** Where the user writes support requests, and follows those already sent. */
export function SupportScreen() {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const support = useSupport();
  const { form, tickets, drafts } = support;
  const isOpen = useStore(form, (value) => value.isOpen);
  return (
    <Page
      title={t('support.title')}
      subtitle={t('support.subtitle')}
      button={
        <HeaderButton
          icon={isOpen ? 'close' : 'add'}
          iconSize={24}
          size={42}
          label={t(isOpen ? 'support.closeForm' : 'support.newTicket')}
          expanded={isOpen}
          onPress={() => form.set({ isOpen: !isOpen })}
        />
      }
    >
      <KeyboardAwareScrollView
        bottomOffset={24}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.body, { paddingBottom: bottom + 40 }]}
      >
        {isOpen && <RequestCard support={support} />}
        {drafts.length > 0 && <DraftsCard support={support} />}
        <TicketsCard {...tickets} />
      </KeyboardAwareScrollView>
    </Page>
  );
}

const styles = StyleSheet.create({ body: { gap: spacing.md, padding: spacing.lg } });
