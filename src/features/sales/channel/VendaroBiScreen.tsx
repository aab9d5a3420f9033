/*
 * Shows the channel's BI as one frame with tabs, a period picker, filters and a sheet for a tapped
 * row. The period and filters live in the store behind `useBiBase`, so they outlast a change of
 * tab, while the tab and the open sheet are local state. One monthly read serves both the picker's
 * target line and the summary tab. A tapped row travels up through `onPeek` and comes back down as
 * the sheet's view.
 */
import { useState } from 'react';

import { oneOf } from '@/core/feature/parse';
import { Chips } from '@/ui/read/Chips';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';

import { FilterRow } from '../bi/FilterRow';
import type { PeekView } from '../bi/peekOf';
import { PeekSheet } from '../bi/PeekSheet';
import { PeriodPicker } from '../bi/PeriodPicker';
import type { PeriodDraft } from '../bi/picker';
import type { ShareRow } from '../bi/shareRow';
import { useBiBase } from '../bi/useBiBase';
import { vendaroBiPaths, vendaroOptionsPath } from '../biPaths';
import { VENDARO_TAB_SCHEMAS } from '../channelTabs';
import { FiguresToggle } from '../kit/FiguresToggle';
import { baghdadMonth } from '../period';
import { useSalesData } from '../useSalesRead';
import { vendaroPickerTarget } from './model/asMonthlyRows';
import { PharmaciesTab } from './screens/PharmaciesTab';
import { ProductsTab, RegionsTab } from './screens/RankedTabs';
import { RepsTab } from './screens/RepsTab';
import { SummaryTab } from './screens/SummaryTab';

/**
 * These words are the tabs' keys, the end of their translation keys (`sales.reps`) and the list
 * that a link's tab is checked against.
 */
const VENDARO_TABS = ['summary', 'reps', 'products', 'regions', 'pharmacies'] as const;
/** Who has gone quiet is told as of today. */
const NOT_IN_PHARMACIES = ['period'] as const;

interface Props {
  /** Both come from a link: only a known word gets into a path. */
  initialTab: string | null;
  /**
   * Handed to the pharmacies tab alone.
   */
  initialStatus: string | null;
}

/** The channel's BI. Only the tab on show reads. */
export function VendaroBiScreen({ initialTab, initialStatus }: Props) {
  const base = useBiBase('vendaro');
  const { ctx, nav, s, store: choice, figures } = base;
  // Read on the first render only, so a later change of `initialTab` does not move the user. A
  // missing or unknown word leads to 'summary'.
  const [tab, setTab] = useState(() => oneOf(initialTab, VENDARO_TABS) ?? 'summary');
  const [peek, setPeek] = useState<PeekView | null>(null);
  // the picker's target line comes from it on every tab
  const monthly = useSalesData(vendaroBiPaths.tab('monthly', s), VENDARO_TAB_SCHEMAS.monthly, { choice });
  // No line while the monthly rows are missing or dimmed. The rows were read for the year of the
  // period in force, which can differ from the draft's, so that year goes along with them.
  const targetLine = (draft: PeriodDraft) =>
    monthly.data && !monthly.dimmed
      ? vendaroPickerTarget(ctx, { rows: monthly.data.rows, year: s.period.year }, draft, figures.money)
      : null;
  // The filter options are asked for the current month in Baghdad and not for the chosen period.
  const { year, month } = baghdadMonth(ctx.now);
  // Each filter takes its choices from the tab that ranks them: products for 'sku', regions for
  // 'province'.
  const optionsPath = (dim: 'province' | 'sku', brandIds: readonly string[]) =>
    vendaroOptionsPath(dim === 'sku' ? 'products' : 'regions', year, month, brandIds);
  // On the pharmacies tab the period goes from the filter row here and the picker goes from the
  // header below; the two conditions belong together.
  const header = (
    <FilterRow base={base} optionsPath={optionsPath} without={tab === 'pharmacies' ? NOT_IN_PHARMACIES : undefined} />
  );
  // Shared by all five tabs. A row whose `peek` is null leaves the sheet without a view.
  const props = { base, header, onPeek: (row: ShareRow) => setPeek(row.peek) };
  return (
    <Frame>
      <Header
        ctx={ctx}
        title={ctx.t(figures.toggle ? 'sales.vendaro_short' : 'services.vendaro')}
        onBack={nav.back}
        trailing={<FiguresToggle ctx={ctx} toggle={figures.toggle} />}
      >
        <Chips
          chips={VENDARO_TABS.map((key) => ({ key, label: ctx.t(`sales.${key}`), selected: key === tab }))}
          onSelect={setTab}
        />
        {tab !== 'pharmacies' && <PeriodPicker base={base} targetLine={targetLine} />}
      </Header>
      {tab === 'summary' && <SummaryTab {...props} monthly={monthly} onTab={setTab} />}
      {tab === 'reps' && <RepsTab {...props} />}
      {tab === 'products' && <ProductsTab {...props} />}
      {tab === 'regions' && <RegionsTab {...props} />}
      {tab === 'pharmacies' && <PharmaciesTab {...props} initialStatus={initialStatus} />}
      <PeekSheet base={base} vm={peek} onClose={() => setPeek(null)} />
    </Frame>
  );
}
