import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { Press } from '@/ui/button/Press';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { piecesText } from '../model/formats';
import type { PlanFigures } from '../model/shares';
import { accountText, CustomerLabel } from './CustomerLabel';
import { PlanBar, PlanChip, planLine, planText } from './Plan';

interface Props {
  ctx: ViewContext;
  row: {
    readonly payerId: string;
    readonly customerName: string | null;
    readonly province: string;
    readonly rank: number;
  };
  pieces: number;
  plan: PlanFigures;
  onOpen: (payerId: string) => void;
}

/** One customer in a ranking. */
export const CustomerRow = memo(function CustomerRow({ ctx, row, pieces, plan, onOpen }: Props) {
  const { payerId, customerName, province, rank } = row;
  const sub = piecesText(ctx, pieces);
  const line = planLine(ctx, plan, sub);
  const place = ctx.t('ego.rank', { n: isolateNumber(String(rank)) });
  return (
    <Press
      accessibilityLabel={joinA11y(place, customerName, accountText(payerId, province), planText(ctx, plan), line)}
      dim={0.7}
      onPress={() => onOpen(payerId)}
      style={styles.row}
    >
      <View style={styles.line}>
        <Text variant="meta" style={styles.rank}>
          {place}
        </Text>
        <CustomerLabel name={customerName} id={payerId} province={province} />
        <PlanChip ctx={ctx} plan={plan} />
      </View>
      <PlanBar ctx={ctx} plan={plan} sub={sub} />
    </Press>
  );
});

const styles = StyleSheet.create({
  row: { gap: 6, paddingVertical: 14, borderTopWidth: 1, borderTopColor: tokens.line.hair },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  rank: { minWidth: 30, color: tokens.textColors.secondary },
});
