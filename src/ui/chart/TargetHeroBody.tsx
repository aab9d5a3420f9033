import { StyleSheet, View } from 'react-native';

import { TextPill } from '@/ui/status/TextPill';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import { PILL } from '@/ui/theme/tones';

import { DeltaPill, type ChangeFigure } from './DeltaPill';
import { TargetBar, type TargetBarSpec } from './TargetBar';

export interface TargetHero {
  readonly label: string | null;
  readonly tag: string | null;
  readonly big: string;
  readonly bigUnit: string | null;
  /** So many pieces of the target. */
  readonly pieces: string | null;
  readonly bar: TargetBarSpec | null;
  /** What is needed a day. */
  readonly needed: string | null;
  readonly left: string | null;
  readonly paceLine: ChangeFigure | null;
  readonly source: string | null;
  readonly money: string | null;
  readonly brands: readonly BrandShare[];
  readonly a11y: string;
}

interface BrandShare {
  readonly key: string;
  readonly name: string;
  readonly pct: string | null;
  readonly fill: number;
}

/** One target: how much of it is reached, whether the pace is right, and what is left to do. */
export function TargetHeroBody({ h }: { h: TargetHero }) {
  return (
    <View accessible accessibilityLabel={h.a11y}>
      {h.label ? <Head label={h.label} tag={h.tag} /> : null}
      <View style={styles.figure}>
        <Figure size={48} color={textColors.primary} numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.6}>
          {h.big}
        </Figure>
        {h.bigUnit ? (
          <Text variant="body" style={styles.secondary}>
            {h.bigUnit}
          </Text>
        ) : null}
      </View>
      {h.pieces ? (
        <Text variant="body" style={styles.secondary}>
          {h.pieces}
        </Text>
      ) : null}
      {h.bar && <TargetBar bar={h.bar} big marginTop={14} />}
      {h.needed || h.left ? (
        <View style={styles.ends}>
          <Text variant="caption" style={styles.quiet}>
            {h.needed ?? ''}
          </Text>
          <Text variant="caption" style={styles.quiet}>
            {h.left}
          </Text>
        </View>
      ) : null}
      {h.paceLine || h.source ? (
        <View style={styles.pills}>
          {h.paceLine && <DeltaPill d={h.paceLine} />}
          {h.source ? <TextPill text={h.source} lines={4} weight="medium" {...PILL.stone} /> : null}
        </View>
      ) : null}
      {h.money ? (
        <Text variant="meta" style={[styles.secondary, styles.money]}>
          {h.money}
        </Text>
      ) : null}
      {h.brands.length > 0 && <Brands brands={h.brands} />}
    </View>
  );
}

function Head({ label, tag }: { label: string; tag: string | null }) {
  return (
    <View style={styles.head}>
      <Text variant="meta" weight="medium" accessibilityRole="header" style={[styles.quiet, styles.grow]}>
        {label}
      </Text>
      {tag ? <TextPill text={tag} weight="medium" {...PILL.blue} /> : null}
    </View>
  );
}

function Brands({ brands }: { brands: readonly BrandShare[] }) {
  return (
    <View style={styles.brands}>
      {brands.map(({ key, name, pct, fill }) => (
        <View key={key}>
          <View style={styles.brand}>
            <Text variant="label" numberOfLines={1} style={[styles.name, styles.grow]}>
              {name}
            </Text>
            {pct ? (
              <Figure size={14} weight="bold" color={textColors.primary}>
                {pct}
              </Figure>
            ) : null}
          </View>
          <TargetBar bar={{ fill, mark: null, tone: 'blue' }} marginTop={6} />
        </View>
      ))}
    </View>
  );
}

const { textColors, line } = tokens;
const row = { flexDirection: 'row', gap: 10 } as const;
const styles = StyleSheet.create({
  grow: { flex: 1 },
  head: { ...row, alignItems: 'center', marginBottom: 6 },
  figure: { ...row, flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8, rowGap: 0 },
  secondary: { color: textColors.secondary },
  quiet: { color: textColors.tertiary, flexShrink: 1 },
  ends: { ...row, justifyContent: 'space-between', marginTop: 10 },
  pills: { ...row, alignItems: 'center', gap: 8, flexWrap: 'wrap', marginTop: 12 },
  money: { marginTop: 10 },
  brands: { gap: 12, marginTop: 14, paddingTop: 14, borderTopWidth: 1, borderTopColor: line.hair },
  brand: { ...row, alignItems: 'baseline' },
  name: { color: textColors.primary },
});
