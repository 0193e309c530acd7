import { useState } from 'react';
import { Pressable, Text, type TextInputProps, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { Input } from './Input';
import { AuthScreenStyles as styles, winterColors } from './styles';

type Props = TextInputProps & { label: string };

export function Field({ label, ...input }: Props) {
  return (
    <View>
      <Text style={styles.inputLabel}>{label}</Text>
      <Input accessibilityLabel={label} style={styles.input} {...input} />
    </View>
  );
}

export const EmailField = (props: Props) => (
  <Field
    autoCapitalize="none"
    autoCorrect={false}
    autoComplete="email"
    keyboardType="email-address"
    returnKeyType="next"
    submitBehavior="submit"
    {...props}
  />
);

export function PasswordField({
  label,
  showLabel,
  hideLabel,
  ...input
}: Props & { showLabel: string; hideLabel: string }) {
  const [isShown, setIsShown] = useState(false);
  return (
    <View>
      <Text style={styles.inputLabel}>{label}</Text>
      <View style={styles.passwordField}>
        <Input
          accessibilityLabel={label}
          secureTextEntry={!isShown}
          autoCapitalize="none"
          autoCorrect={false}
          style={[styles.input, styles.passwordInput]}
          {...input}
        />
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={isShown ? hideLabel : showLabel}
          hitSlop={6}
          onPress={() => setIsShown(!isShown)}
          style={styles.passwordToggle}
        >
          <Ionicons name={isShown ? 'eye-off-outline' : 'eye-outline'} size={21} color={winterColors.muted} />
        </Pressable>
      </View>
    </View>
  );
}
