import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** A quiet line, or nothing. */
export const Hint = ({ text }: { text: string | null | undefined }) =>
  text ? (
    <Text variant="meta" style={styles.quiet}>
      {text}
    </Text>
  ) : null;

/** A title over its quiet lines. In a row it takes the room that is left. */
export const Words = ({ title, lines }: { title: string; lines?: readonly (string | null)[] }) => (
  <View style={styles.words}>
    <Text variant="body" weight="semibold" style={styles.title}>
      {title}
    </Text>
    {lines?.filter(Boolean).map((line) => (
      <Hint key={line} text={line} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  words: { flexGrow: 1, flexShrink: 1, minWidth: 0, gap: 1 },
  // words in the other language must not turn the line around
  title: { ...rtlText, color: tokens.textColors.primary },
  quiet: { ...rtlText, color: tokens.textColors.secondary },
});
