import { StyleSheet, View, type DimensionValue } from 'react-native';

import { tokens } from '@/ui/theme/tokens';

import { AVATAR, personRow } from './PersonRow';

/** Of the text column, for name and second line. */
const WIDTHS = [
  ['62%', '44%'],
  ['48%', '36%'],
  ['56%', '50%'],
  ['40%', '30%'],
] as const;

function Bone({ w, h, r }: { w: DimensionValue; h: number; r: number }) {
  return <View style={[styles.bone, { width: w, height: h, borderRadius: r }]} />;
}

/** Two groups of people, before the first data is there. */
export function SkeletonRows({ a11y }: { a11y?: string }) {
  return (
    <View accessible accessibilityRole="progressbar" accessibilityLabel={a11y}>
      <Group rows={WIDTHS} />
      <Group rows={WIDTHS.slice(0, 3)} />
    </View>
  );
}

function Group({ rows }: { rows: readonly (typeof WIDTHS)[number][] }) {
  return (
    <>
      <View style={styles.header}>
        <Bone w={140} h={16} r={8} />
      </View>
      <View style={styles.card}>
        {rows.map(([name, meta], at) => (
          <View key={name} style={[personRow.row, at > 0 && styles.next]}>
            <Bone w={AVATAR} h={AVATAR} r={AVATAR / 2} />
            <View style={[personRow.words, styles.words]}>
              <Bone w={name} h={14} r={7} />
              <Bone w={meta} h={11} r={5.5} />
            </View>
          </View>
        ))}
      </View>
    </>
  );
}

const { line, surfaces } = tokens;
const styles = StyleSheet.create({
  bone: { backgroundColor: 'rgba(23,24,27,0.07)' },
  header: { marginTop: 24, marginBottom: 10 },
  card: { borderRadius: 20, backgroundColor: surfaces.card, borderWidth: 1, borderColor: line.hair },
  next: { borderTopWidth: 1, borderTopColor: line.hair },
  words: { gap: 8 },
});
