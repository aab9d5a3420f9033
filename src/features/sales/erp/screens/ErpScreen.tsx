import { useMemo } from 'react';
import { createStore, useStore } from 'zustand';

import type { Choice } from '@/core/feature/choice';
import { perOwner } from '@/core/feature/perOwner';
import type { ItemHandlers } from '@/ui/read/cells/readItem';
import { Chips } from '@/ui/read/Chips';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { ReadBody } from '@/ui/read/ReadBody';
import { UnitsValue } from '@/ui/read/UnitsValue';

import { ChoiceSheet } from '../../kit/ChoiceSheet';
import { FiguresToggle } from '../../kit/FiguresToggle';
import { PillRow } from '../../kit/PillRow';
import { useFigures } from '../../kit/useFigures';
import { type SalesBase, useSalesBase } from '../../useSalesBase';
import { useSalesRead } from '../../useSalesRead';
import {
  defaultErpFilters,
  erpDrops,
  type ErpFilters,
  erpPath,
  offeredTabs,
  picked,
  shownTab,
  tabChips,
} from '../model/erpFilters';
import { ERP_VIEWS } from '../model/erpVM';

/** What the employee has chosen. It outlasts the lock, which unmounts the screen. */
const choices = perOwner(() => createStore((): Partial<ErpFilters> => ({})));
/** The tab is no filter: who is refused a brand stays on it. */
const filterChoice: Choice = {
  isMade: () => Object.keys(choices().getState()).some((key) => key !== 'tab'),
  reset: () => choices().setState(({ tab }) => ({ tab }), true),
};

/** The ERP for those without its BI: tabs, the budget, or only the overview. */
export function ErpScreen() {
  const base = useSalesBase();
  const { ctx, nav, served, viewer, brands, now } = base;
  const { money, toggle } = useFigures(viewer);
  const { setState: choose } = choices();
  const chosen = { ...defaultErpFilters(now), ...useStore(choices()) };
  const offered = offeredTabs(served, viewer.money);
  const tab = shownTab(chosen.tab, offered);
  const filters = { ...chosen, tab };
  return (
    <Frame>
      <Header
        ctx={ctx}
        title={ctx.t('services.alpha')}
        onBack={nav.back}
        trailing={tab !== 'budget' && <FiguresToggle ctx={ctx} toggle={toggle} />}
      >
        {/* up here, so that a tab that failed can be left; a budget that stands alone is switched off by its chip */}
        <Chips
          chips={tabChips(ctx, tab, offered)}
          onSelect={(next) => choose({ tab: next === tab && offered.length === 1 ? null : next })}
        />
        <PillRow>
          {erpDrops(ctx, filters, brands).map(({ key, ...drop }) => (
            <ChoiceSheet key={key} {...drop} onPick={(value) => choose(picked(filters, key, value, now))} />
          ))}
        </PillRow>
        {tab === 'budget' && (
          <UnitsValue
            mode={filters.basis === 'gross' ? 'units' : 'value'}
            units={ctx.t('sales.gross')}
            value={ctx.t('sales.net_after_credits')}
            onChange={(side) => choose({ basis: side === 'units' ? 'gross' : 'net' })}
          />
        )}
      </Header>
      <Body key={tab} base={base} filters={filters} money={money} />
    </Frame>
  );
}

const nothing = () => undefined;
const NO_ACTIONS: ItemHandlers = { open: nothing, chip: nothing, action: nothing, toggle: nothing };

/** One for each tab, so that no tab's answer reaches another's parser. */
function Body({ base, filters, money }: { base: SalesBase; filters: ErpFilters; money: boolean }) {
  const { ctx, nav, served, brands } = base;
  const { tab, basis } = filters;
  const read = useSalesRead(erpPath(filters), { parse: ERP_VIEWS[tab ?? 'overview'], choice: filterChoice });
  const view = read.data;
  const items = useMemo(
    () => view?.(ctx, { served, brands, basis, money }) ?? null,
    [view, ctx, served, brands, basis, money],
  );
  return <ReadBody ctx={ctx} read={read} items={items} notFound="card" handlers={NO_ACTIONS} inert={nav.inert} />;
}
