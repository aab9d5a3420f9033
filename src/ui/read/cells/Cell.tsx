import { replaceEqualDeep } from '@tanstack/react-query';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { Bars } from '@/ui/chart/Bars';
import type { IconName } from '@/ui/icon/glyphs';
import { CardSlice } from '@/ui/list/CardSlice';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { StateCard } from '@/ui/status/StateCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { AlertBox } from './AlertBox';
import { ChipsCell } from './ChipsCell';
import { CompareCell } from './CompareCell';
import { Hair } from './Hair';
import { Kpis } from './Kpis';
import { MeterView } from './MeterView';
import { ICON, NavCell } from './NavCell';
import { NoteBox } from './NoteBox';
import { QuarterView } from './QuarterView';
import { RankCell } from './RankCell';
import type { ItemHandlers, ItemOf, ReadItem } from './readItem';
import { Rule } from './Rule';
import { SalesCardView } from './SalesCardView';
import { SameDaysView } from './SameDaysView';
import { SkuCell } from './SkuCell';
import { SplitView } from './SplitView';
import { TableRowCell } from './TableRowCell';

interface Props {
  item: ReadItem;
  h: ItemHandlers;
  /** The item belongs to an earlier question; the answer to the new one is on its way. */
  dimmed?: boolean;
}

/** Draws any item of a read screen's list. */
export const Cell = memo(function Cell({ item, h, dimmed = false }: Props) {
  return (
    <View style={[spaceAfter(item), dimmed && styles.dimmed]}>
      <Content item={item} h={h} />
    </View>
  );
}, drawsTheSame);

/** A view-model makes all items anew whenever the minute or the answer has changed. Drawing them all again would stall a scroll. */
function drawsTheSame(a: Props, b: Props): boolean {
  return a.h === b.h && a.dimmed === b.dimmed && replaceEqualDeep(a.item, b.item) === a.item;
}

function Content({ item, h }: Omit<Props, 'dimmed'>) {
  switch (item.type) {
    case 'rank':
      return (
        <CardSlice first={item.first} last={item.last}>
          <RankCell row={item.row} first={item.first} onOpen={h.open} />
        </CardSlice>
      );
    case 'sku':
      return (
        <CardSlice first={item.first} last={item.last}>
          <SkuCell row={item.row} first={item.first} onOpen={h.open} />
        </CardSlice>
      );
    case 'nav':
      return (
        <CardSlice first={item.first} last={item.last}>
          <NavCell row={item.row} first={item.first} onOpen={h.open} />
        </CardSlice>
      );
    case 'trow':
      return (
        <CardSlice first={item.first} last={item.last}>
          <TableRowCell row={item.row} first={item.first} onOpen={h.open} />
        </CardSlice>
      );
    case 'compare':
      return (
        <CardSlice first={item.first} last={item.last}>
          <Hair show={!item.first} />
          <CompareCell it={item} />
        </CardSlice>
      );
    case 'kpis':
      return <Kpis tiles={item.tiles} cols={item.cols} />;
    case 'bars':
      return <Bars bars={item.bars} a11y={item.a11y} note={item.note} targetLine={item.targetLine} />;
    case 'chips':
      return <ChipsCell item={item} h={h} />;
    case 'card':
      return <SalesCardView card={item.card} />;
    case 'meter':
      return <MeterView meter={item.meter} />;
    case 'quarter':
      return <QuarterView card={item.card} />;
    case 'sameDays':
      return <SameDaysView card={item.card} />;
    case 'split':
      return <SplitView card={item.card} />;
    case 'note':
      return <NoteBox icon={item.icon} text={item.text} sub={item.sub} />;
    case 'rule':
      return <Rule text={item.text} mark={item.mark} />;
    case 'alert':
      return <AlertBox text={item.text} />;
    case 'section':
      return <Section item={item} h={h} />;
    case 'meta':
      return (
        <Text variant="caption" style={styles.meta}>
          {item.text}
        </Text>
      );
    case 'centre':
      return <Centre item={item} h={h} />;
    case 'ghost':
      return (
        <GhostButton
          label={item.label}
          icon={iconOf(item.icon)}
          onPress={() => (item.target ? h.open(item.target) : h.action(item.id))}
        />
      );
    default:
      return null;
  }
}

function Section({ item: { title, link }, h }: { item: ItemOf<'section'>; h: ItemHandlers }) {
  return <SectionTitle title={title} link={link?.label} onLink={link ? () => h.open(link.target) : undefined} />;
}

function Centre({ item: { icon, title, body, action }, h }: { item: ItemOf<'centre'>; h: ItemHandlers }) {
  return (
    <StateCard icon={icon} title={title} body={body ?? undefined}>
      {action ? <PulseCta label={action.label} onPress={() => h.action(action.id)} /> : null}
    </StateCard>
  );
}

const iconOf = (name: IconName | 'sync'): IconName =>
  name in ICON ? ICON[name as keyof typeof ICON] : (name as IconName);

/** Rows of a run touch each other, and a heading brings its own space. */
function spaceAfter(item: ReadItem) {
  if (item.type === 'section') return styles.heading;
  return 'last' in item && !item.last ? null : styles.apart;
}

const styles = StyleSheet.create({
  apart: { marginBottom: 12 },
  // the item before it has left some already
  heading: { marginTop: -8 },
  dimmed: { opacity: 0.45 },
  meta: { paddingHorizontal: 4, color: tokens.textColors.secondary },
});
