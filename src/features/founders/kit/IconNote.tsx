/*
 * Two ways to set an icon before a line of text. One is plain and grey and belongs to what stands
 * above it; the other is a filled blue box that names a subject. They take the same props, and in
 * both the text wraps in the width that the icon leaves.
 */
import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Icon } from './Icon';

interface Props {
  icon: IconName;
  text: string;
}

/**
 * Taken out before the style sheet because that reads them while the module loads; further down
 * they would not exist yet.
 */
const { tertiary, blueInk } = tokens.textColors;

/** A quiet line under a card. */
export const IconNote = ({ icon, text }: Props) => (
  <View style={styles.note}>
    <View style={styles.mark}>
      <Icon name={icon} size={13} color={tertiary} />
    </View>
    <Text variant="caption" weight="regular" style={styles.noteText}>
      {text}
    </Text>
  </View>
);

/** What a sheet or a question is about. */
export const ContextLine = ({ icon, text }: Props) => (
  <View style={styles.context}>
    <Icon name={icon} size={14} color={blueInk} />
    <Text variant="caption" style={styles.contextText}>
      {text}
    </Text>
  </View>
);

/**
 * The two rows align differently: `note` starts at the top, so its icon needs the small padding of
 * `mark`, while `context` centres its icon against the whole text, even over two lines.
 */
const styles = StyleSheet.create({
  note: { flexDirection: 'row', alignItems: 'flex-start', gap: 6, marginTop: 8, paddingHorizontal: 4 },
  // beside the first line, however many there are
  mark: { paddingTop: 2 },
  noteText: { flex: 1, color: tertiary },
  context: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 9,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: tokens.surfaces.infoFill,
  },
  contextText: { flex: 1, color: blueInk },
});
