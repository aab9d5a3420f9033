/*
 * Draws one pharmacy row in one of three forms, told apart by row.form: status, tagged, or ranked
 * for whatever remains. PharmacyCell wraps the form in a RowSlice, which gets the press target and
 * one spoken label for the row from labelOf. The forms share Title, and Value serves the status
 * and ranked ones. The cell is memoised, so it skips a render only while row and onOpen stay the
 * same objects between renders.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PIN_COLORS } from '@/ui/map/mapColors';
import { Disc } from '@/ui/read/cells/Disc';
import { RowEnd } from '@/ui/read/cells/RowEnd';
import { RowSlice } from '@/ui/read/cells/RowSlice';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { PharmacyRowVM, RankedRow, RowLine, StatusRow, TaggedRow } from '../model/pharmacyItem';
import { look } from './look';
import { Badge, TagPill, Tags } from './TagPill';

interface Props {
  row: PharmacyRowVM;
  first: boolean;
  last: boolean;
  onOpen: (target: string) => void;
}

/**
 * Text for the spoken label: "Order" with the aside "3 days" gives "Order · 3 days". TaggedForm
 * draws the same words itself, as its aside has a colour of its own.
 */
const lineText = ({ text, aside }: RowLine): string => (aside ? `${text} · ${aside}` : text);

/**
 * Follows the form that is drawn, so a field added to a form has to be added here too, or it will
 * be shown but not spoken. In the ranked form a null rank stays null instead of becoming the text
 * "null".
 */
function labelOf(row: PharmacyRowVM): string {
  const { title, meta } = row;
  if (row.form === 'tagged') return joinA11y(title, row.pill?.text, row.badge, meta, ...row.lines.map(lineText));
  if (row.form === 'status') return joinA11y(title, meta, row.status?.text, row.badge, row.value, row.unit);
  const rank = row.rank === null ? null : String(row.rank);
  return joinA11y(rank, title, meta, ...row.tags.map(({ text }) => text), row.value, row.unit);
}

/** One pharmacy of a list, in whichever form its row has. */
export const PharmacyCell = memo(function PharmacyCell({ row, first, last, onOpen }: Props) {
  return (
    <RowSlice first={first} last={last} target={row.target} onOpen={onOpen} label={labelOf(row)}>
      {(pressed) => (
        <View style={pressed && look.pressed}>
          {row.form === 'status' ? (
            <StatusForm row={row} />
          ) : row.form === 'tagged' ? (
            <TaggedForm row={row} />
          ) : (
            <RankedForm row={row} />
          )}
        </View>
      )}
    </RowSlice>
  );
});

const Title = ({ text }: { text: string }) => (
  <Text variant="body" weight="semibold" numberOfLines={2} style={[look.ink, look.shrink]}>
    {text}
  </Text>
);

/**
 * A unit without a value isn't drawn, since it would have nothing to count.
 */
const Value = ({ value, unit }: Pick<StatusRow, 'value' | 'unit'>) =>
  value && (
    <View style={styles.value}>
      <Figure size={17} color={tokens.textColors.primary}>
        {value}
      </Figure>
      {unit && (
        <Text variant="micro" numberOfLines={2} style={[look.faint, styles.unit]}>
          {unit}
        </Text>
      )}
    </View>
  );

/**
 * The strip has the ordering colour by default, and only amber lays the quiet colour over it. Both
 * come from PIN_COLORS, so a row's strip matches the pins on the map.
 */
function StatusForm({ row: { title, meta, strip, status, badge, value, unit } }: { row: StatusRow }) {
  return (
    <View style={look.row}>
      <View style={[styles.strip, strip === 'amber' && styles.quiet]} />
      <View style={look.grow}>
        <Title text={title} />
        {meta && (
          <Text variant="caption" numberOfLines={1} style={look.faint}>
            {meta}
          </Text>
        )}
        {(status ?? badge) && (
          <View style={look.wrap}>
            {status && (
              <Text
                variant="caption"
                weight={status.amber ? 'semibold' : 'regular'}
                style={[look.shrink, status.amber ? look.warn : look.soft]}
              >
                {status.text}
              </Text>
            )}
            {badge && <Badge text={badge} />}
          </View>
        )}
      </View>
      <Value value={value} unit={unit} />
    </View>
  );
}

