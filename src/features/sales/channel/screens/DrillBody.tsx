/*
 * Draws the page of a single product or region: a hero card, the months, the ranked rows of the
 * other dimension, and the representatives. The kind picks the dimension, the dimension shapes the
 * path and is left out of the filter row, and one read feeds the rows. Pressing a ranked row puts
 * its peek in local state, which the sheet shows until it is closed.
 */
import { useState } from 'react';

import { isolate } from '@/core/format/bidi';
import { pick } from '@/core/format/names';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { Frame } from '@/ui/read/Frame';

import { BiList } from '../../bi/BiList';
import { cardRow, emptyRows, sectionRows, shareRows, titleRow } from '../../bi/biRows';
import { DrillHeader } from '../../bi/DrillHeader';
import { FilterRow } from '../../bi/FilterRow';
import { HeroCard } from '../../bi/HeroCard';
import { heroVM } from '../../bi/heroVM';
import { periodYoy } from '../../bi/monthRows';
import type { PeekView } from '../../bi/peekOf';
import { PeekSheet } from '../../bi/PeekSheet';
import { useBiBase } from '../../bi/useBiBase';
import { vendaroBiPaths } from '../../biPaths';
import { narrowed } from '../../biStore';
import { repRowsVM } from '../../repRows';
import { useSalesData } from '../../useSalesRead';
import { DrillSchema } from '../data/channelSchemas';
import { asMonthlyRows } from '../model/asMonthlyRows';
import { paceOf } from '../model/paceOf';
import { vendaroProductRowsVM, vendaroRegionRowsVM } from '../model/rankedRows';
import { monthsRows, repRows, titled } from '../parts/channelRows';

interface Props {
  kind: 'product' | 'region';
  id: string;
  title: string | null;
}

/** One product with its regions, or one region with its products; then who sold there. */
export function DrillBody({ kind, id, title }: Props) {
  const base = useBiBase('vendaro');
  const { ctx, nav, s, figures } = base;
  const dim = kind === 'product' ? 'sku' : 'province';
  // An empty id gives a null path, so no address is built from it. Otherwise the filters in force
  // are narrowed on the page's own dimension: a product 'A1' asks with narrowed(s, 'sku', 'A1').
  const path = id ? vendaroBiPaths[kind](id, narrowed(s, dim, id)) : null;
  const read = useSalesData(path, DrillSchema, { choice: base.store });
  const [peek, setPeek] = useState<PeekView | null>(null);
  // Stands below the hooks, so that each render calls the same ones in the same order whichever
  // way it leaves.
  if (read.status === 'not_found') return <LeaveHome />;

  // The name in the answer wins over the title handed in, and `||` also skips an empty string, so
  // a blank title falls through to the id.
  const subject = pick(read.data?.name, ctx.lang) || title || id;
  const rows = sectionRows(ctx, 'd', read, 'hero', (body, own) => {
    const [{ period }, { money }, name] = [s, figures, isolate(subject)];
    const yoy = periodYoy(own, asMonthlyRows(body.monthly), period, money);
    // The fields after the spread win: `net` is handed on as `sales`, and the achievement is null
    // whatever the body holds under that name.
    const hero = heroVM(own, { ...body, sales: body.net, achievement_pct: null, period, money, yoy });
    const options = { money, period, drill: true, expected: paceOf(own, period, body.range) };
    const others =
      kind === 'product'
        ? vendaroRegionRowsVM(own, body.regions, options)
        : vendaroProductRowsVM(own, body.products, options);
    // Targets go to the representatives' rows alone; the ranked rows above get the shared options
    // without them.
    const reps = repRowsVM(ctx, body.reps, { ...options, target: body.target, teamTarget: body.team_target });
    return [
      ...(body.empty_reason
        ? emptyRows(base, 'd', body.empty_reason, name)
        : [cardRow('d:hero', () => <HeroCard vm={hero} />)]),
      ...monthsRows(own, base, body.monthly),
      ...titled(
        titleRow('d:others', ctx.t(kind === 'product' ? 'sales.bi_provinces_of' : 'sales.bi_products_in', { name })),
        shareRows('d:others', others, (row) => setPeek(row.peek)),
      ),
      ...titled(titleRow('d:reps', ctx.t('sales.reps')), repRows(reps, nav.open)),
    ];
  });
  return (
    <Frame>
      <DrillHeader base={base} title={subject} />
      <BiList base={base} rows={rows} reads={[read]} header={<FilterRow base={base} without={[dim, 'period']} />} />
      <PeekSheet base={base} vm={peek} onClose={() => setPeek(null)} />
    </Frame>
  );
}
