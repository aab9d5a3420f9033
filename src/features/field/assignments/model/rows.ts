import { lookUp } from '@/core/feature/lookUp';
import { compareNames } from '@/core/format/compareNames';
import { DAY_MS } from '@/core/format/days';
import { num } from '@/core/format/figures';
import { joined, joinNames } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import type { Segment } from '@/ui/form/Segmented';
import { joinA11y } from '@/ui/text/joinA11y';

import type { ClientListPage, ClientListRow } from '../../clientbook/clientListPage';
import { clientAreaText } from '../../clientbook/placeNames';
import { clientDisplayName } from '../../kit/clientWords';
import { isolated, kindLabel } from '../../reading/calls';
import type { ListMove, RepListGroup } from '../data/assignmentsPort';
import type { ClientHit, CmRep, MoveResult } from '../data/repLists';
import type { TeamRep, WaitingItem } from '../data/waiting';

const nameOf = (ctx: ViewContext, name: string | null): string =>
  isolated(name?.trim() ?? null) ?? ctx.t('field.assign_unnamed');

const KINDS = {
  beauty_center: 'addClient.kind.beauty_center',
  cosmetic: 'addClient.kind.cosmetic',
  store: 'addClient.kind.store',
  other: 'addClient.kind.other',
} as const;

/** A kind that the app does not know stands as it came. */
function typeLabel(ctx: ViewContext, type: string | null): string | null {
  const key = lookUp(KINDS, type);
  return key ? ctx.t(key) : (kindLabel(ctx, type?.toLowerCase() ?? null) ?? isolated(type));
}

function sourceKind(source: string | null): 'repzo' | 'visit' | 'other' {
  if (source === 'repzo_history') return 'repzo';
  return source === 'auto_visit' ? 'visit' : 'other';
}

/** One client that waits for a representative's list, with why it does. */
export function itemVM(ctx: ViewContext, item: WaitingItem) {
  const { id, name, type, district, area, source, visits } = item;
  const evidence = (visits ?? 0) > 0 ? ctx.t('field.assign_visits_n1', { n1: num(ctx, visits) }) : null;
  return {
    key: `a${id}`,
    id,
    name: nameOf(ctx, name),
    meta: joined(typeLabel(ctx, type), isolated(district ?? area)),
    sourceLabel: ctx.t(`field.assign_source_${sourceKind(source)}`),
    evidence,
  };
}

export const approveAllLabel = (ctx: ViewContext, canDecide: boolean, n: number): string | null =>
  canDecide && n > 0 ? ctx.t('field.assign_approve_all_n1', { n1: num(ctx, n) }) : null;

export function lastVisitText(ctx: ViewContext, instant: string | null): string {
  const days = Math.max(0, Math.floor((ctx.now - Date.parse(instant ?? '')) / DAY_MS));
  if (Number.isNaN(days)) return ctx.t('field.clists_never');
  return days === 0 ? ctx.t('field.clists_last_today') : ctx.t('field.clists_last_days_n1', { n1: num(ctx, days) });
}

const classText = (ctx: ViewContext, n1: string | null): string | null => n1 && ctx.t('field.clists_class_n1', { n1 });

/** One client on a representative's list. */
export function clientRowVM(ctx: ViewContext, row: ClientListRow, specialityName: (code: string) => string) {
  const area = clientAreaText(row, ctx.lang) ?? row.area_name;
  const speciality = isolated(row.speciality_code && specialityName(row.speciality_code));
  const visits = row.visits_90d > 0 ? ctx.t('field.clists_visits90_n1', { n1: num(ctx, row.visits_90d) }) : null;
  return {
    key: `c${row.assignment_id}`,
    clientId: row.client_id,
    name: nameOf(ctx, clientDisplayName(row, ctx.lang)),
    meta: joined(typeLabel(ctx, row.client_kind), speciality, isolated(area)),
    sub: joined(classText(ctx, row.client_tag), visits),
    lastVisit: lastVisitText(ctx, row.last_visit_at),
    group: row.grp,
    overlapLabel: row.overlap ? ctx.t('field.clists_overlap_tag') : null,
  };
}

