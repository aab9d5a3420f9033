import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { HeroMinis, type HeroMini } from './HeroMinis';

const { tileGradient, heroGradient } = tokens;
const GROUND = {
  trust: tileGradient.trust,
  sky: tileGradient.sky,
  amber: tileGradient.amber,
  green: tileGradient.green,
  stone: heroGradient.stone,
} as const;
export type HeroTone = keyof typeof GROUND;

interface Props {
  tone: HeroTone;
  label: string;
  /** The figure. */
  big?: string | null;
  unit?: string | null;
  /** In place of a figure that there is none of. */
  word?: string | null;
  sub?: string | null;
  /** 0 to 1. */
  progress?: number | null;
  /** Where the progress should be by now, from 0 to 100. */
  marker?: number | null;
  /** The first of two shares of a whole, 0 to 1. */
  split?: number | null;
  minis?: readonly HeroMini[];
  /** What is read for all above the tiles; otherwise its texts are. */
  accessibilityLabel?: string;
}

const percent = (share: number) => `${Math.min(100, Math.max(0, share * 100))}%` as const;

/** The one number that a summary screen is about. */
export function SummaryHero({ tone, label, big, unit, word, sub, minis, children, ...more }: PropsWithChildren<Props>) {
  const { flat } = useFinish();
  const { progress = null, marker = null, split = null } = more;
  const figure = [big, unit].filter(Boolean).join(' ');
  const spoken = more.accessibilityLabel ?? joinA11y(label, figure, word, sub);
  const [light, dark] = GROUND[tone];
  const stops = [
    { offset: 0, color: light },
    { offset: 1, color: dark },
  ];
  return (
    <View style={[styles.card, { backgroundColor: dark }, !flat && styles.raised]}>
      <GradientFill stops={stops} angle={160} radius={RADIUS} />
      <View accessible accessibilityLabel={spoken}>
        <Text variant="label" style={styles.label}>
          {label}
        </Text>
        {big ? (
          <View style={styles.figure}>
            <Text variant="figure" numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.6} style={styles.big}>
              {big}
            </Text>
            {unit ? (
              <Text variant="body" weight="medium" style={styles.unit}>
                {unit}
              </Text>
            ) : null}
          </View>
        ) : null}
        {word ? (
          <Text variant="heading" style={styles.word}>
            {word}
          </Text>
        ) : null}
        {sub ? (
          <Text variant="meta" style={styles.sub}>
            {sub}
          </Text>
        ) : null}
        {progress !== null && <Progress share={progress} marker={marker} />}
        {split !== null && <Split share={split} />}
      </View>
      {minis?.length ? <HeroMinis minis={minis} /> : null}
      {children}
    </View>
  );
}

function Progress({ share, marker }: { share: number; marker: number | null }) {
  return (
    <View {...hidden()} style={styles.bar}>
      <View style={styles.track}>
        <View style={[styles.fill, { width: percent(share) }]} />
      </View>
      {marker !== null && <View style={[styles.marker, { start: percent(marker / 100) }]} />}
    </View>
  );
}

function Split({ share }: { share: number }) {
  const first = Math.min(1, Math.max(0, share));
  return (
    <View {...hidden()} style={[styles.bar, styles.split]}>
      <View style={[styles.part, { flexGrow: first }]} />
      <View style={[styles.part, styles.rest, { flexGrow: 1 - first }]} />
    </View>
  );
}

const RADIUS = 22;
const BAR = 8;
const { onFill } = tokens.textColors;
const faint = 'rgba(255,255,255,0.28)';
const styles = StyleSheet.create({
  card: { padding: 18, borderRadius: RADIUS },
  raised: { boxShadow: tokens.shadow.lift1 },
  label: { color: onFill, opacity: 0.92 },
  figure: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8, marginTop: 4 },
  big: { color: onFill, flexShrink: 1 },
  unit: { color: onFill },
  word: { color: onFill, marginTop: 6 },
  sub: { color: onFill, marginTop: 4, opacity: 0.92 },
  bar: { height: BAR, marginTop: 14 },
  track: { height: BAR, borderRadius: BAR / 2, overflow: 'hidden', backgroundColor: faint },
  fill: { height: BAR, borderRadius: BAR / 2, backgroundColor: onFill },
  marker: {
    position: 'absolute',
    top: -3,
    width: 3,
    height: BAR + 6,
    marginStart: -1.5,
    borderRadius: 1.5,
    backgroundColor: onFill,
    boxShadow: '0 0 0 1.5px rgba(12,20,24,0.45)',
  },
  split: { flexDirection: 'row', gap: 3 },
  part: { flexBasis: 0, height: BAR, borderRadius: BAR / 2, backgroundColor: onFill },
  rest: { backgroundColor: faint },
});
