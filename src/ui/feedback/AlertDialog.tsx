/*
 * Draws one alert request as a modal dialog and reports what the user did. The kind of the request
 * decides the icon and the accent colour, and the buttons come in the order that `orderButtons`
 * gives. The dialog neither closes itself nor runs a button's action: it passes the button to
 * `onChoose`, and the caller changes `open`. A press beside the dialog closes it only if the
 * request has a way out.
 */
import { Pressable, ScrollView, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { Modal } from '@/ui/modal';
import { type ColorPalette, fonts, useAppTheme } from '@/ui/theme';
import {
  type AlertButton,
  type AlertKind,
  type AlertRequest,
  alertKind,
  hasWayOut,
  orderButtons,
} from './alert-rules';
import { createAlertStyles } from './alert-styles';

/**
 * `accent` names a palette colour and not a colour value, so the look follows the theme. The
 * `Record` type makes a new alert kind fail to compile until it has an entry here.
 */
const LOOK: Record<AlertKind, { accent: 'danger' | 'warning' | 'success' | 'primary'; icon: IconName }> = {
  delete: { accent: 'danger', icon: 'trash-outline' },
  edit: { accent: 'warning', icon: 'create-outline' },
  confirm: { accent: 'success', icon: 'checkmark-circle-outline' },
  info: { accent: 'primary', icon: 'information-circle-outline' },
};

const labelLook = (button: AlertButton, accent: string, colors: ColorPalette) => {
  // Cancel stays muted whatever the kind is, and a destructive button keeps the danger colour.
  // Only the others take the accent: in an `edit` alert, a plain button has the warning colour.
  if (button.style === 'cancel') return { color: colors.muted, fontFamily: fonts.regular };
  return { color: button.style === 'destructive' ? colors.danger : accent, fontFamily: fonts.semibold };
};

type Props = {
  request: AlertRequest;
  open: boolean;
  onChoose: (button: AlertButton) => void;
  onClose: () => void;
};

export function AlertDialog({ request, open, onChoose, onClose }: Props) {
  const { colors, isDark } = useAppTheme();
  const styles = createAlertStyles(colors, isDark);
  const look = LOOK[alertKind(request)];
  const accent = colors[look.accent];
  // One or two buttons share a row; from three on they are stacked, where long labels have the
  // full width.
  const inRow = request.buttons.length <= 2;
  // Each button but the first draws the line that parts it from the one before: on its left in a
  // row, above it in a stack. Two buttons have one line, three have two.
  const divider = inRow ? styles.dividerLeft : styles.dividerAbove;

  return (
    <Modal visible={open} animationType="fade" onRequestClose={onClose}>
      <View style={styles.layer}>
        <Pressable
          style={styles.backdrop}
          onPress={hasWayOut(request) ? onClose : undefined}
          accessible={false}
          focusable={false}
        />
        <View style={styles.dialog} accessibilityViewIsModal>
          <ScrollView style={styles.body} contentContainerStyle={styles.bodyContent} bounces={false}>
            <View style={styles.heading}>
              <Ionicons name={look.icon} size={18} color={accent} style={styles.icon} />
              <Text style={styles.title} accessibilityRole="header">
                {request.title}
              </Text>
            </View>
            {request.message !== '' && <Text style={styles.message}>{request.message}</Text>}
          </ScrollView>
          <View style={[styles.buttons, inRow && styles.row]}>
            {orderButtons(request.buttons).map((button, index) => (
              <Pressable
                key={`${button.style}:${button.text}`}
                accessibilityRole="button"
                onPress={() => onChoose(button)}
                style={({ pressed }) => [
                  styles.button,
                  inRow && styles.buttonInRow,
                  index > 0 && divider,
                  pressed && styles.pressed,
                ]}
              >
                <Text style={[styles.label, labelLook(button, accent, colors)]}>{button.text}</Text>
              </Pressable>
            ))}
          </View>
        </View>
      </View>
    </Modal>
  );
}