function distanceText(ctx: ViewContext, metres: number | null): string | null {
  if (metres === null) return null;
  return metres < 1000
    ? ctx.t('field.clists_dist_m_n1', { n1: num(ctx, Math.round(metres)) })
    : ctx.t('field.clists_dist_km_n1', { n1: num(ctx, metres / 1000, 1) });
}

/** One client that could be added. */
export function hitVM(ctx: ViewContext, hit: ClientHit) {
  const holders = joinNames(hit.holders.map(isolated), ctx.lang);
  return {
    key: `h${hit.client_id}`,
    clientId: hit.client_id,
    name: nameOf(ctx, hit.name),
    meta: joined(
      typeLabel(ctx, hit.kind),
      isolated(hit.speciality),
      classText(ctx, hit.class),
      isolated(hit.district_ar ?? hit.area),
    ),
    holders: holders ? ctx.t('field.clists_held_by_n1', { n1: holders }) : null,
    distance: distanceText(ctx, hit.distance_m),
  };
}

/** Those who have left come first: their clients need somebody. `waiting` says who has clients to decide. */
export function cmRepVMs(
  ctx: ViewContext,
  reps: readonly CmRep[],
  hrefOf: (employeeId: string) => string,
  waiting: readonly TeamRep[] = [],
) {
  const compare = compareNames(ctx.lang);
  return reps
    .toSorted((a, b) => Number(b.left) - Number(a.left) || compare(a.name ?? '', b.name ?? ''))
    .map((rep) => {
      const count = waiting.find(({ employee_id }) => employee_id === rep.employee_id)?.waiting ?? 0;
      const counts = ctx.t('field.clists_counts_n1_n2', { n1: num(ctx, rep.main), n2: num(ctx, rep.total) });
      const [name, team] = [nameOf(ctx, rep.name), isolated(rep.team)];
      const leftNote = rep.left && rep.total > 0 ? ctx.t('field.clists_left_note') : null;
      const waitingText = count > 0 ? ctx.t('field.assign_waiting_n1', { n1: num(ctx, count) }) : null;
      return {
        key: rep.employee_id,
        employeeId: rep.employee_id,
        name,
        team,
        left: rep.left,
        counts,
        leftNote,
        waitingText,
        target: hrefOf(rep.employee_id),
        a11y: joinA11y(name, team, leftNote, counts, waitingText),
      };
    });
}

export type RepView = ReturnType<typeof cmRepVMs>[number];
export type WaitingView = ReturnType<typeof itemVM>;
export type ClientView = ReturnType<typeof clientRowVM>;
export type HitView = ReturnType<typeof hitVM>;

export const clientsIn = ({ main, total }: CmRep, mode: ListMove['mode']): number => (mode === 'main' ? main : total);

export function moveConfirmText(
  ctx: ViewContext,
  { mode, keepSource }: Pick<ListMove, 'mode' | 'keepSource'>,
  from: CmRep,
  to: CmRep,
): string {
  const n1 = num(ctx, clientsIn(from, mode));
  return ctx.t(`field.clists_move_body_${keepSource ? 'copy' : 'move'}_${mode}`, {
    n1,
    n2: isolated(from.name) ?? '',
    n3: isolated(to.name) ?? '',
  });
}

export const moveResultText = (ctx: ViewContext, { added, alreadyHad }: MoveResult, to: CmRep): string =>
  ctx.t('field.clists_moved_n1_n2_n3', {
    n1: num(ctx, added),
    n2: isolated(to.name) ?? '',
    n3: num(ctx, alreadyHad),
  });

export const segmentsOf = (
  ctx: ViewContext,
  counts: ClientListPage['counts'] | null,
  selected: string,
  withOverlap: boolean,
): Segment<RepListGroup>[] =>
  (withOverlap ? (['main', 'older', 'overlap'] as const) : (['main', 'older'] as const)).map((value) => ({
    value,
    label: ctx.t(`field.clists_seg_${value}`),
    count: counts?.[value] ?? null,
    selected: value === selected,
  }));
