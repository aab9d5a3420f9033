import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** What a chart shows, and in which unit. */
export function ChartHead({ title, unit }: { title: string | null; unit: string | null }) {
  return (
    <View style={styles.head}>
      {title ? (
        <Text variant="heading" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      ) : null}
      <ChartNote text={unit} />
    </View>
  );
}

/** The small print of a chart. */
export const ChartNote = ({ text }: { text: string | null }) =>
  text ? (
    <Text variant="caption" style={styles.quiet}>
      {text}
    </Text>
  ) : null;

const { textColors } = tokens;
const styles = StyleSheet.create({
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  title: { flexShrink: 1, color: textColors.primary },
  quiet: { flexShrink: 1, color: textColors.tertiary },
});
