/*
 * Draws the headline card of a sales screen from one SummaryHead, top to bottom: title with change
 * pill and subtitle, ring or target hero, the change against last year, the note and the source.
 * Hero and ring exclude each other, while the optional parts each depend on their own field.
 */
import { StyleSheet, View } from 'react-native';

import { DeltaPill, type ChangeFigure } from '@/ui/chart/DeltaPill';
import { Ring, type RingModel } from '@/ui/chart/Ring';
import { SourcePill, type TargetSource } from '@/ui/chart/SourcePill';
import { TargetHeroBody, type TargetHero } from '@/ui/chart/TargetHeroBody';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { HeroHead } from './HeroHead';

export interface SummaryHead {
  readonly title: string;
  readonly delta: ChangeFigure | null;
  readonly sub: string | null;
  /**
   * Required even when the hero hides it.
   */
  readonly ring: RingModel;
  /** In place of the ring. */
  readonly hero: TargetHero | null;
  /** Explains the black mark on the ring. */
  readonly note: string | null;
  readonly source: TargetSource | null;
  /** The change against last year. */
  readonly yoy: ChangeFigure | null;
}

/** How the sales of a period stand, at the top of its screen. */
export function SummaryRingCard({ vm }: { vm: SummaryHead }) {
  const { title, delta, sub, ring, hero, note, source, yoy } = vm;
  // Title and sub share a View, so that the card's gap of 14 does not part them.
  return (
    <PulseCard style={styles.card}>
      <View>
        <HeroHead title={title}>{delta && <DeltaPill d={delta} />}</HeroHead>
        {sub ? (
          <Text variant="meta" style={styles.quiet}>
            {sub}
          </Text>
        ) : null}
      </View>
      {hero ? <TargetHeroBody h={hero} /> : <Ring vm={ring} />}
      {yoy && (
        <View style={styles.centred}>
          <DeltaPill d={yoy} size="sm" />
        </View>
      )}
      {note ? (
        <View style={styles.note}>
          <View {...hidden()} style={styles.mark} />
          <Text variant="caption" style={styles.quiet}>
            {note}
          </Text>
        </View>
      ) : null}
      {source && <SourcePill {...source} />}
    </PulseCard>
  );
}

const { textColors, line } = tokens;
/**
 * Stands outside the sheet because note spreads it, and one entry of an object literal cannot
 * refer to another.
 */
const centred = { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' } as const;
/**
 * The mark is a small upright bar, 3 by 14, set before the note as a legend to it.
 */
const styles = StyleSheet.create({
  card: { gap: 14, padding: 16 },
  quiet: { flexShrink: 1, color: textColors.secondary },
  centred,
  note: { ...centred, gap: 8, paddingTop: 12, borderTopWidth: 1, borderTopColor: line.hair },
  mark: { width: 3, height: 14, borderRadius: 2, backgroundColor: textColors.primary },
});
