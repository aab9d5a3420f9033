/*
 * Draws the head of the stock tab from the view that stockVM builds: the total, its split and, if
 * there is one, the expiry alert. The legend of the bands is a component of its own, because the
 * list places it further down, between the title and the products.
 */
import { StyleSheet, View } from 'react-native';

import { StockSplit } from '@/ui/chart/StockSplit';
import { PulseCard } from '@/ui/list/PulseCard';
import { WarningBox } from '@/ui/read/cells/WarningBox';
import { HeroHead } from '@/ui/read/sales/HeroHead';
import { Figure } from '@/ui/text/Figure';
import { tokens } from '@/ui/theme/tokens';

import { SubLine } from '../../bi/SubLine';
import type { StockView } from '../model/stockVM';
import { BandChip } from './BandChip';

export const StockCard = ({ vm: { title, total, totalLabel, split, alert } }: { vm: StockView }) => (
  <PulseCard style={styles.card}>
    <HeroHead title={title} />
    <View style={styles.total}>
      <Figure size={32} color={tokens.textColors.primary}>
        {total}
      </Figure>
      <SubLine text={totalLabel} />
    </View>
    <StockSplit split={split} />
    {alert ? (
      <View role="alert">
        <WarningBox text={alert} />
      </View>
    ) : null}
  </PulseCard>
);

/**
 * The band serves as the key, so it must be unique within the list. The chips wrap onto further
 * lines on narrow screens.
 */
export const BandLegend = ({ bands }: Pick<StockView, 'bands'>) => (
  <View style={styles.legend}>
    {bands.map((chip) => (
      <BandChip key={chip.band} {...chip} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  card: { gap: 12, padding: 16 },
  total: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', gap: 8 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
