/*
 * Draws a representative's standing with one of two faces: the target hero when there is one, else
 * a pace heading with pills above the ring.
 */
import { StyleSheet } from 'react-native';

import { DeltaPill, type ChangeFigure } from '@/ui/chart/DeltaPill';
import { Ring, type RingModel } from '@/ui/chart/Ring';
import { SourcePill, type TargetSource } from '@/ui/chart/SourcePill';
import { TargetHeroBody, type TargetHero } from '@/ui/chart/TargetHeroBody';
import { PulseCard } from '@/ui/list/PulseCard';

import { HeroHead } from './HeroHead';

export interface RepPage {
  /** In place of everything else. */
  readonly hero: TargetHero | null;
  /**
   * Required even when the hero takes its place.
   */
  readonly ring: RingModel;
  readonly paceLine: ChangeFigure | null;
  readonly source: TargetSource | null;
}

/** How one representative stands. */
export function RepHeroCard({ vm, paceLabel }: { vm: RepPage; paceLabel: string | null }) {
  // A hero hides paceLabel, paceLine and source along with the ring, so whatever of them should
  // still be seen has to be part of the hero.
  const { hero, ring, paceLine, source } = vm;
  return (
    <PulseCard style={styles.card}>
      {hero ? (
        <TargetHeroBody h={hero} />
      ) : (
        <>
          <HeroHead title={paceLabel}>
            {paceLine && <DeltaPill d={paceLine} />}
            {source && <SourcePill {...source} />}
          </HeroHead>
          <Ring vm={ring} />
        </>
      )}
    </PulseCard>
  );
}

const styles = StyleSheet.create({ card: { gap: 14, padding: 16 } });
