import { StyleSheet, View } from 'react-native';

import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';

import { BAND } from '../kpi/band';
import type { Tally } from './model/personVM';

interface Props {
  tally: Tally;
  labels: Readonly<Record<keyof Tally, string>>;
  /** Inside a button, which says it all. */
  silent?: boolean;
}

const TONES = ['red', 'amber', 'green'] as const;

/** How many people a month costs something, nearly does, and does not. */
export const TallyRow = ({ tally, labels, silent = false }: Props) => (
  <View style={styles.line}>
    {TONES.map((tone) => {
      const { fill, ink } = BAND[tone];
      const a11y = !silent && { accessible: true, accessibilityLabel: `${labels[tone]} ${tally[tone]}` };
      return (
        <View key={tone} {...a11y} style={[styles.cell, { backgroundColor: fill }]}>
          <Figure size={22} color={ink}>
            {tally[tone]}
          </Figure>
          <Text narrow variant="caption" numberOfLines={2} style={[styles.label, { color: ink }]}>
            {labels[tone]}
          </Text>
        </View>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: 8 },
  cell: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    gap: 2,
    paddingVertical: 10,
    paddingHorizontal: 6,
    borderRadius: 14,
  },
  label: { textAlign: 'center' },
});
