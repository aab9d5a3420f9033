/*
 * Shows one representative, product, region or the late cancellations for the period and filters
 * chosen on the home. useDrill turns the shared session into a query and into the labels of the
 * chosen filters. Each screen reads its data with that query or a narrower one, builds a view
 * model once data is there, and hands both to DrillPage. DrillPage draws the common frame: the
 * title, the line naming the month and filters, and the figures toggle.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { monthYear } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { ReadItem } from '@/ui/read/cells/readItem';
import type { ReadFace } from '@/ui/read/ReadBody';

import { salesPaths } from '../../apiPaths';
import { SubLine } from '../../bi/SubLine';
import { FiguresToggle } from '../../kit/FiguresToggle';
import { useFigures } from '../../kit/useFigures';
import { SalesPage } from '../../SalesPage';
import { useVendaroSession } from '../../session/useVendaroSession';
import { vendaroQuery } from '../../session/vendaroSession';
import { useSalesBase } from '../../useSalesBase';
import { useSalesData } from '../../useSalesRead';
import { DelegateSchema, LateCancellationsSchema, ProductSchema, RegionSchema } from '../data/drillSchemas';
import { useChosen } from '../data/useChosen';
import { delegateVM, notInTeamItems } from '../model/delegateVM';
import { lateVM, productVM, regionVM } from '../model/drillVMs';
import { activeChips, type FilterField } from '../model/filterSheetVM';

// The pages below the plain home. Each follows the filters that were chosen there.

/** `follows`: the filters that this page's figures heed, and that its title has to name; all of them without. */
function useDrill(follows?: readonly FilterField[]) {
  const base = useSalesBase();
  const [session, choice] = useVendaroSession();
  const figures = useFigures(base.viewer);
  // A session without a period means the current month; the query and the line under the title
  // share this value.
  const period = session.period ?? base.current;
  // One flag governs the query and the names looked up for the chips, so the title does not name a
  // dimension that the request leaves out.
  const withDimensions = base.served['sales.vendaro.filters'];
  const chosen = useChosen(base, session, period, withDimensions);
  // The labels are narrowed by follows after the chips are built. A page that gives no list keeps
  // them all.
  return {
    base,
    session,
    ...figures,
    choice,
    period,
    query: vendaroQuery(session, period, withDimensions),
    chosen: activeChips(base.ctx, session, chosen).filter(({ field }) => follows?.includes(field) ?? true),
  };
}

interface PageProps {
  drill: ReturnType<typeof useDrill>;
  read: ReadFace;
  /**
   * Null until there is data. A toggle left undefined counts as shown; only an explicit false
   * hides it.
   */
  vm: { readonly title: string | null; readonly items: readonly ReadItem[]; readonly toggle?: boolean } | null;
  title?: string;
  notFound?: readonly ReadItem[];
}

/**
 * The title comes from the view model, then from the screen, then from the service's name, so the
 * header is never empty while data loads. The toggle waits for the view model, as there are no
 * figures to switch before it.
 */
function DrillPage({ drill: { base, chosen, toggle, period }, read, vm, title, notFound }: PageProps) {
  const { ctx } = base;
  return (
    <SalesPage
      base={base}
      title={vm?.title ?? title ?? ctx.t('services.vendaro')}
      read={read}
      items={vm?.items}
      notFound={notFound ?? 'card'}
    >
      <View style={styles.line}>
        <View style={styles.sub}>
          <SubLine text={joined(monthYear(ctx, period), ...chosen.map(({ label }) => label))} />
        </View>
        {vm && vm.toggle !== false && <FiguresToggle ctx={ctx} toggle={toggle} />}
      </View>
    </SalesPage>
  );
}

/**
 * These lists hold field names as the chips use them, so the brand is 'brand' here and not
 * brand_id.
 */
const OF_A_REP = ['brand', 'status'] as const;
const OF_LATE = ['brand'] as const;

export function RepScreen({ employeeId }: { employeeId: string }) {
  const drill = useDrill(OF_A_REP);
  const { ctx, viewer, served } = drill.base;
  // An empty id gives a null path instead of an address without its last part. The product and
  // region screens guard their codes in the same way.
  const read = useSalesData(employeeId ? salesPaths.delegate(employeeId, drill.query) : null, DelegateSchema, {
    choice: drill.choice,
  });
  const [{ data }, { mode }] = [read, drill.session];
  // Money and mode go in separately here: the viewer's right to see dinars decides first, and the
  // chosen mode matters only within it.
  const vm = useMemo(
    () => data && delegateVM(ctx, data, { money: viewer.money, mode, v2: served['targets.v2'] }),
    [ctx, data, viewer, mode, served],
  );
  // Its own not-found items replace the general card, because here the answer can mean that the
  // person is not in the viewer's team.
  return <DrillPage drill={drill} read={read} vm={vm} notFound={notInTeamItems(ctx)} />;
}

export function ProductScreen({ code }: { code: string }) {
  const drill = useDrill();
  const read = useSalesData(code ? salesPaths.product(code, drill.query) : null, ProductSchema, {
    choice: drill.choice,
  });
  // Unlike the representative's page, this one takes money from useFigures through the drill, so
  // the view model is rebuilt when that flag changes.
  const [{ data }, { ctx, links }, { money }] = [read, drill.base, drill];
  const vm = useMemo(() => data && productVM(ctx, data, { money, links }), [ctx, data, money, links]);
  return <DrillPage drill={drill} read={read} vm={vm} />;
}

/**
 * Gives no list of followed filters, so every active chip is named under the title.
 */
export function RegionScreen({ regionKey }: { regionKey: string }) {
  const drill = useDrill();
  const read = useSalesData(regionKey ? salesPaths.region(regionKey, drill.query) : null, RegionSchema, {
    choice: drill.choice,
  });
  const [{ data }, { ctx, links }, { money }] = [read, drill.base, drill];
  const vm = useMemo(() => data && regionVM(ctx, data, { money, links }), [ctx, data, money, links]);
  return <DrillPage drill={drill} read={read} vm={vm} />;
}

export function LateScreen() {
  const drill = useDrill(OF_LATE);
  // Sends the period and the brand alone instead of the common query, which is why OF_LATE names
  // just the brand. A filter added to one has to be added to the other.
  const read = useSalesData(
    salesPaths.late({ period: drill.period, brand_id: drill.session.brand_id }),
    LateCancellationsSchema,
    {
      choice: drill.choice,
    },
  );
  const [{ data }, { ctx, links }] = [read, drill.base];
  // The toggle is switched off inside the memo, so DrillPage hides it on this page and the view
  // model stays the same object between renders.
  const vm = useMemo(() => data && { ...lateVM(ctx, data, { links }), toggle: false }, [ctx, data, links]);
  return <DrillPage drill={drill} read={read} vm={vm} title={ctx.t('sales.late_cancellations')} />;
}

/**
 * The text takes all the width that is left, which keeps the toggle at the end of the row.
 */
const styles = StyleSheet.create({ line: { flexDirection: 'row', alignItems: 'center', gap: 8 }, sub: { flex: 1 } });
