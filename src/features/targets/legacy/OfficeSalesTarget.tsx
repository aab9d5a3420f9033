import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { bidiLTR } from '@/ui/looks/glass/figures';
import { GX } from '@/ui/looks/glass/gx';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';

import { compactIqd } from './compactIqd';

interface Props {
  /** The line of what is missing, or the two figures. */
  part: 'remaining' | 'figures';
  myTarget: { readonly mtd_revenue: number; readonly total_target_revenue: number };
  /** The English or the Arabic one of two texts. */
  tt: (english: string, arabic: string) => string;
}

/** The team's month in dinars. */
export function OfficeSalesTarget({ part, myTarget: { mtd_revenue: sold, total_target_revenue: target }, tt }: Props) {
  const t = useT();
  if (part === 'remaining') {
    if (target <= sold) return null;
    return (
      <View style={styles.tinted}>
        <Text variant="label" weight="bold" style={styles.ink}>
          {t('targets.remaining', { amount: bidiLTR(compactIqd(target - sold)) })}
        </Text>
      </View>
    );
  }
  const figure = (label: string, amount: number, size: number) => (
    <View style={styles.figure}>
      <Text variant="caption" style={styles.quiet}>
        {label}
      </Text>
      <View style={styles.amount}>
        <Figure size={size} color={GX.label}>
          {compactIqd(amount)}
        </Figure>
        <Text variant="caption" style={styles.quiet}>
          {tt('IQD', 'دينار')}
        </Text>
      </View>
    </View>
  );
  return (
    <View style={styles.pair}>
      {figure(t('targets.sold'), sold, 28)}
      {figure(t('targets.target'), target, 20)}
    </View>
  );
}

const styles = StyleSheet.create({
  tinted: { paddingVertical: 10, paddingHorizontal: 14, borderRadius: 14, backgroundColor: GX.tint.blue.bg },
  ink: { color: GX.tint.blue.fg },
  pair: { flexDirection: 'row', alignItems: 'flex-end', gap: 14 },
  figure: { flex: 1, gap: 2 },
  amount: { flexDirection: 'row', alignItems: 'baseline', gap: 5 },
  quiet: { color: GX.label2 },
});
