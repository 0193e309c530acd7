import { StyleSheet, Text, View } from 'react-native';
import { KeyboardAvoidingView } from 'react-native-keyboard-controller';
import { Modal, Outside } from '@/ui/modal';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { TextLine } from '../parts/TextLine';
import type { AddFriend } from './useAddFriend';

export function AddFriendDialog({ state }: { state: AddFriend }) {
  const { colors } = useAppTheme();
  const { isOpen, close, text, setText, isSending, sendRequest } = state;
  return (
    <Modal visible={isOpen} animationType="fade" onRequestClose={close}>
      <KeyboardAvoidingView behavior="padding" style={[styles.layer, { backgroundColor: colors.backdrop }]}>
        <Outside label="Arkadaş eklemeyi kapat" onPress={close} />
        <View accessibilityViewIsModal style={[styles.card, { backgroundColor: colors.surface }]}>
          <View style={styles.heading}>
            <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
              Arkadaş ekle
            </Text>
            <HeaderButton icon="close" label="Kapat" color={colors.muted} onPress={close} />
          </View>
          <Text style={[styles.hint, { color: colors.muted }]}>
            E-posta adresi yalnızca isteği yönlendirmek için kullanılır.
          </Text>
          <TextLine
            icon="mail-outline"
            autoFocus
            keyboardType="email-address"
            autoComplete="email"
            accessibilityLabel="E-posta"
            placeholder="ornek@sirket.com"
            returnKeyType="send"
            value={text}
            onChangeText={setText}
            onSubmitEditing={sendRequest}
          />
          <Button
            label="İstek gönder"
            icon="paper-plane-outline"
            color={colors.primary}
            busy={isSending}
            onPress={sendRequest}
          />
        </View>
      </KeyboardAvoidingView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, justifyContent: 'center', padding: spacing.xl },
  card: {
    width: '100%',
    maxWidth: 420,
    alignSelf: 'center',
    gap: spacing.md,
    padding: 20,
    borderRadius: radius.xl,
  },
  heading: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontFamily: fonts.bold, fontSize: 18, lineHeight: 24 },
  hint: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
