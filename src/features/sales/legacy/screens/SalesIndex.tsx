/*
 * Shows the sales summary with its top lists, and a page for one region or one delegate. The month
 * comes from the reporting period, brand and status from the session store; useScope folds them
 * into one scope, which each screen hands to its read. LegacyPage takes that read and a function
 * that turns its answer into rows. The index also writes the month, brand and status back through
 * its selectors, so a change there gives all three screens a new scope.
 */
import { useLocalSearchParams } from 'expo-router';

import { ask } from '@/core/feature/ask';
import { useSend } from '@/core/feature/useSend';
import { isolateNumber } from '@/core/format/bidi';
import { pick } from '@/core/format/names';
import { textOf } from '@/core/sync/record';
import { LinkButton } from '@/ui/button/LinkButton';
import { SegmentTrack } from '@/ui/form/Segmented';
import { formatIqd } from '@/ui/looks/glass/figures';
import { Chips } from '@/ui/read/Chips';

import { cardRow } from '../../bi/biRows';
import { delegatePath, productPath, regionPath } from '../../links';
import { useVendaroSession } from '../../session/useVendaroSession';
import { useSalesBase } from '../../useSalesBase';
import { type ChannelScope, useDelegateDetail, useLegacySummary } from '../data/legacyReads';
import type { LegacySalesSummary } from '../data/legacySchemas';
import { useReportingPeriod } from '../data/reportingPeriod';
import { exportVendaroExcel } from '../model/vendaroWorkbook';
import { delegateRows, groupRows } from '../parts/channelLists';
import { LegacyPage, Stats } from '../parts/legacyLook';
import { ReportingPeriodSelector } from '../parts/ReportingPeriodSelector';

/** The pages below the index follow its month, brand and switch. */
function useScope(): ChannelScope {
  const { brands } = useSalesBase();
  const [{ brand_id, status }] = useVendaroSession();
  // The scope carries the brand's English name, whatever language the chips are shown in. A
  // brand_id that is not in the list gives null, which the index shows as all brands.
  const brand = brands.find(({ id }) => id === brand_id)?.name.en ?? null;
  // Cancelled sales are left out only while status is exactly 'sale'; any other value, or none,
  // counts them in.
  return { period: useReportingPeriod().period, brand, excludeCancelled: status === 'sale' };
}

/**
 * The name in the route is both the page title and the argument of the read. Without one it is an
 * empty string.
 */
const useName = () => textOf(useLocalSearchParams()['name']) ?? '';
const totalRow = (revenue: number) =>
  cardRow('total', () => <Stats big stats={[{ label: 'Revenue', value: isolateNumber(formatIqd(revenue)) }]} />);

export function SalesIndex() {
  const { ctx, nav, brands } = useSalesBase();
  const [session, store] = useVendaroSession();
  const scope = useScope();
  const { setPeriod } = useReportingPeriod();
  const read = useLegacySummary(scope);
  const { busy, run } = useSend();
  async function handleExport(summary: LegacySalesSummary): Promise<void> {
    // A rejected export is turned into its message inside the callback, so failure holds text
    // after an error and null after success. Something thrown that is not an Error is shown as its
    // string form.
    const failure = await run(() =>
      exportVendaroExcel(summary, scope).then(
        () => null,
        (error: unknown) => (error instanceof Error ? error.message : String(error)),
      ),
    );
    if (failure)
      await ask({
        title: ctx.t('vendaro.exportFailed'),
        body: failure,
        buttons: [{ key: 'close', label: ctx.t('common.back'), style: 'cancel' }],
      });
  }
  // The workbook is made from the summary already on the page, so the export button stays disabled
  // until there is data and while an export runs.
  const { data } = read;
  // Chips compare ids but show the name in the viewer's language. The chip for all brands has an
  // empty key, which is stored as null.
  const named = brands.map(({ id, name }) => ({
    key: id,
    label: pick(name, ctx.lang),
    selected: id === session.brand_id,
  }));
  return (
    <LegacyPage
      title={ctx.t('services.vendaro')}
      read={read}
      trailing={
        <LinkButton
          label={ctx.t('sales.mrd_excel')}
          disabled={busy || !data}
          onPress={() => void (data && handleExport(data))}
        />
      }
      rows={(summary) => [
        totalRow(summary.totalRevenue),
        ...groupRows('Top delegates', summary.topDelegates, (name) => nav.open(delegatePath(name))),
        ...groupRows('Top products', summary.topProducts, (name) => nav.open(productPath(name))),
        ...groupRows('Top regions', summary.topRegions, (name) => nav.open(regionPath(name))),
      ]}
    >
      <ReportingPeriodSelector ctx={ctx} value={scope.period} onChange={setPeriod} />
      <Chips
        chips={[{ key: '', label: ctx.t('sales.all_brands'), selected: !scope.brand }, ...named]}
        onSelect={(id) => store.set({ brand_id: id || null })}
      />
      <SegmentTrack
        segments={(['sale', 'all'] as const).map((value) => ({
          value,
          label: ctx.t(`sales.status_${value}`),
          selected: (value === 'sale') === scope.excludeCancelled,
        }))}
        onSelect={(status) => store.set({ status })}
      />
    </LegacyPage>
  );
}

export function RegionDetailScreen() {
  const name = useName();
  // The region's name as second argument is what sets this read apart from the index's. The lists
  // get no press handler here, unlike those of the index.
  const read = useLegacySummary(useScope(), name);
  return (
    <LegacyPage
      title={name}
      read={read}
      rows={({ totalRevenue, topDelegates, topProducts }) => [
        totalRow(totalRevenue),
        ...groupRows('Delegates', topDelegates),
        ...groupRows('Products', topProducts),
      ]}
    />
  );
}

export function DelegateDetailScreen() {
  const name = useName();
  const read = useDelegateDetail(useScope(), name);
  return (
    <LegacyPage
      title={name}
      read={read}
      rows={(detail) => [totalRow(detail.summary.revenue), ...delegateRows(detail)]}
    />
  );
}
