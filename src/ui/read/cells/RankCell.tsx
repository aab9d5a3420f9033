import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { pairWidth } from '@/ui/chart/barGeometry';
import { PAIR } from '@/ui/chart/chartColors';
import { MiniTrack } from '@/ui/chart/MiniTrack';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Disc } from './Disc';
import { Hair } from './Hair';
import { Pressed } from './Pressed';
import type { Target, ToneText } from './readItem';
import { RowEnd } from './RowEnd';
import { SmallPill } from './SmallPill';

export interface RankRow {
  readonly key: string;
  readonly rank: number | null;
  readonly title: string;
  readonly meta: string | null;
  readonly lines?: readonly BatchLine[];
  /** A share in percent, as a bar under the texts. */
  readonly mini?: number | null;
  readonly subPill?: ToneText | null;
  /** In place of the value. */
  readonly pill?: ToneText | null;
  readonly value: string | null;
  readonly unit: string | null;
  readonly valueTone?: 'red' | null;
  readonly target: Target;
  /** Out of use, or without a share: drawn at half strength, and told so to screen readers. */
  readonly faded?: boolean;
  readonly fadedA11y?: string | null;
}

interface BatchLine {
  readonly key: string;
  readonly text: string;
  readonly expiry: { readonly text: string; readonly tone: 'red' | 'amber' | 'neutral' } | null;
  /** The batch is held back from sale. */
  readonly hold?: ToneText | null;
}

interface Props {
  row: RankRow;
  first: boolean;
  onOpen: (target: string) => void;
}

/** A row of a ranking: its place, its name, and the figure that it is ranked by. */
export const RankCell = memo(function RankCell({ row, first, onOpen }: Props) {
  const { rank, title, meta, lines = [], subPill, pill, value, unit, target, faded } = row;
  const label = joinA11y(
    title,
    meta,
    ...lines.map(({ text, expiry, hold }) => joinA11y(text, expiry?.text, hold?.text)),
    value,
    value && unit,
    pill?.text,
    subPill?.text,
    faded && row.fadedA11y,
  );
  return (
    <>
      <Hair show={!first} />
      <Pressed target={target} onOpen={onOpen} label={label}>
        {(pressed) => (
          <View style={[styles.row, faded && styles.faded, pressed && styles.pressed]}>
            {rank !== null && <RankDisc rank={rank} />}
            <View style={styles.middle}>
              <Text variant="label" weight="semibold" numberOfLines={2} style={styles.title}>
                {title}
              </Text>
              {meta ? (
                <Text variant="caption" numberOfLines={meta.includes('\n') ? undefined : 2} style={styles.quiet}>
                  {meta}
                </Text>
              ) : null}
              {lines.map((line) => (
                <Batch key={line.key} line={line} />
              ))}
              <Share mini={row.mini} subPill={subPill} />
            </View>
            {pill ? <SmallPill {...pill} /> : <Value row={row} />}
            <RowEnd target={target} />
          </View>
        )}
      </Pressed>
    </>
  );
});

export const rankDisc = (rank: number): { fill: string; ink: 'amber' | 'secondary' } =>
  rank === 1 ? { fill: '#F6EBD7', ink: 'amber' } : { fill: '#F2EEE7', ink: 'secondary' };

function RankDisc({ rank }: { rank: number }) {
  const { fill, ink } = rankDisc(rank);
  return (
    <Disc text={rank} size={28} fill={fill} ink={ink === 'amber' ? textColors.warningInk : textColors.secondary} />
  );
}

function Batch({ line: { text, expiry, hold } }: { line: BatchLine }) {
  return (
    <View style={styles.batch}>
      <Text variant="caption" style={styles.quiet}>
        {text}
      </Text>
      {expiry?.tone === 'red' && <SmallPill text={expiry.text} tone="red" />}
      {expiry && expiry.tone !== 'red' && (
        <Text
          variant="caption"
          weight={expiry.tone === 'amber' ? 'semibold' : 'regular'}
          style={expiry.tone === 'amber' ? styles.soon : styles.quiet}
        >
          {expiry.text}
        </Text>
      )}
      {hold && <SmallPill {...hold} />}
    </View>
  );
}

function Share({ mini, subPill }: Pick<RankRow, 'mini' | 'subPill'>) {
  const hasBar = typeof mini === 'number';
  if (!hasBar && !subPill) return null;
  return (
    <View style={styles.share}>
      {hasBar && (
        <View style={styles.bar}>
          <MiniTrack fill={pairWidth(mini)} color={PAIR.now} />
        </View>
      )}
      {subPill && <SmallPill {...subPill} />}
    </View>
  );
}

function Value({ row: { value, unit, valueTone } }: { row: RankRow }) {
  if (!value) return null;
  return (
    <View style={styles.value}>
      <Figure size={15} color={valueTone === 'red' ? textColors.redInk : textColors.primary}>
        {value}
      </Figure>
      {unit ? (
        <Text variant="micro" weight="semibold" style={styles.unit}>
          {unit}
        </Text>
      ) : null}
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 58,
    paddingVertical: 11,
    paddingHorizontal: 14,
  },
  faded: { opacity: 0.5 },
  pressed: { opacity: 0.7 },
  middle: { flex: 1, gap: 3 },
  title: { color: textColors.primary },
  quiet: { flexShrink: 1, color: textColors.secondary },
  soon: { color: textColors.warningInk },
  batch: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 3 },
  share: { flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 3 },
  bar: { flex: 1 },
  value: { alignItems: 'flex-end', maxWidth: '45%' },
  unit: { color: textColors.tertiary },
});
