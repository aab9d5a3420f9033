import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Card } from '@/ui/list/Card';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  figure: string;
  unit: string;
  /** What it was before. */
  from?: string | null;
  line?: string | null;
  trailing?: ReactNode;
}

/** The one sum of a page. */
export const TotalCard = ({ label, figure, unit, from, line, trailing }: Props) => (
  <Card>
    <View style={styles.card}>
      <View accessible accessibilityLiveRegion="polite" style={styles.text}>
        <Text variant="caption" style={styles.quiet}>
          {label}
        </Text>
        <View style={styles.figures}>
          {from ? (
            <Text variant="body" style={styles.from}>
              {from}
            </Text>
          ) : null}
          <Figure size={28} color={textColors.primary}>
            {figure}
          </Figure>
          <Text variant="label" style={styles.quiet}>
            {unit}
          </Text>
        </View>
        {line ? (
          <Text variant="caption" style={styles.quiet}>
            {line}
          </Text>
        ) : null}
      </View>
      {trailing}
    </View>
  </Card>
);

const { textColors } = tokens;
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 14, paddingHorizontal: 16 },
  text: { flex: 1, gap: 2 },
  figures: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 6 },
  quiet: { color: textColors.secondary },
  from: { color: textColors.tertiary, textDecorationLine: 'line-through' },
});
