/*
 * Draws the main figure card of a BI screen from a finished view model. The head and quiet line
 * come first, then the target body or, without one, the gauge, and then the optional comparison
 * with last year, foot and source. Nothing is worked out here; what the view model leaves empty is
 * not drawn.
 */
import { StyleSheet, View } from 'react-native';

import { DeltaPill } from '@/ui/chart/DeltaPill';
import { Gauge } from '@/ui/chart/Gauge';
import { SourcePill } from '@/ui/chart/SourcePill';
import { TargetHeroBody } from '@/ui/chart/TargetHeroBody';
import { PulseCard } from '@/ui/list/PulseCard';
import { HeroHead } from '@/ui/read/sales/HeroHead';
import { tokens } from '@/ui/theme/tokens';

import type { HeroView } from '../heroes';
import { SubLine } from './SubLine';

/**
 * The foot texts serve as their own React keys, so no two of them may be the same.
 */
export function HeroCard({ vm: { title, delta, sub, hero, gauge, of, yoy, foot, source } }: { vm: HeroView }) {
  return (
    <PulseCard style={styles.card}>
      <View>
        <HeroHead title={title}>{delta && <DeltaPill d={delta} />}</HeroHead>
        <SubLine text={sub} />
      </View>
      {hero ? <TargetHeroBody h={hero} /> : <Gauge g={gauge} of={of} />}
      {yoy && (
        <View style={styles.centred}>
          <DeltaPill d={yoy} size="sm" />
        </View>
      )}
      {foot.length > 0 && (
        <View style={styles.foot}>
          {foot.map((text) => (
            <SubLine key={text} text={text} />
          ))}
        </View>
      )}
      {source && <SourcePill {...source} />}
    </PulseCard>
  );
}

/**
 * The line above the foot belongs to its style, so it goes when the foot is empty.
 */
const styles = StyleSheet.create({
  card: { gap: 14, padding: 16 },
  centred: { flexDirection: 'row', justifyContent: 'center' },
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 12,
    rowGap: 4,
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: tokens.line.hair,
  },
});
