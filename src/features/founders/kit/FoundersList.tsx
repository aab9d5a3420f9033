import { Children, type PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { tokens } from '@/ui/theme/tokens';

export const hairline = { borderTopWidth: 1, borderTopColor: tokens.line.hair } as const;

/** A short list of rows in one card. A long one goes through `cells` and the flat frame. */
export const FoundersList = ({ children }: PropsWithChildren) => (
  <PulseCard style={styles.card}>
    {/* `toArray` leaves out absent rows, whose lines would stand alone */}
    {Children.map(Children.toArray(children), (row, at) => (
      <View style={at > 0 && hairline}>{row}</View>
    ))}
  </PulseCard>
);

const styles = StyleSheet.create({ card: { overflow: 'hidden' } });
