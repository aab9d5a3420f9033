import { joined } from '@/core/format/joined';

import type { PoHome } from '../../data/account';
import { ListLine } from '../../kit/ListLine';
import { BrandMark } from '../../kit/Mark';
import { Section } from '../../kit/Section';
import { usePoCtx, usePoNav } from '../../kit/usePoCtx';
import { poOrderPath } from '../../links';
import { dateText } from '../../model/dayMath';
import { isolated } from '../../model/names';
import { orderTitleOf } from '../../model/orderWords';
import { arrivingThisWeek, datesChanged, type TrackedShipment } from '../../model/shipRoute';
import type { Toned } from '../../model/tone';
import { useArrivals } from '../../reads/lists';

function Row({ item: { order, ship }, text, badge }: { item: TrackedShipment; text: string; badge: Toned }) {
  const ctx = usePoCtx();
  const { open } = usePoNav();
  const sub = joined(isolated(ship.container_number), text);
  return (
    <ListLine
      leading={<BrandMark of={order} />}
      title={orderTitleOf(ctx, order)}
      sub={sub}
      badge={badge}
      badgeBelow
      onPress={() => open(poOrderPath(order.id))}
    />
  );
}

export function ArrivalsCards({ home }: { home: PoHome }) {
  const { t, lang, now } = usePoCtx();
  const tracked = useArrivals(home).data ?? [];
  const [arriving, moved] = [arrivingThisWeek(tracked, now), datesChanged(tracked, now)];
  return (
    <>
      {arriving.length > 0 && (
        <Section title={t('po.td_arriving')} count={arriving.length} tone="blue">
          {arriving.map(({ item, place, date, days: count }) => (
            <Row
              key={item.ship.id}
              item={item}
              text={`${t(`po.rt_${place}`)} ${dateText(date, lang)}`}
              badge={{ tone: 'blue', text: t(count === 0 ? 'po.grp_today' : 'po.in_days', { count }) }}
            />
          ))}
        </Section>
      )}
      {moved.length > 0 && (
        <Section title={t('po.td_moved')} count={moved.length} tone="amber">
          {moved.map(({ item, from, to, shiftDays }) => (
            <Row
              key={item.ship.id}
              item={item}
              text={t('po.from_to', { from: dateText(from, lang), to: dateText(to, lang) })}
              badge={{
                tone: shiftDays > 0 ? 'amber' : 'green',
                text: t(shiftDays > 0 ? 'po.moved_later' : 'po.moved_earlier', { count: Math.abs(shiftDays) }),
              }}
            />
          ))}
        </Section>
      )}
    </>
  );
}
