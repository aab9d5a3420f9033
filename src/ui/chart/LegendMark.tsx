import { StyleSheet, View } from 'react-native';

import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

/** What a footnote explains: the upright pace mark of a progress bar, or the flat target line of a chart. */
export function LegendMark({ mark }: { mark: 'pace' | 'line' }) {
  return <View {...hidden()} style={styles[mark]} />;
}

const ink = { borderRadius: 1, backgroundColor: tokens.textColors.primary } as const;
const styles = StyleSheet.create({
  pace: { ...ink, width: 2, height: 12 },
  line: { ...ink, width: 12, height: 2 },
});
