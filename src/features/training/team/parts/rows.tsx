/*
 * Draws the list rows of the training team pages from view models whose words are already made.
 * The four exported cells share one private shell, which lays out a start slot, a column of texts
 * and an end slot inside a pressable slice. A cell takes its view model out of the props and
 * passes the rest on, so place and tap handler reach the slice unchanged. No state is kept here; a
 * missing value mostly means that its part is not drawn.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Track } from '@/ui/chart/Track';
import { Tile } from '@/ui/list/Tile';
import { Pills } from '@/ui/read/cells/Pills';
import { RowEnd } from '@/ui/read/cells/RowEnd';
import { RowSlice } from '@/ui/read/cells/RowSlice';
import { Pill } from '@/ui/status/Pill';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { TrainingIcon } from '../../kit/TrainingIcon';
import type { ScoreTone } from '../../kit/words';
import type { BarRowVM, NotStartedVM, PersonRowVM, RowVM } from '../model/teamItem';
import { Avatar, Meta, ScoreChip, Title } from './pieces';

interface Place {
  first: boolean;
  last: boolean;
}
type Open = (target: string) => void;
/**
 * A cell removes `vm` and spreads what is left into `Row`, so a field added here must also be one
 * that `Row` accepts.
 */
interface CellProps<VM> extends Place {
  vm: VM;
  onOpen: Open;
}

interface RowProps extends Place {
  /**
   * Null for a row with nowhere to go, as `BarRowCell` passes it.
   */
  target: string | null;
  onOpen: Open;
  label: string;
  start?: ReactNode;
  end?: ReactNode;
  children: ReactNode;
}

/**
 * What remains in `slice` is place, target, handler and label. The slice gets all of it, and
 * `RowEnd` reads the same target, so the end of the row cannot disagree with where the row leads.
 */
const Row = ({ start, end, children, ...slice }: RowProps) => (
  <RowSlice {...slice}>
    {(pressed) => (
      <View style={[styles.row, pressed && styles.pressed]}>
        {start}
        <View style={styles.texts}>{children}</View>
        {end}
        <RowEnd target={slice.target} />
      </View>
    )}
  </RowSlice>
);

const { textColors, surfaces, brand } = tokens;
/**
 * The record is keyed by `ScoreTone`, so a new tone does not compile until it has a colour here.
 */
const BAR: Readonly<Record<ScoreTone, string>> = { good: surfaces.success, mid: brand.amber, low: surfaces.redDeep };
const STREAK = '#C2410C';

/**
 * `fill` is a share of one and `Track` is given a percentage: 0.4 becomes 40. Null draws nothing,
 * while 0 still draws a track, so "no figure" and "none done" look different.
 */
const Progress = ({ fill, tone }: { fill: number | null; tone: ScoreTone }) =>
  fill === null ? null : (
    <View style={styles.bar}>
      <Track height={6} fill={fill * 100} color={BAR[tone]} />
    </View>
  );

/** For the eye: the row says it in words. */
const Streak = ({ text }: { text: string }) => (
  <View {...hidden()} style={styles.streak}>
    <TrainingIcon name="flame" size={13} color={STREAK} />
    <Text variant="caption" weight="semibold" style={styles.streakText}>
      {text}
    </Text>
  </View>
);

/**
 * The second line appears when there is a streak or a meta text. The streak is compared with null
 * and not by truthiness, so only null leaves it out.
 */
export const PersonCell = ({ vm, ...row }: CellProps<PersonRowVM>) => (
  <Row
    {...row}
    target={vm.target}
    label={vm.a11y}
    start={<Avatar initials={vm.initials} />}
    end={vm.score && <ScoreChip score={vm.score} />}
  >
    <Title text={vm.name} lines={1} />
    {(vm.streak !== null || vm.meta) && (
      <View style={styles.line}>
        {vm.streak !== null && <Streak text={vm.streak} />}
        <Meta text={vm.meta} />
      </View>
    )}
    <Progress fill={vm.fill} tone={vm.barTone} />
  </Row>
);

export const RowCell = ({ vm, ...row }: CellProps<RowVM>) => (
  <Row
    {...row}
    target={vm.target}
    label={vm.a11y}
    start={<Tile tone={vm.tile} icon={vm.icon} />}
    end={vm.score && <ScoreChip score={vm.score} />}
  >
    <Title text={vm.title} />
    <Meta text={vm.meta} />
    <Pills pills={vm.pills} />
  </Row>
);

/**
 * The target is fixed to null, so these rows lead nowhere. Figure and score share the end column,
 * which is drawn as soon as one of them is there; the score is plain text here, not a chip as in
 * the other cells.
 */
export const BarRowCell = ({ vm, ...row }: CellProps<BarRowVM>) => (
  <Row
    {...row}
    target={null}
    label={vm.a11y}
    end={
      (vm.figure || vm.score) && (
        <View style={styles.figures}>
          {vm.figure && (
            <Figure size={15} color={textColors.primary}>
              {vm.figure}
            </Figure>
          )}
          <Meta text={vm.score} />
        </View>
      )
    }
  >
    <Title text={vm.title} />
    <Meta text={vm.meta} />
    <Progress fill={vm.fill} tone={vm.barTone} />
    {vm.note ? (
      <Text variant="caption" style={styles.note}>
        {vm.note}
      </Text>
    ) : null}
    <Pills pills={vm.pills} />
  </Row>
);

/**
 * The pill's words are joined to the label because `vm.a11y` alone does not bring them in. Without
 * a pill the second part is undefined.
 */
export const NotStartedCell = ({ vm, ...row }: CellProps<NotStartedVM>) => (
  <Row
    {...row}
    target={vm.target}
    label={joinA11y(vm.a11y, vm.pill?.label)}
    start={<Avatar initials={vm.initials} size={36} />}
    end={vm.pill && <Pill pill={vm.pill} />}
  >
    <Title text={vm.name} lines={1} />
    <Meta text={vm.meta} />
  </Row>
);

/**
 * `texts` takes the width left between the slots and `figures` refuses to shrink, so a long title
 * gives way before the numbers do. The row has a minimum height, not a fixed one, and can grow
 * with its text.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 66,
    paddingVertical: 12,
    paddingHorizontal: 14,
  },
  pressed: { opacity: 0.8 },
  texts: { flex: 1, gap: 3 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  streak: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  streakText: { color: STREAK, fontVariant: ['tabular-nums'] },
  bar: { marginTop: 4 },
  figures: { flexShrink: 0, alignItems: 'flex-end' },
  note: { color: textColors.dangerInk },
});
