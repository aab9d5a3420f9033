/*
 * Shows the ERP's BI as a screen with tabs, a period picker, filters and a list. The base hook
 * holds the chosen period and filters that the tabs share, while the chosen tab is local state.
 * The first tab combines the overview with the monthly read, and the others go through one generic
 * list that looks up its section by tab. Both build rows first and hand them to the same list
 * component, together with the reads behind them.
 */
import { type ReactNode, useMemo, useState } from 'react';

import { oneOf } from '@/core/feature/parse';
import type { ReadState } from '@/core/feature/usePathRead';
import { Chips } from '@/ui/read/Chips';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';

import { isHiddenForRole } from '../../actionList';
import { BiList } from '../../bi/BiList';
import { actionListRows, emptyRows, noteRow, sectionRows } from '../../bi/biRows';
import { FilterRow } from '../../bi/FilterRow';
import type { PeekView } from '../../bi/peekOf';
import { PeekSheet } from '../../bi/PeekSheet';
import { PeriodPicker } from '../../bi/PeriodPicker';
import { type PeriodDraft, pickerTarget } from '../../bi/picker';
import { type BiBase, useBiBase } from '../../bi/useBiBase';
import { biPaths, type ErpTab } from '../../biPaths';
import { NO_FILTERS } from '../../biStore';
import { FiguresToggle } from '../../kit/FiguresToggle';
import { baghdadMonth, yearPeriod } from '../../period';
import { periodName } from '../../periodLabels';
import { useSalesData } from '../../useSalesRead';
import { ErpSchema, type TabBody } from '../data/erpSchemas';
import { useErpTab } from '../data/useErpTab';
import { scopeStrip } from '../model/scopeStrip';
import { type ListTab, overviewRows, SECTIONS } from '../parts/sections';

/** The label of each tab, and the title of its list. */
const TEXTS = {
  monthly: ['sales.bi_overview'],
  sku: ['sales.products', 'sales.products'],
  province: ['sales.provinces', 'sales.provinces'],
  returns: ['sales.returns', 'sales.by_product'],
  salesmen: ['sales.bi_salesmen', 'sales.bi_salesmen'],
  customers: ['sales.bi_customers', 'sales.bi_top_customers'],
  stock: ['sales.stock', 'sales.products_and_batches'],
} as const satisfies Record<ErpTab, unknown>;
/**
 * The chips follow the order in which the texts are written, so moving an entry there moves its
 * tab.
 */
const TABS = Object.keys(TEXTS) as ErpTab[];
/**
 * The filters that are taken away on the stock tab. The period picker in the header is hidden
 * there too.
 */
const NOT_IN_STOCK = ['period', 'province'] as const;

/** `initialTab` comes from a link: only a known one gets into a path. */
export function AlphaBiScreen({ initialTab }: { initialTab: string | null }) {
  const base = useBiBase('alpha');
  const { ctx, nav, s, figures } = base;
  // The link's tab counts only on the first render. An unknown one or null falls back to the
  // overview, and a later change of the prop needs a remount, which AlphaGate forces through its
  // key.
  const [tab, setTab] = useState(() => oneOf(initialTab, TABS) ?? 'monthly');
  // the picker's target line comes from it on every tab
  const monthly = useErpTab('monthly', s);
  // While the monthly read is missing or dimmed there is no line, so the picker does not show a
  // target that belongs to an earlier choice.
  const targetLine = (draft: PeriodDraft) =>
    monthly.data && !monthly.dimmed
      ? pickerTarget(ctx, { rows: monthly.data.rows, year: s.period.year }, draft, figures.money)
      : null;
  // The options are read for the whole current year and with the brands as the only filter. If
  // they followed the chosen filters, picking one province would leave only that one to choose
  // from.
  const optionsPath = (dim: ErpTab, brandIds: readonly string[]) =>
    biPaths.tab(dim, { period: yearPeriod(baghdadMonth(ctx.now).year), filters: { ...NO_FILTERS, brandIds } });
  // Built once here and given to whichever list is shown, so the filters sit at the top of its
  // content.
  const filters = (
    <FilterRow base={base} optionsPath={optionsPath} without={tab === 'stock' ? NOT_IN_STOCK : undefined} />
  );
  return (
    <Frame>
      <Header
        ctx={ctx}
        title={ctx.t('services.alpha')}
        onBack={nav.back}
        trailing={<FiguresToggle ctx={ctx} toggle={figures.toggle} />}
      >
        <Chips
          chips={TABS.map((key) => ({ key, label: ctx.t(TEXTS[key][0]), selected: key === tab }))}
          onSelect={setTab}
        />
        {tab !== 'stock' && <PeriodPicker base={base} targetLine={targetLine} />}
      </Header>
      {tab === 'monthly' ? (
        <Overview base={base} monthly={monthly} header={filters} />
      ) : (
        <TabList key={tab} base={base} tab={tab} header={filters} />
      )}
    </Frame>
  );
}

/**
 * The monthly read comes in from the screen, which needs it for the picker as well. The ERP's own
 * read starts only here, so it is not made while another tab is open.
 */
function Overview({
  base,
  monthly,
  header,
}: {
  base: BiBase;
  monthly: ReadState<TabBody<'monthly'>>;
  header: ReactNode;
}) {
  const erp = useSalesData(biPaths.erp(base.s), ErpSchema, { choice: base.store });
  // The scope strip depends on the ERP's answer and goes above the hero.
  const rows = [...actionListRows(scopeStrip(base.ctx, base, erp.data)), ...overviewRows(base, erp, monthly)];
  return <BiList base={base} rows={rows} reads={[erp, monthly]} header={header} />;
}

/**
 * The screen gives this a key by tab, so a change of tab mounts it anew. That closes an open peek
 * and keeps one tab's state from reaching the next.
 */
function TabList<Tab extends ListTab>({ base, tab, header }: { base: BiBase; tab: Tab; header: ReactNode }) {
  const read = useErpTab(tab, base.s);
  const [peek, onPeek] = useState<PeekView | null>(null);
  // The fields are taken out one by one so that the memo below can depend on them. Depending on
  // the read itself would rebuild the rows whenever the hook returns a new object with the same
  // content.
  const { status, data, dimmed, refresh, receivedAt } = read;
  const rows = useMemo(() => {
    const { ctx, s } = base;
    return sectionRows(ctx, tab, { status, data, dimmed, refresh, receivedAt }, 'list', (body, own) => {
      // A body hidden from the role ends here with a note. Otherwise the empty list of its section
      // would read as if there were no data.
      if (isHiddenForRole(body)) return [noteRow('hidden', ctx.t('sales.bi_not_for_role'), 'lock')];
      const place = { base, ctx: own, title: ctx.t(TEXTS[tab][1]), sub: periodName(ctx, s.period), onPeek };
      // A reason for being empty goes before the section, which is then not called. A section that
      // returns no rows ends in the same empty text, only without a given reason.
      const listed = body.empty_reason ? [] : SECTIONS[tab](body, place);
      return [
        ...actionListRows(scopeStrip(ctx, base, body)),
        ...(listed.length > 0 ? listed : emptyRows(base, tab, body.empty_reason)),
      ];
    });
  }, [base, tab, status, data, dimmed, refresh, receivedAt]);
  // The sheet stays mounted beside the list and gets null when nothing is peeked at.
  return (
    <>
      <BiList base={base} rows={rows} reads={[read]} header={header} />
      <PeekSheet base={base} vm={peek} onClose={() => onPeek(null)} />
    </>
  );
}
