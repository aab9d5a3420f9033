/*
 * Draws a warning strip with an icon, a text and, if wanted, underlined words that can be pressed.
 * The strip itself does not react; the action is a control of its own, with its words as the
 * spoken label.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from '../../kit/Icon';

interface Props {
  text: string;
  /** Words to press at its end. */
  action?: string;
  /**
   * Needed together with action: if either is missing, the words are not drawn at all.
   */
  onPress?: () => void;
}

/** What has to be known before a figure is believed. */
export const NoteAction = ({ text, action, onPress }: Props) => (
  <View style={styles.note}>
    <Icon name="info" size={15} color={warningInk} />
    <Text variant="caption" weight="regular" style={styles.text}>
      {text}
    </Text>
    {action && onPress && (
      <Press accessibilityLabel={action} hitSlop={8} dim={0.8} onPress={onPress}>
        <Text variant="caption" weight="bold" style={styles.action}>
          {action}
        </Text>
      </Press>
    )}
  </View>
);

/**
 * One ink for the icon, the text and the action, to go with the warning fill behind them.
 */
const { warningInk } = tokens.textColors;
const styles = StyleSheet.create({
  note: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginTop: 6,
    paddingVertical: 8,
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: tokens.surfaces.warningFill,
  },
  text: { flex: 1, fontSize: 12, color: warningInk },
  action: { fontSize: 12, color: warningInk, textDecorationLine: 'underline' },
});
