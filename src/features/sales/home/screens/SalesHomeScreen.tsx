/*
 * Builds the channel's sales home from one summary read. The session store holds the span, the
 * period and the filters; they go into the query, while the chips, the filter sheet and the clear
 * action write back to the same store, so that a choice leads to a new read. `vendaroVM` turns the
 * answer into items, and the depots follow them. If a chosen period cannot be read, the screen
 * puts items in place of the failure from which another can be picked.
 */
import { useCallback, useMemo, useState } from 'react';

import { ClearChip } from '@/ui/read/ClearChip';
import { FilterButton } from '@/ui/read/FilterButton';

import { salesPaths } from '../../apiPaths';
import { hasFailed } from '../../bi/biRows';
import { periodRange, shortcutRange } from '../../depots/dayRanges';
import { depotsEntryItems, depotsEntry } from '../../depots/depotsEntryItems';
import { chipSelected } from '../../itemBuilders';
import { FiguresToggle } from '../../kit/FiguresToggle';
import { PillRow } from '../../kit/PillRow';
import { useFieldPharmacies, withFieldPharmacies } from '../../kit/useFieldPharmacies';
import { useFigures } from '../../kit/useFigures';
import { SalesPage } from '../../SalesPage';
import { useVendaroSession } from '../../session/useVendaroSession';
import { clearFilters, periodPick, summaryQuery } from '../../session/vendaroSession';
import { SummarySchema } from '../../summary';
import { useSalesBase } from '../../useSalesBase';
import { useSalesData } from '../../useSalesRead';
import { summaryLayout } from '../../viewer';
import { useChosen } from '../data/useChosen';
import { activeChips, filterPick } from '../model/filterSheetVM';
import { quarterUnavailableItems, vendaroVM } from '../model/vendaroVM';
import { FilterSheet } from '../parts/FilterSheet';

/**
 * The depots entry comes in the same answer as the summary, so it needs no read of its own.
 */
const HomeSchema = SummarySchema.extend({ depots: depotsEntry });

/** The channel for those without its BI. What is chosen here also holds on the pages that it leads to. */
export function SalesHomeScreen() {
  const base = useSalesBase();
  const { ctx, served, viewer, current, now } = base;
  const { pharmacies } = useFieldPharmacies();
  const links = useMemo(() => withFieldPharmacies(base.links, pharmacies), [base.links, pharmacies]);
  const [session, store] = useVendaroSession();
  const { toggle } = useFigures(viewer);
  const [isFiltering, setFiltering] = useState(false);
  // Without a stored period the running month applies, and the screen follows it when it changes.
  const period = session.period ?? current;
  // The same flag goes to the query and to `useChosen`, so both agree on whether dimensions take
  // part.
  const withDimensions = viewer.money && served['sales.vendaro.filters'];
  const read = useSalesData(
    salesPaths.summary(summaryQuery(session, period, withDimensions, current, true)),
    HomeSchema,
    { choice: store },
  );
  const chosen = useChosen(base, session, period, withDimensions);
  const { options, brandName } = chosen;
  const { data: summary, refresh } = read;

  // Null until there is a summary; the title and the chips below then come from their fallbacks.
  const vm = useMemo(() => {
    if (!summary) return null;
    const home = vendaroVM(ctx, {
      summary,
      session,
      layout: summaryLayout(summary, viewer),
      links,
      served,
      current,
      brandName,
      options,
    });
    // With the quarter on, `period` is not looked at. Both depot links carry this range, so they
    // open on the same days as the figures here.
    const range = session.span === 'quarter' ? shortcutRange(now, 'this_quarter') : periodRange(now, period);
    const depots = depotsEntryItems(ctx, summary.depots, {
      depots: links.depots(range),
      depot: (key, name) => links.depot(key, { ...range, name }),
    });
    // The depots are appended only where the view model also gives a filter button.
    return { ...home, items: [...home.items, ...(home.filterButton ? depots : [])] };
  }, [ctx, summary, session, viewer, links, served, current, brandName, options, now, period]);

  const chip = useCallback((_: string, value: string) => store.set(periodPick(value)), [store]);
  // Every id but 'retry' clears the filters. The session is taken from the store at the press, so
  // the callback does not depend on a rendered one.
  const action = useCallback(
    (id: string) => (id === 'retry' ? refresh() : store.set(clearFilters(store.get()))),
    [refresh, store],
  );
  // what was chosen and could not be read has to be undone from here
  const isQuarter = session.span === 'quarter';
  // With 2026-11 running, a failed 2026-10 is lost, while a failed 2026-11 keeps the page's
  // ordinary failure. A failed quarter is lost even if `period` is the running month.
  const isLost = hasFailed(read) && (isQuarter || period !== current);
  // Without an answer the chips are made from the session, so a filter can still be taken off.
  const chips = vm?.activeChips ?? activeChips(ctx, session, chosen);
  // A lost read is passed as 'ready', so that the page gets the replacement items as its content.
  // `isOnline` still looks at the untouched `read`, whose status tells an error from the other
  // failures.
  return (
    <SalesPage
      base={base}
      title={vm?.chip ?? ctx.t(toggle ? 'sales.vendaro_short' : 'services.vendaro')}
      read={isLost ? { ...read, status: 'ready', receivedAt: null } : read}
      items={
        isLost
          ? quarterUnavailableItems(ctx, current, chipSelected(period, isQuarter) ?? period, {
              withQuarter: isQuarter,
              isOnline: read.status === 'error',
            })
          : vm?.items
      }
      notFound="card"
      chip={chip}
      action={action}
      trailing={vm?.toggle && <FiguresToggle ctx={ctx} toggle={toggle} />}
    >
      <PillRow>
        {vm?.filterButton && <FilterButton {...vm.filterButton} onPress={() => setFiltering(true)} />}
        {chips.map(({ field, label, a11y }) => (
          <ClearChip key={field} label={label} a11y={a11y} onPress={() => store.set(filterPick(field, ''))} />
        ))}
      </PillRow>
      {isFiltering && (
        <FilterSheet
          base={base}
          session={session}
          full={viewer.money}
          quarter={summary?.period_modes.includes('quarter') ?? false}
          onApply={store.set}
          onClosed={() => setFiltering(false)}
        />
      )}
    </SalesPage>
  );
}
