/*
 * Turns sales summaries and one delegate's detail into rows for a long list. Each section goes
 * through listRows, which adds the heading and leaves out a section with no entries, so the
 * results can be spread one after another. Regions are not read from the detail but added up from
 * its pharmacies, then drawn by the same groupRows that serves ready-made groups.
 */
import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { sumOf } from '@/core/format/sumOf';
import { formatInt, formatIqd } from '@/ui/looks/glass/figures';
import { SmallPill } from '@/ui/read/cells/SmallPill';

import type { BiRow } from '../../bi/biRows';
import { largestFirst } from '../../sums';
import type { DelegateDetail, LegacySalesSummary } from '../data/legacySchemas';
import { Line, listRows, Words } from './legacyLook';

/**
 * Indexed by position from zero: entries 0 to 2 get a medal, and entry 3 falls back to the text
 * "4".
 */
const MEDALS = ['🥇', '🥈', '🥉'];
const revenueOf = (revenue: number) => <Words bold ink="plain" text={formatIqd(revenue)} />;

/** Delegates, products or regions. */
export const groupRows = (
  title: string,
  groups: LegacySalesSummary['topDelegates'],
  onOpen?: (name: string) => void,
): BiRow[] =>
  listRows(title, groups, ({ name, orders, pharmacies, revenue }) => (
    <Line
      title={name}
      sub={`${formatInt(orders)} orders · ${formatInt(pharmacies)} pharmacies`}
      end={revenueOf(revenue)}
      spoken={formatIqd(revenue)}
      onPress={onOpen && (() => onOpen(name))}
    />
  ));

/**
 * Groups pharmacies by region name into the shape groupRows expects. Two pharmacies in one region
 * with revenues of 100 and 250 become one group with 2 pharmacies and a revenue of 350. A pharmacy
 * with a blank region is left out of these groups but still appears in the pharmacy list.
 */
function regionsOf({ pharmacies }: DelegateDetail) {
  const groups = [...new Set(pharmacies.map(({ region }) => region))].filter(Boolean).map((name) => {
    const own = pharmacies.filter(({ region }) => region === name);
    return {
      name,
      pharmacies: own.length,
      orders: sumOf(own, ({ orders }) => orders),
      revenue: sumOf(own, ({ revenue }) => revenue),
    };
  });
  // The set keeps the order in which regions were first met, so ranking by revenue is a separate
  // step.
  return largestFirst(groups, ({ revenue }) => revenue);
}

/**
 * Ranks in the pharmacy section follow the order of detail.pharmacies, which is not sorted here.
 * Section titles also form the row keys, so they must stay distinct.
 */
export const delegateRows = (detail: DelegateDetail): BiRow[] => [
  ...listRows('Products', detail.products, ({ name, brand, pharmacyCount, regionCount, quantity, revenue }) => (
    <Line
      title={name}
      sub={`${brand} · ${formatInt(pharmacyCount)} pharmacies · ${formatInt(regionCount)} regions`}
      end={
        <>
          <Words bold ink="plain" text={formatInt(quantity)} />
          <Words text={formatIqd(revenue)} />
        </>
      }
    />
  )),
  ...groupRows('Regions', regionsOf(detail)),
  ...listRows('Pharmacies', detail.pharmacies, ({ name, region, orders, quantity, revenue, topProducts }, at) => (
    <Line
      start={<Words bold text={MEDALS[at] ?? String(at + 1)} />}
      title={name}
      sub={joined(
        region && `📍 ${region}`,
        `${formatInt(orders)} ${orders === 1 ? 'order' : 'orders'}`,
        `${formatInt(quantity)} units`,
      )}
      end={
        <>
          <Words bold ink="plain" text={formatIqd(revenue, { withSuffix: false })} />
          <Words text="IQD" />
        </>
      }
    >
      {topProducts.slice(0, 3).map((product) => (
        <SmallPill key={product.name} tone="stone" text={isolate(`${product.name}  ×${formatInt(product.qty)}`)} />
      ))}
    </Line>
  )),
  ...listRows('Orders', detail.orderLines, ({ date, pharmacy, product, brand, qty, total }) => (
    <Line
      title={pharmacy}
      sub={`${product} · ${brand} · ×${formatInt(qty)}`}
      end={
        <>
          <Words text={date} />
          {revenueOf(total)}
        </>
      }
    />
  )),
];
