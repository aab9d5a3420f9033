/*
 * Holds the cards and rows of a pharmacy's detail list that PharmacyItemCell draws by item type.
 * They keep no state and show view models whose texts are already formatted. Most bring their own
 * PulseCard; LineCell is only the content of a row, which its caller puts into a slice of a card,
 * and AsideTitle stands between cards. Where several texts belong together, they are grouped into
 * one accessible element with a single label.
 */
import { StyleSheet, View } from 'react-native';

import { ShareBar } from '@/ui/chart/ShareBar';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PulseCard } from '@/ui/list/PulseCard';
import { Tile } from '@/ui/list/Tile';
import { PIN_COLORS } from '@/ui/map/mapColors';
import { Disc } from '@/ui/read/cells/Disc';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { EventRow, PersonLine, PharmacyItem, ShareCardVM, SkuLine, Tag } from '../model/pharmacyItem';
import { look } from './look';
import { Tags } from './TagPill';

/**
 * Picks the member of the PharmacyItem union with the given type, so a card's props follow the
 * model when it changes.
 */
type CardOf<Type extends PharmacyItem['type']> = Extract<PharmacyItem, { type: Type }>;

/**
 * The tags are spoken as part of the header's label, although they are drawn below the element
 * that carries it.
 */
export const HeadCard = ({ card: { tone, title, meta, tags } }: Pick<CardOf<'head'>, 'card'>) => (
  <PulseCard style={look.card}>
    <View accessible accessibilityLabel={joinA11y(title, meta, ...tags.map(({ text }) => text))} style={styles.line}>
      <Tile tone={tone} icon="store" />
      <View style={look.grow}>
        <Text variant="heading" numberOfLines={2} style={look.ink}>
          {title}
        </Text>
        {meta && (
          <Text variant="meta" numberOfLines={2} style={look.soft}>
            {meta}
          </Text>
        )}
      </View>
    </View>
    <Tags tags={tags} />
  </PulseCard>
);

/**
 * Used for the bar and for the legend's swatches, so a segment and its entry can't differ in
 * colour. Each segment key needs a colour here.
 */
const SHARES = { team: PIN_COLORS.ordering, direct: '#D9C7A8', colleague: tokens.line.hair2 } as const;

/** Whose the pharmacy's orders of this year were. */
export function ShareCard({ vm: { title, figure, line, segments, legend, a11y } }: { vm: ShareCardVM }) {
  // What the segments leave of the whole, as fractions of 1. Segments of 0.5 and 0.2 leave 0.3,
  // which becomes a sunken part at the end of the bar. Three of 0.333 leave about 0.001, and no
  // part is added.
  const rest = segments.reduce((left, { frac }) => left - frac, 1);
  // The casts widen key and color to plain strings; without them the list would refuse the extra
  // part, whose key and colour aren't in SHARES.
  const parts = segments.map(({ key, frac }) => ({ key: key as string, value: frac, color: SHARES[key] as string }));
  // below a hundredth it is rounding
  if (rest > 0.01) parts.push({ key: 'rest', value: rest, color: tokens.surfaces.sunken });
  return (
    <PulseCard style={look.card}>
      <View accessible accessibilityLabel={a11y} style={styles.share}>
        <View style={look.baseline}>
          <Text variant="body" weight="bold" style={[look.ink, look.shrink]}>
            {title}
          </Text>
          <Figure size={24} color={tokens.textColors.primary}>
            {figure}
          </Figure>
        </View>
        <Text variant="meta" style={look.soft}>
          {line}
        </Text>
        <ShareBar height={12} parts={parts} />
      </View>
      <View style={look.wrap}>
        {legend.map(({ key, label }) => (
          <View key={key} style={styles.entry}>
            <View style={[styles.swatch, { backgroundColor: SHARES[key] }]} />
            <Text variant="caption" style={look.soft}>
              {label}
            </Text>
          </View>
        ))}
      </View>
    </PulseCard>
  );
}

/**
 * The key also decides the look: the event with the key visit gets the pin icon. The dividing line
 * is a top border on each row after the first, so a single event has none. The date column has a
 * fixed width, which lines up the texts of all rows.
 */
export const EventsCard = ({ rows }: { rows: readonly EventRow[] }) => (
  <PulseCard>
    {rows.map(({ key, date, text, who }, at) => (
      <View
        key={key}
        accessible
        accessibilityLabel={joinA11y(date, text, who)}
        style={[styles.event, at > 0 && styles.next]}
      >
        <Text variant="caption" style={[look.faint, styles.date]}>
          {date}
        </Text>
        {key === 'visit' && <LeaveIcon name="pin" size={14} color={tokens.textColors.blueInk} />}
        <Text variant="meta" style={[look.ink, look.shrink]}>
          {text}
          {who && <Text weight="bold">{` · ${who}`}</Text>}
        </Text>
      </View>
    ))}
  </PulseCard>
);

/** A heading that says what its figures cover. */
export const AsideTitle = ({ title, aside }: { title: string; aside: string }) => (
  <View style={[look.baseline, styles.aside]}>
    <Text variant="heading" accessibilityRole="header" style={[look.ink, look.shrink]}>
      {title}
    </Text>
    <Text variant="caption" style={look.soft}>
      {aside}
    </Text>
  </View>
);

/** A product with its pieces, or a person with theirs. */
export function LineCell({ vm }: { vm: SkuLine | PersonLine }) {
  // These fields are common to both kinds. What only one kind has is tested with the in operator
  // below, which also narrows the type: initials bring a disc, and a unit is drawn only beneath a
  // value. A person whose initials are empty gets a star in the direct colours instead of the sky
  // ones.
  const { title, meta, value, a11y } = vm;
  return (
    <View accessible accessibilityLabel={a11y} style={look.row}>
      {'initials' in vm && (
        <Disc
          text={vm.initials || '✦'}
          size={36}
          fill={vm.initials ? tokens.tone.sky.bg : tokens.directFill}
          ink={vm.initials ? tokens.tone.sky.ink : tokens.directInk}
        />
      )}
      <View style={look.grow}>
        <Text variant="body" weight="semibold" numberOfLines={2} style={look.ink}>
          {title}
        </Text>
        {meta && (
          <Text variant="caption" numberOfLines={2} style={look.faint}>
            {meta}
          </Text>
        )}
      </View>
      {value && (
        <View style={styles.pieces}>
          <Figure size={16} color={tokens.textColors.primary}>
            {value}
          </Figure>
          {'unit' in vm && vm.unit && (
            <Text variant="micro" style={look.faint}>
              {vm.unit}
            </Text>
          )}
        </View>
      )}
    </View>
  );
}

/**
 * The note is drawn even when there are no tags, as Tags then draws nothing.
 */
export const TagsCard = ({ tags, note }: { tags: readonly Tag[]; note: string }) => (
  <PulseCard style={look.card}>
    <Tags tags={tags} />
    <Text variant="meta" style={look.soft}>
      {note}
    </Text>
  </PulseCard>
);

/**
 * In a row of events the baseline alignment keeps the small date level with the first line of a
 * longer text.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  share: { gap: 8 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  swatch: { width: 10, height: 10, borderRadius: 3 },
  event: { flexDirection: 'row', alignItems: 'baseline', gap: 8, paddingVertical: 11, paddingHorizontal: 14 },
  next: { borderTopWidth: 1, borderTopColor: tokens.line.hair },
  date: { width: 60 },
  aside: { marginTop: 10, paddingHorizontal: 2 },
  pieces: { alignItems: 'flex-end' },
});
