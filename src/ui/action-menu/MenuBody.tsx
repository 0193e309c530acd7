import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Ionicons } from '../icons';
import { type ColorPalette, createResourceCardStyles, useAppTheme } from '../theme';
import { type MenuAction, runMenuAction } from './actions';

type Props = {
  actions: MenuAction[];
  closeAction: MenuAction | undefined;
  onMeasure: (size: { width: number; height: number }) => void;
  position: ViewStyle;
  style?: StyleProp<ViewStyle>;
};

/** The column of buttons. Touches between them reach the backdrop. */
export function MenuBody({ actions, closeAction, onMeasure, position, style }: Props) {
  const { colors, isDark } = useAppTheme();
  const { actionDanger, actionPressed } = createResourceCardStyles(colors, isDark);
  const background = (variant?: string) => {
    if (variant === 'delete') return actionDanger;
    return variant === 'close' ? { backgroundColor: colors.selectedSoft } : null;
  };
  return (
    <View
      accessibilityRole="menu"
      onLayout={({ nativeEvent }) => onMeasure(nativeEvent.layout)}
      style={[
        styles.body,
        isDark ? styles.dark : styles.light,
        { borderColor: colors.border },
        position,
        style,
      ]}
    >
      {actions.map((action) => (
        <Pressable
          key={action.key}
          accessibilityRole="menuitem"
          accessibilityLabel={action.label}
          onPress={(event) => {
            event.stopPropagation();
            runMenuAction(action, closeAction);
          }}
          style={({ pressed }) => [
            styles.button,
            background(action.variant),
            pressed && [{ backgroundColor: colors.selectedSoft }, actionPressed],
          ]}
        >
          <Ionicons name={action.icon} size={16} color={iconColor(action, colors)} />
        </Pressable>
      ))}
    </View>
  );
}

function iconColor({ variant, color }: MenuAction, colors: ColorPalette): string {
  if (variant === 'assign' || variant === 'restore') return colors.success;
  if (variant === 'archive') return colors.primary;
  if (variant === 'delete') return colors.danger;
  return color ?? colors.text;
}

const styles = StyleSheet.create({
  body: {
    position: 'absolute',
    zIndex: 1,
    alignItems: 'center',
    gap: 2,
    padding: 3,
    borderRadius: 15,
    borderWidth: 1,
    pointerEvents: 'box-none',
  },
  light: {
    backgroundColor: '#FFFFFF',
    boxShadow: '0px 10px 12px -6px rgba(0, 0, 0, 0.22), 0px 3px 4px -2px rgba(0, 0, 0, 0.14)',
  },
  dark: {
    backgroundColor: '#1B3035',
    boxShadow: '0px 10px 12px -6px rgba(0, 0, 0, 0.6), 0px 3px 4px -2px rgba(0, 0, 0, 0.4)',
  },
  button: { width: 32, height: 32, borderRadius: 11, alignItems: 'center', justifyContent: 'center' },
});
