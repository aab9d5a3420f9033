/*
 * Shows one province or one product of the ERP's BI with a hero and three lists. The shared choice
 * is narrowed to that one item, and four reads are made from the result. Each read fills its own
 * block of rows, so one that fails or is slow leaves the others standing. The lists reuse the
 * sections of the main screen, under titles that name the item.
 */
import { useState } from 'react';

import type { ReadState } from '@/core/feature/usePathRead';
import { isolate } from '@/core/format/bidi';
import type { TextKey } from '@/core/lang/i18n';
import { Frame } from '@/ui/read/Frame';

import { BiList } from '../../bi/BiList';
import { actionListRows, sectionRows } from '../../bi/biRows';
import { DrillHeader } from '../../bi/DrillHeader';
import { drillHero } from '../../bi/drillHero';
import { FilterRow } from '../../bi/FilterRow';
import type { PeekView } from '../../bi/peekOf';
import { PeekSheet } from '../../bi/PeekSheet';
import { useBiBase } from '../../bi/useBiBase';
import { narrowed } from '../../biStore';
import type { TabBody } from '../data/erpSchemas';
import { useErpTab } from '../data/useErpTab';
import { scopeStrip } from '../model/scopeStrip';
import { type ListTab, SECTIONS } from '../parts/sections';

/** A province lists its products, a product its provinces; then both their salesmen and customers. */
const DRILLS = {
  province: { other: 'sku', titles: ['sales.bi_products_in', 'sales.bi_salesmen_in', 'sales.bi_pharmacies_in'] },
  sku: { other: 'province', titles: ['sales.bi_provinces_of', 'sales.bi_salesmen_of', 'sales.bi_pharmacies_of'] },
} as const;

/**
 * Must be a key of the table above, which decides what the first list shows.
 */
interface Props {
  dim: keyof typeof DRILLS;
  id: string;
  /**
   * May be null, and then the id stands in for it.
   */
  title: string | null;
}

/** One province or product, within the period and the filters of the ERP's BI. It narrows a copy of them. */
export function BiDrillScreen({ dim, id, title }: Props) {
  const base = useBiBase('alpha');
  const { ctx } = base;
  const { other, titles } = DRILLS[dim];
  // An empty id gives no slice, and the four reads get null instead of a choice that is narrowed
  // to nothing.
  const slice = id ? narrowed(base.s, dim, id) : null;
  const monthly = useErpTab('monthly', slice);
  const others = useErpTab(other, slice);
  const salesmen = useErpTab('salesmen', slice);
  const customers = useErpTab('customers', slice);
  const [peek, onPeek] = useState<PeekView | null>(null);

  // Isolated because it is set into translated sentences, where a name in the other writing
  // direction could disturb the order of the words. The header gets the plain title.
  const name = isolate(title || id);
  // The limit of 10 is given to each section, but only the product list uses it, so it shows in
  // the drill of a province. A section without rows leaves out its title too.
  const list = <Tab extends ListTab>(tab: Tab, read: ReadState<TabBody<Tab>>, key: TextKey) =>
    sectionRows(ctx, tab, read, 'list', (body, own) =>
      SECTIONS[tab](body, { base, ctx: own, title: ctx.t(key, { name }), limit: 10, onPeek }),
    );
  // The monthly read supplies both the scope strip and the hero. The titles are matched by
  // position: the other dimension, then salesmen, then customers.
  const rows = [
    ...actionListRows(scopeStrip(ctx, base, monthly.data)),
    ...sectionRows(ctx, 'hero', monthly, 'hero', (body, own) => drillHero(own, base, body, name)),
    ...list(other, others, titles[0]),
    ...list('salesmen', salesmen, titles[1]),
    ...list('customers', customers, titles[2]),
  ];
  // The filter row leaves out the drilled dimension, which the slice already fixes, and the
  // period.
  return (
    <Frame>
      <DrillHeader base={base} title={title || id} />
      <BiList
        base={base}
        rows={rows}
        reads={[monthly, others, salesmen, customers]}
        header={<FilterRow base={base} without={[dim, 'period']} />}
      />
      <PeekSheet base={base} vm={peek} onClose={() => onPeek(null)} />
    </Frame>
  );
}
