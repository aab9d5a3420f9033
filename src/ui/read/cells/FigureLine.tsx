import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  figure: string;
  unit: string | null;
  /** At the other end of the line. */
  children?: ReactNode;
}

/** The figure of a card with its unit. Where there is no room beside it, the unit goes under it. */
export function FigureLine({ figure, unit, children }: Props) {
  return (
    <View style={styles.line}>
      <View style={styles.figure}>
        <Figure size={32} color={tokens.textColors.primary} style={styles.shrink}>
          {figure}
        </Figure>
        {unit ? (
          <Text variant="meta" weight="semibold" style={[styles.shrink, styles.unit]}>
            {unit}
          </Text>
        ) : null}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: 10 },
  figure: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  shrink: { flexShrink: 1 },
  unit: { color: tokens.textColors.secondary },
});
