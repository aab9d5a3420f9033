import { StyleSheet, View } from 'react-native';

import { LegendMark } from '@/ui/chart/LegendMark';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** A footnote, with the mark that it explains. */
export function Rule({ text, mark }: { text: string; mark?: 'pace' | 'line' | null }) {
  return (
    <View style={styles.line}>
      {mark && <LegendMark mark={mark} />}
      <Text variant="caption" style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 4 },
  text: { flexShrink: 1, color: tokens.textColors.tertiary },
});
