import { Alert } from 'react-native';

type Question = { title: string; message: string; cancel: string; confirm: string };

/** The device's own dialog with two buttons; false also when it is closed without an answer. */
export const askToConfirm = ({ title, message, cancel, confirm }: Question): Promise<boolean> =>
  new Promise((resolve) =>
    Alert.alert(
      title,
      message,
      [
        { text: cancel, style: 'cancel', onPress: () => resolve(false) },
        { text: confirm, onPress: () => resolve(true) },
      ],
      { cancelable: true, onDismiss: () => resolve(false) },
    ),
  );

export const tell = (title: string, message: string): void => Alert.alert(title, message);
