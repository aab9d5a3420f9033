import { counted, pcs, pct, whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import { ratio } from '@/ui/chart/heroVM';
import type { RepGroup } from '@/ui/read/sales/RepGroupCell';
import type { RepRow } from '@/ui/read/sales/RepRowCell';

import type { RepsTabBody, VendaroRepRow } from '../../channelTabs';
import { figureOf } from '../../figureOf';
import { achievementShown, type BiPeriod } from '../../period';
import { periodName } from '../../periodLabels';
import { countedPieces, initialOf, isNoTargetZero, isTeamPctOnly } from '../../repRows';

const isMeasured = (body: RepsTabBody, period: BiPeriod) =>
  body.team_target === undefined ? achievementShown(period, body.target) : body.team_target !== null;

export function repsHeadVM(ctx: ViewContext, body: RepsTabBody, period: BiPeriod, views: readonly RepRow[]) {
  const [reps, onPace] = [
    body.totals.reps ?? views.length,
    body.totals.on_pace ?? views.filter((view) => view.onPace).length,
  ];
  return {
    title: ctx.t('sales.bi_reps_title', { period: periodName(ctx, period) }),
    sub:
      reps > 0 && isMeasured(body, period)
        ? ctx.t('sales.n1_of_n2_on_pace', { n1: whole(ctx, onPace), n2: whole(ctx, reps) })
        : null,
  };
}

/** Without those who have nothing to show; a supervisor's own row stands under themselves. */
export function treeRows(rows: readonly VendaroRepRow[]): VendaroRepRow[] {
  const supervisors = new Set(
    rows.filter((row) => row.supervisor_id !== row.employee_id).map((row) => row.supervisor_id),
  );
  const kept = rows.every(isNoTargetZero) ? rows : rows.filter((row) => !isNoTargetZero(row));
  return kept.map((row) =>
    supervisors.has(row.employee_id) && !row.supervisor_id
      ? Object.assign({}, row, { supervisor_id: row.employee_id })
      : row,
  );
}

export function groupPiecesPct(rows: readonly VendaroRepRow[]): number | null {
  if (rows.some(({ target_pieces }) => (target_pieces ?? 0) <= 0)) return null;
  const isTold = rows.every(({ pieces_pct }) => pieces_pct !== null);
  const reached = sumOf(rows, (row) =>
    isTold ? ((row.pieces_pct ?? 0) * (row.target_pieces ?? 0)) / 100 : countedPieces(row),
  );
  return ratio(
    reached,
    sumOf(rows, (row) => row.target_pieces),
  );
}

export interface TreeOptions {
  readonly level: string | null;
  readonly money: boolean;
  /** By a group's key, as the user left it. */
  readonly open: ReadonlyMap<string, boolean>;
  readonly period: BiPeriod;
  readonly supervisor: string | null;
}

/** The key of the group of those whose leader has no name, and the chip of all supervisors. */
const NOBODY = '';

export function repsTreeVM(
  ctx: ViewContext,
  body: RepsTabBody,
  views: readonly RepRow[],
  { level, open, period, ...options }: TreeOptions,
) {
  if (level !== 'supervisor' && level !== 'country_manager') return null;
  const rows = treeRows(body.rows);
  const money = level === 'country_manager' && options.money && rows.some(({ net }) => net !== null);
  const nameOf = (id: string | null) => run(body.people.get(id ?? ''), ctx.lang);
  function groupBy(own: readonly VendaroRepRow[], field: 'team_leader_id' | 'supervisor_id') {
    const idOf = (row: VendaroRepRow) => (nameOf(row[field]) && row[field]) || NOBODY;
    const ids = [...new Set(own.map(idOf))].toSorted((a, b) => Number(a === NOBODY) - Number(b === NOBODY));
    return ids.map((id) => ({ id, own: own.filter((row) => idOf(row) === id) }));
  }
  const piecesOf = (own: readonly VendaroRepRow[]) =>
    pcs(ctx, sumOf(own, money ? ({ pieces }) => pieces : countedPieces));
  function head(id: string, key: string, own: readonly VendaroRepRow[], isOpen: boolean) {
    const { value, unit } = figureOf(
      ctx,
      money,
      { amount: sumOf(own, ({ net }) => net?.amount), currency: 'IQD' },
      sumOf(own, countedPieces),
    );
    return { key, initial: initialOf(nameOf(id)), value, unit, open: open.get(key) ?? isOpen };
  }
  function team({ id, own }: ReturnType<typeof groupBy>[number], prefix: string, isOpen: boolean): RepGroup {
    const leader = own.find((row) => row.employee_id === id && isTeamPctOnly(row));
    const members = own.length > 1 ? own.filter((row) => row !== leader) : own;
    const share = isMeasured(body, period) ? pct(ctx, leader?.pieces_pct ?? groupPiecesPct(members)) : null;
    return {
      ...head(id, prefix + id, members, isOpen),
      title: id ? ctx.t('team_targets.team_of', { name: nameOf(id) }) : ctx.t('team_targets.no_team_leader'),
      meta: money
        ? piecesOf(members)
        : joined(
            counted(ctx, 'team_targets.reps_count', members.length),
            share && ctx.t('sales.pct_of_target', { pct: share }),
          ),
      teams: [],
      reps: views.filter(({ key }) => members.some(({ employee_id }) => employee_id === key)),
    };
  }
  const top = groupBy(rows, level === 'supervisor' ? 'team_leader_id' : 'supervisor_id');
  const known = top.filter(({ id }) => id !== NOBODY);
  if (known.length === 0) return null;
  if (level === 'supervisor')
    return { chips: [], title: null, groups: top.map((group, at) => team(group, 'tl:', at === 0)) };
  const picked = known.find(({ id }) => id === options.supervisor);
  const chips = [
    { key: NOBODY, label: ctx.t('field.all_teams'), selected: !picked },
    ...known.map(({ id }) => ({
      key: id,
      label: ctx.t('common.teams_of', { name: nameOf(id) }),
      selected: id === picked?.id,
    })),
  ];
  const groups = (picked ? [picked] : top).map(({ id, own }, at): RepGroup => {
    const teams = groupBy(own, 'team_leader_id');
    // a leader's row repeats the team's pieces
    const sellers = own.filter((row) => !isTeamPctOnly(row));
    return Object.assign(head(id, `sup:${id}`, sellers, at === 0), {
      title: nameOf(id) || ctx.t('team_targets.no_supervisor'),
      meta: joined(
        counted(ctx, 'common.team_leaders_count', teams.filter((each) => each.id !== NOBODY).length),
        piecesOf(sellers),
      ),
      teams: teams.map((each) => team(each, `sup:${id}:`, false)),
      reps: [],
    });
  });
  return { chips, title: ctx.t('team_targets.supervisors'), groups };
}