/**
 * A line's key is its kind and text together, so two lines may share a text as long as their kinds
 * differ.
 */
function TaggedForm({ row: { title, meta, pill, badge, lines } }: { row: TaggedRow }) {
  return (
    <View style={styles.tagged}>
      <View style={look.wrap}>
        <Title text={title} />
        {badge && <Badge text={badge} />}
        {pill && <TagPill tag={pill} />}
      </View>
      {meta && (
        <Text variant="caption" numberOfLines={1} style={look.faint}>
          {meta}
        </Text>
      )}
      {lines.map((line) => (
        <View key={line.kind + line.text} style={styles.line}>
          <LineMark kind={line.kind} />
          <Text
            variant="caption"
            weight={line.kind === 'quiet' ? 'semibold' : 'regular'}
            style={[look.shrink, line.kind === 'quiet' ? look.warn : look.ink]}
          >
            {line.text}
            {line.aside && <Text style={look.soft}>{` · ${line.aside}`}</Text>}
          </Text>
        </View>
      ))}
    </View>
  );
}

const { status: states } = tokens;
/**
 * The kinds quiet and never share their colours and differ in shape: LineMark gives quiet a disc
 * with an exclamation mark and never a hollow dot.
 */
const MARKS = { order: states.success, visit: states.info, quiet: states.warning, never: states.warning } as const;

/** What a line of the tagged form is about. */
function LineMark({ kind }: Pick<RowLine, 'kind'>) {
  const { fill, ink } = MARKS[kind];
  // Handled first because the disc brings its own shape. The other kinds share the square below:
  // visit holds a pin icon, order a filled dot, never just the ring.
  if (kind === 'quiet') return <Disc text="!" size={20} fill={fill} ink={ink} />;
  return (
    <View style={[styles.mark, { backgroundColor: fill }]}>
      {kind === 'visit' ? (
        <LeaveIcon name="pin" size={12} color={ink} />
      ) : (
        <View style={[styles.dot, { borderColor: ink }, kind === 'order' && { backgroundColor: ink }]} />
      )}
    </View>
  );
}

function RankedForm({ row: { title, meta, rank, tags, value, unit, target } }: { row: RankedRow }) {
  // Rank 1 gets the warning tint, 2 and beyond the neutral one. A null rank means the row stands
  // outside the ranking: it gets the DIRECT tint and a star in place of a number.
  const { fill, ink } = rank === null ? DIRECT : rank === 1 ? states.warning : states.neutral;
  return (
    <View style={look.row}>
      <Disc text={rank ?? '✦'} size={28} fill={fill} ink={ink} />
      <View style={look.grow}>
        <Title text={title} />
        {meta && (
          <Text variant="caption" numberOfLines={2} style={look.soft}>
            {meta}
          </Text>
        )}
        <Tags tags={tags} />
      </View>
      {value ? <Value value={value} unit={unit} /> : <RowEnd target={target} />}
    </View>
  );
}

/**
 * Same two tokens as the plum tone in TagPill, so an unranked row's disc matches the Badge.
 */
const DIRECT = { fill: tokens.directFill, ink: tokens.directInk };
const styles = StyleSheet.create({
  strip: { alignSelf: 'stretch', width: 4, borderRadius: 2, backgroundColor: PIN_COLORS.ordering },
  quiet: { backgroundColor: PIN_COLORS.quiet },
  value: { alignItems: 'center', minWidth: 52, maxWidth: 92 },
  unit: { textAlign: 'center' },
  tagged: { gap: 5, paddingVertical: 12, paddingHorizontal: 14 },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  mark: { width: 20, height: 20, alignItems: 'center', justifyContent: 'center', borderRadius: 6 },
  dot: { width: 8, height: 8, borderRadius: 4, borderWidth: 1.5 },
});
