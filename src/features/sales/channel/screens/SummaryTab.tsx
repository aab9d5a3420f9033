/*
 * Puts the channel's standing, its months and its top products and pharmacies on one page. Two
 * reads meet here: the summary is fetched by this tab, while the monthly one comes from the caller
 * and feeds both the month rows and the year-on-year figure of the head. Each block is built
 * against its own read, and the blocks are joined at the end.
 */
import type { ReadState } from '@/core/feature/usePathRead';
import { CumulativeCard } from '@/ui/chart/CumulativeCard';
import { items } from '@/ui/read/cells/items';
import { KpiRowsCard } from '@/ui/read/sales/KpiRowsCard';
import { SummaryRingCard } from '@/ui/read/sales/SummaryRingCard';

import { BiList } from '../../bi/BiList';
import { type BiRow, cardRow, emptyRows, sectionRows, shareRows, titleRow } from '../../bi/biRows';
import { periodYoy } from '../../bi/monthRows';
import { summaryHeadVM } from '../../bi/summaryHead';
import { vendaroBiPaths } from '../../biPaths';
import type { VendaroTabBody } from '../../channelTabs';
import { figureContext } from '../../figureContext';
import { achievementShown } from '../../period';
import { summaryBlock } from '../../summary';
import { useSalesData } from '../../useSalesRead';
import { ChannelSummarySchema } from '../data/channelSchemas';
import { asMonthlyRows } from '../model/asMonthlyRows';
import { cumulativeVM } from '../model/cumulativeVM';
import { kpiRowsVM } from '../model/kpiRowsVM';
import { topPharmaciesVM } from '../model/pharmacyVMs';
import { topProductsVM } from '../model/rankedRows';
import { monthsRows, titled } from '../parts/channelRows';
import type { TabProps } from './tabProps';

interface Props extends TabProps {
  /**
   * Read by the caller, so it may still be loading or dimmed when the summary is ready.
   */
  monthly: ReadState<VendaroTabBody<'monthly'>>;
  onTab: (tab: 'products' | 'pharmacies') => void;
}

export function SummaryTab({ base, header, onPeek, monthly, onTab }: Props) {
  const {
    ctx,
    nav,
    s,
    figures: { money },
  } = base;
  const { period } = s;
  const read = useSalesData(vendaroBiPaths.summary(s), ChannelSummarySchema, { choice: base.store });
  // Null while the months are missing or dimmed, so that the head does not compare this period
  // with months of another choice.
  const yoy =
    monthly.data && !monthly.dimmed
      ? periodYoy(figureContext(ctx, monthly), asMonthlyRows(monthly.data.rows), period, money)
      : null;

  const standing = sectionRows(ctx, 'sum', read, 'hero', (summary, own) => {
    const [block, head] = [summaryBlock(summary), summaryHeadVM(own, { summary, money, period, yoy })];
    // A reason for emptiness wins even where the summary also carries figures.
    if (!block || !head || summary.empty_reason) return emptyRows(base, 'sum', summary.empty_reason);
    // For the team target undefined and null differ: undefined in the block falls back to the
    // summary, null stands as it is. The plain target falls back on both.
    const [tt, target] = [
      block.team_target === undefined ? summary.team_target : block.team_target,
      block.target ?? summary.target,
    ];
    // The own target counts only where no team target is given at all. A null `tt` blocks it too,
    // and then the line has no target of either kind.
    const aim = tt === undefined && achievementShown(period, target) ? target : null;
    // a team's target is in pieces, and of some months only where the others have none
    const teamPieces = tt && tt.months_with_target.length >= period.months.length ? tt.target_pieces : null;
    // A team target has to cover the whole period: with three months chosen and targets for two,
    // `teamPieces` is null; with all three, its pieces are used. It never fills the money target,
    // which comes from `aim` alone.
    const line = cumulativeVM(ctx, {
      cumulative: summary.cumulative,
      money,
      period,
      target: aim?.value ?? null,
      targetPieces: aim?.pieces ?? teamPieces,
    });
    const kpis = kpiRowsVM(own, { block, money, period });
    return items<BiRow>(
      cardRow('sum:head', () => <SummaryRingCard vm={head} />),
      kpis.length > 0 && cardRow('sum:kpis', () => <KpiRowsCard rows={kpis} />),
      line && cardRow('sum:line', () => <CumulativeCard vm={line} />),
    );
  });
  const lists = sectionRows(ctx, 'top', read, 'list', (summary, own) => {
    // A summary without a block gives an empty product list.
    const products = topProductsVM(own, summaryBlock(summary)?.top_products ?? [], { money, period, drill: true });
    // Without `allLabel` the heading has no button, and a pharmacy row without a target ignores
    // the press.
    const { rows, allLabel } = topPharmaciesVM(ctx, summary, { money });
    return [
      ...titled(
        titleRow('top:products', ctx.t('sales.top_products'), null, {
          label: ctx.t('sales.all'),
          onPress: () => onTab('products'),
        }),
        shareRows('top:products', products, onPeek),
      ),
      ...titled(
        titleRow(
          'top:ph',
          ctx.t('sales.top_pharmacies'),
          null,
          allLabel ? { label: allLabel, onPress: () => onTab('pharmacies') } : null,
        ),
        shareRows('top:ph', rows, ({ target }) => target && nav.open(target)),
      ),
    ];
  });
  const months = sectionRows(ctx, 'months', monthly, 'bars', ({ rows }, own) => monthsRows(own, base, rows));
  // The standing and the top lists hang on the same read. Until it has data only the first is
  // shown, so its waiting or failed state is not drawn twice.
  return (
    <BiList
      base={base}
      rows={[...standing, ...months, ...(read.data ? lists : [])]}
      reads={[read, monthly]}
      header={header}
    />
  );
}
