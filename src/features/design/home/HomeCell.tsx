/*
 * Draws one entry of the home list, whichever type it has. The switch on `item.type` narrows the
 * union, so each branch reads only the fields its type carries. Wording and order were settled
 * when the items were built; here they get their layout, and taps go back up through the
 * callbacks. The cells hold no state, so a changed filter or an opened section arrives as new
 * items.
 */
import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { PulseCta } from '@/ui/button/PulseCta';
import { FlatChipRow } from '@/ui/form/FlatChipRow';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { CardSlice } from '@/ui/list/CardSlice';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { EmptyState } from '@/ui/read/EmptyState';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Line, Panel, Rest } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { Unread } from '../desk/Unread';
import { HOME_KINDS, type HomeKind, NEW_REQUEST_PATH } from '../links';
import type { HomeItem, SummaryVM } from './homeItems';
import type { HomeRowVM } from './homeRows';

/**
 * Indexed by the entries of HOME_KINDS, so a kind added there needs a label here before the chips
 * compile.
 */
const KIND_LABELS = {
  all: 'design.all',
  designs: 'design.kind_designs',
  campaigns: 'design.kind_campaigns',
  boosts: 'design.kind_boosts',
  ready: 'design.kind_ready',
} as const;

interface Props {
  readonly ctx: ViewContext;
  readonly item: HomeItem;
  readonly onOpen: (target: string) => void;
  readonly onRetry: () => void;
  readonly onKind: (kind: HomeKind) => void;
  readonly onAllDone: () => void;
}

export function HomeCell({ ctx, item, onOpen, onRetry, onKind, onAllDone }: Props) {
  switch (item.type) {
    case 'summary':
      return <SummaryCard vm={item.vm} />;
    case 'newRequest':
      return (
        <View style={styles.apart}>
          <PulseCta icon="plus" label={ctx.t('design.new_request')} onPress={() => onOpen(NEW_REQUEST_PATH)} />
        </View>
      );
    // Selection comes from the item and not from the chip row: the tapped kind goes up to the
    // screen and returns as `item.kind` in the next list.
    case 'filters':
      return (
        <View style={styles.apart}>
          <FlatChipRow
            onSelect={onKind}
            chips={HOME_KINDS.map((key) => ({ key, label: ctx.t(KIND_LABELS[key]), selected: key === item.kind }))}
          />
        </View>
      );
    // Each section gets the same callback, though it opens only the done rows. That fits because
    // homeItems gives a link only to a section it has cut short, and only the done section has a
    // limit.
    case 'section':
      return <SectionTitle title={item.title} link={item.link} onLink={onAllDone} />;
    case 'row':
      return <RequestCell vm={item.vm} first={item.first} last={item.last} onOpen={onOpen} />;
    case 'empty':
      return <EmptyState icon="plus" tone="stone" title={item.title} body={item.body} />;
    case 'unread':
      return (
        <View style={styles.apart}>
          <Unread ctx={ctx} read={{ status: item.status, refresh: onRetry }} />
        </View>
      );
    // What is left here is the 'team' item. A new item type without its own case would land here
    // too, and fail to compile unless it has a `text`.
    default:
      return (
        <View style={styles.apart}>
          <Line gap={6}>
            <LeaveIcon name="users" size={16} color={tokens.textColors.secondary} />
            <Rest>
              <Caption text={item.text} />
            </Rest>
          </Line>
        </View>
      );
  }
}

/**
 * A hot figure gets the warning fill and ink together. Each figure stays on one line and may
 * shrink to 60% of its size to fit its share of the row. `accessible` makes a screen reader take
 * the value and its label as one element.
 */
const SummaryCard = ({ vm }: { vm: SummaryVM }) => (
  <Panel>
    <Line>
      <Rest>
        <Text variant="label" weight="semibold">
          {vm.title}
        </Text>
      </Rest>
      <Caption text={vm.name} />
    </Line>
    <Line wrap gap={6}>
      {vm.brands.map((label) => (
        <Pill key={label} pill={{ tone: 'stone', label }} />
      ))}
    </Line>
    <View style={styles.kpis}>
      {vm.kpis.map(({ value, label, hot }) => (
        <View key={label} accessible style={[styles.kpi, hot && { backgroundColor: tokens.surfaces.warningFill }]}>
          <Text
            variant="figureSm"
            narrow
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.6}
            style={hot && { color: tokens.textColors.warningInk }}
          >
            {value}
          </Text>
          <Caption text={label} />
        </View>
      ))}
    </View>
  </Panel>
);

/**
 * Rows of a section are separate list cells that together look like one card, which is why each
 * must know whether it is first or last. The divider sits above every row but the first, so three
 * rows have two dividers.
 */
function RequestCell({
  vm,
  first,
  last,
  onOpen,
}: {
  vm: HomeRowVM;
  first: boolean;
  last: boolean;
  onOpen: (target: string) => void;
}) {
  // The visible lines under the title. `a11yBelow` further down lists the same dates, requester
  // and refusal as plain text, so a line added here has to be added there as well.
  const below = (
    <>
      <View style={styles.dates}>
        {vm.dates?.map((date) => (
          <Caption key={date} text={date} />
        ))}
      </View>
      <Caption text={vm.requestedBy} />
      <Caption text={vm.refused} ink="redInk" />
    </>
  );
  return (
    <CardSlice first={first} last={last}>
      {!first && <Divider inset={0} />}
      <Row
        alignTop
        tile={vm.tone}
        icon={vm.icon}
        title={vm.title}
        meta={vm.meta}
        metaLines={0}
        trailing={vm.pill && <Pill pill={vm.pill} />}
        a11yExtra={vm.pill?.label}
        below={below}
        a11yBelow={joinA11y(...(vm.dates ?? []), vm.requestedBy, vm.refused)}
        target={vm.target}
        onOpen={onOpen}
      />
    </CardSlice>
  );
}

/**
 * `flex: 1` gives the figures equal widths however many the summary kept, and `flexWrap` lets a
 * long second date move to the next line.
 */
const styles = StyleSheet.create({
  apart: { paddingTop: 14 },
  dates: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 10 },
  kpis: { flexDirection: 'row', gap: 8 },
  kpi: { flex: 1, padding: 10, borderRadius: 12, backgroundColor: tokens.surfaces.neutralFill },
});
