import { View } from 'react-native';

import { isolate, isolateText } from '@/core/format/bidi';
import { joined, joinNames } from '@/core/format/joined';
import { formatNumber } from '@/core/format/numbers';

import { poApi } from '../../data/poApi';
import { usePoRead } from '../../data/usePoRead';
import { ListLine } from '../../kit/ListLine';
import { box } from '../../kit/look';
import { PermitBar } from '../../kit/PermitBar';
import { Section } from '../../kit/Section';
import { usePoCtx } from '../../kit/usePoCtx';
import { brandKey, brandLabel } from '../../model/brand';
import type { OrderRow } from '../../model/orderStage';
import { unitsText } from '../../model/orderWords';
import { brandBalances, expiryPill, type PoPermitCard } from '../../model/permits';
import { ownerSummary } from '../../model/summaries';

/** The whole office at a glance, and what is left of each brand's permits. */
export function OwnerCard({ cards, orders }: { cards: readonly PoPermitCard[]; orders: readonly OrderRow[] }) {
  const ctx = usePoCtx();
  const { t, lang } = ctx;
  const { data: brief } = usePoRead(poApi.ownerBrief, 'brief');
  const { stuck, permits, late } = ownerSummary(brief, cards, orders, lang);
  return (
    <Section title={t('po.own_title')}>
      <ListLine
        title={t('po.own_stuck', { count: stuck.count })}
        sub={stuck.count > 0 ? joined(joinNames(stuck.brands.map(isolate), lang), unitsText(ctx, stuck.units)) : null}
      />
      {brief && (
        <ListLine
          title={t('po.own_late', { count: late.count })}
          sub={joinNames(
            late.holders.map(({ name, count }) => isolate(`${name} ${count}`)),
            lang,
          )}
        />
      )}
      <ListLine
        title={t('po.own_permits', permits)}
        sub={permits.leftOnEnded > 0 ? t('po.own_left_ended', { qty: formatNumber(permits.leftOnEnded, lang) }) : null}
      />
      {brandBalances(cards).map(({ brand, free, bar, allEnded, days }) => (
        <View key={brandKey(brand)} style={box.tight}>
          <ListLine
            title={isolateText(brandLabel(brand, lang))}
            sub={allEnded ? null : `${t('po.lg_free')} ${formatNumber(free, lang)}`}
            badge={expiryPill(ctx, allEnded, days)}
          />
          <PermitBar bar={bar} />
        </View>
      ))}
    </Section>
  );
}
