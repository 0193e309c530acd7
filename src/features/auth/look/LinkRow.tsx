import { Pressable, Text } from 'react-native';
import { AuthScreenStyles as styles } from './styles';

type Props = { lead?: string; link: string; onPress: () => void };

/** Leads to another screen: a few words, the last of them marked as the link. */
export const LinkRow = ({ lead = '', link, onPress }: Props) => (
  <Pressable accessibilityRole="link" hitSlop={8} onPress={onPress} style={styles.switch}>
    <Text style={styles.switchText}>
      {lead && `${lead} `}
      <Text style={styles.switchLink}>{link}</Text>
    </Text>
  </Pressable>
);
