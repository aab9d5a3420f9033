/*
 * Draws one shipment of an order: where it stands on its route, the dates for two places on the
 * way, and the last and next tracking events. shipRoute works out the position from the shipment
 * and its order, and the badge, the strip and the colours all follow from that one result.
 */
import { View } from 'react-native';

import { joined } from '@/core/format/joined';

import type { PoOrder, PoShipment, PoShipmentEvent } from '../../data/order';
import { Badge } from '../../kit/Badge';
import { ListLine } from '../../kit/ListLine';
import { Meta } from '../../kit/PoText';
import { Section } from '../../kit/Section';
import { Strip } from '../../kit/Strip';
import { usePoCtx } from '../../kit/usePoCtx';
import { dateText } from '../../model/dayMath';
import { isolated } from '../../model/names';
import { aqabaDate, ROUTE_STEPS, shipRoute, type StopDate, trebilDate } from '../../model/shipRoute';

/**
 * A stop without a date keeps its row and says so, so both places stay visible. A date that has
 * moved also names the earlier one, and the badge tells an actual date from other kinds.
 */
function PlaceRow({ label, stop }: { label: string; stop: StopDate | null }) {
  const { t, lang } = usePoCtx();
  if (!stop) return <ListLine title={label} sub={t('po.sh_no_date')} subInk="tertiary" />;
  return (
    <ListLine
      title={joined(label, dateText(stop.date, lang)) ?? ''}
      sub={stop.movedFrom && t('po.sh_moved_from', { date: dateText(stop.movedFrom, lang) })}
      subInk="warningInk"
      badge={{ tone: stop.kind === 'actual' ? 'green' : 'stone', text: t(`po.sh_${stop.kind}`) }}
    />
  );
}

/**
 * `position` counts from 1, and `count` is the number of shipments in the order.
 */
interface Props {
  ship: PoShipment;
  order: PoOrder;
  position: number;
  count: number;
}

export function ShipmentCard({ ship, order, position, count }: Props) {
  const { t, lang } = usePoCtx();
  const route = shipRoute(ship, order);
  // Waiting takes precedence over the place on the route. An index with no entry in ROUTE_STEPS
  // falls back to 'loaded', so the text key below is always complete.
  const step = route.waiting ? 'waiting' : (ROUTE_STEPS[route.index] ?? 'loaded');
  // Green for 'sell', amber for 'waiting' and 'lab', and blue for the remaining steps.
  const tone = step === 'sell' ? 'green' : step === 'waiting' || step === 'lab' ? 'amber' : 'blue';
  // An event without a description is named by its type.
  const line = (event: PoShipmentEvent) =>
    joined(isolated(event.description ?? event.type), isolated(event.location), dateText(event.date, lang));
  // A lone container has a plain title; the second of 3 gets position 2 of 3. The note on missing
  // tracking shows only while the route index is below 3, even if tracking is off.
  return (
    <Section
      title={t(count > 1 ? 'po.sh_container_n' : 'po.sh_container', { position, of: count })}
      trailing={<Badge tone={tone} text={t(`po.rt_${step}`)} />}
    >
      <Meta>{joined(...[ship.container_number, ship.shipping_line, ship.vessel_name].map(isolated))}</Meta>
      <Strip
        labels={ROUTE_STEPS.map((key) => t(`po.rt_${key}`))}
        at={route}
        ink={route.waiting ? 'warningInk' : 'blueInk'}
      />
      <View>
        <PlaceRow label={t('po.rt_aqaba')} stop={aqabaDate(ship)} />
        <PlaceRow label={t('po.rt_trebil')} stop={trebilDate(ship)} />
      </View>
      <Meta>{ship.last_event && t('po.sh_last', { event: line(ship.last_event) })}</Meta>
      <Meta>{ship.next_event && t('po.sh_next', { event: line(ship.next_event) })}</Meta>
      {ship.tracking === 'off' && route.index < 3 && <Meta ink="tertiary">{t('po.sh_not_tracked')}</Meta>}
    </Section>
  );
}
