/*
 * Shows the representatives with search, sort and an Excel button. One read gives the rows; those
 * that `isTeamPctOnly` picks out are set aside, and the rest become view rows that are searched
 * and sorted together. With no search they are offered to the tree of teams, and where no tree
 * comes back they form a flat list whose rows open the representative's page. In the tree a
 * representative unfolds in place, and the products shown there come from a read of their own.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { joined } from '@/core/format/joined';
import { SearchField } from '@/ui/form/SearchField';
import { items } from '@/ui/read/cells/items';
import type { RepRow } from '@/ui/read/sales/RepRowCell';
import { RepSkusCell } from '@/ui/read/sales/RepSkusCell';

import { BiList } from '../../bi/BiList';
import { type BiRow, cardRow, emptyRows, noteRow, sectionRows, titleRow } from '../../bi/biRows';
import type { BiBase } from '../../bi/useBiBase';
import { vendaroBiPaths } from '../../biPaths';
import { VENDARO_TAB_SCHEMAS, type VendaroRepRow } from '../../channelTabs';
import { isTeamPctOnly, repRowsVM } from '../../repRows';
import { useSalesSource } from '../../useSalesContext';
import { useSalesData, useSalesRead } from '../../useSalesRead';
import { parseRepBody } from '../data/channelSchemas';
import { loadReps } from '../data/loadReps';
import { paceOf } from '../model/paceOf';
import { repProductRowsVM } from '../model/repDetailRows';
import { repsHeadVM, repsTreeVM, type TreeOptions } from '../model/repsTreeVM';
import { REP_SORTS, repListOrder, repListStats, type RepSort } from '../model/repSummaryVMs';
import { chipRows, repRows, repTreeRows, sortChips, sortInForce } from '../parts/channelRows';
import type { TabProps } from './tabProps';
import { useRepExport } from './useRepExport';

/** The tree of teams for those who lead leaders; for the others, and while somebody is searched for, one list. */
export function RepsTab({ base, header }: TabProps) {
  const {
    ctx,
    nav,
    s,
    level,
    viewer,
    figures: { money },
  } = base;
  const source = useSalesSource();
  const read = useSalesData(vendaroBiPaths.tab('reps', s), VENDARO_TAB_SCHEMAS.reps, { choice: base.store });
  // Holds only the groups somebody has pressed, by key. How a group not yet in the map stands is
  // settled by the tree model.
  const [open, setOpen] = useState<TreeOptions['open']>(new Map());
  const [supervisor, setSupervisor] = useState('');
  // One key at most, so unfolding a representative folds the one before.
  const [openRep, setOpenRep] = useState<string | null>(null);
  const [query, setQuery] = useState('');
  const [chosenSort, setSort] = useState<RepSort>('target');
  const sellers = read.data?.rows.filter((row) => !isTeamPctOnly(row)) ?? [];
  // The export takes all sellers, whatever is typed in the search field. With no sellers, or while
  // the read is dimmed, there is nothing to gather and null is passed.
  const excel = useRepExport(
    base,
    sellers.length > 0 && !read.dimmed
      ? () =>
          loadReps(
            source,
            sellers.map((row) => row.employee_id),
            s,
          )
      : null,
  );

  const rows = sectionRows(ctx, 'reps', read, 'list', (body, own) => {
    // Tested on the sellers and not on the body's rows, so an answer holding nothing but set-aside
    // rows counts as empty too.
    if (sellers.length === 0) return emptyRows(base, 'reps', body.empty_reason);
    // The sort in force is worked out at each build and not written back, so the chosen one
    // outlives a change of `money`.
    const [{ period }, sort] = [s, sortInForce(chosenSort, money)];
    const all = repRowsVM(ctx, sellers, {
      money,
      period,
      target: body.target,
      expected: paceOf(own, period, body.range),
      teamTarget: body.team_target,
    });
    const views = repListOrder(all, sellers, { query, sort, money });
    // A query of blanks counts as none: '  ' trims to '' and keeps the tree, while 'sa' gives null
    // and so the flat list. A viewer with `money` gets the tree of a country manager, whatever the
    // level.
    const tree = query.trim()
      ? null
      : repsTreeVM(ctx, body, views, {
          level: viewer.money ? 'country_manager' : level,
          money,
          open,
          period,
          supervisor,
        });
    // The head is given the full list and not the searched one, so typing does not change it.
    const { title, sub } = repsHeadVM(ctx, body, period, all);
    const branches =
      tree &&
      repTreeRows(tree.groups, {
        openRep,
        // React compares state by identity, hence a new Map. The later entry wins: a group shown
        // open and pressed for the first time is stored as false, and pressed again as true.
        onToggle: (group) => setOpen(new Map([...open, [group.key, !group.open]])),
        onRep: (key) => setOpenRep(key === openRep ? null : key),
        skus: (rep, indent, last) => (
          <RepSkus
            base={base}
            rep={rep}
            row={sellers.find((row) => row.employee_id === rep.key)}
            indent={indent}
            last={last}
          />
        ),
      });
    // The flat list, or its note when the search finds nobody, appears only where `branches` is
    // null. A tree without groups does not fall back to it.
    return items<BiRow>(
      titleRow('reps:head', title, sub),
      cardRow('reps:search', () => (
        <View style={styles.tools}>
          <View style={styles.search}>
            <SearchField placeholder={ctx.t('sales.mrd_search_rep')} value={query} onChange={setQuery} />
          </View>
          {excel.button}
        </View>
      )),
      excel.banner && { key: 'reps:failed', node: () => excel.banner },
      chipRows('reps:sort', sortChips(ctx, REP_SORTS, money), sort, setSort),
      tree && chipRows('reps:sup', tree.chips, tree.chips.find(({ selected }) => selected)?.key ?? '', setSupervisor),
      branches ?? (views.length > 0 ? repRows(views, nav.open) : noteRow('reps:none', ctx.t('sales.mrd_empty_rows'))),
    );
  });
  return <BiList base={base} rows={rows} reads={[read]} header={header} />;
}

interface SkusProps {
  base: BiBase;
  rep: RepRow;
  /**
   * Undefined when no seller's id equals the representative's key; the label of the open button
   * then gets no figures.
   */
  row: VendaroRepRow | undefined;
  indent: number;
  last: boolean;
}

/** The products of the representative who is unfolded. */
function RepSkus({ base: { ctx, nav, s }, rep, row, ...place }: SkusProps) {
  const read = useSalesRead(vendaroBiPaths.delegate(rep.key, s), { parse: parseRepBody, optional: true, dim: false });
  // Pieces are asked for here whatever figures the list shows, both in the values and in the
  // order. A row without a bar gets null.
  const lines =
    read.data &&
    repProductRowsVM(ctx, read.data, { money: false, sort: 'pieces' }).map(
      ({ key, title, value, stats, bar = null }) => ({ key, title, value, stats, bar }),
    );
  // No note while loading or once there is a line to show. After that an empty list says there are
  // no rows, and missing data says the section failed.
  const note =
    read.status === 'loading' || lines?.length
      ? null
      : ctx.t(lines ? 'sales.mrd_empty_rows' : 'sales.bi_section_failed');
  const stats = row && repListStats(ctx, row);
  const openLabel = joined(ctx.t('sales.mrd_open_rep'), stats?.text);
  return (
    <RepSkusCell
      lines={lines}
      note={note}
      unit={ctx.t('sales.pcs')}
      openLabel={openLabel}
      onOpen={() => nav.open(rep.target)}
      {...place}
    />
  );
}

const styles = StyleSheet.create({
  tools: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  search: { flex: 1 },
});
