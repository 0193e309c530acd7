import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { fonts, radius } from '@/ui/theme';
import { winterColors } from './styles';

/** A text field of one line. A `style` replaces its own look. */
export const Input = ({ style = styles.input, ...props }: TextInputProps) => (
  <TextInput placeholderTextColor={winterColors.muted} {...props} style={style} />
);

const styles = StyleSheet.create({
  input: {
    marginBottom: 12,
    padding: 14,
    borderWidth: 1,
    borderColor: winterColors.border,
    borderRadius: radius.md,
    fontFamily: fonts.regular,
    fontSize: 15,
    color: winterColors.text,
  },
});
