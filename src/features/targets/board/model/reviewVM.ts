/*
 * Turns a previewed change of targets into the review that is shown before it is confirmed. The
 * preview's rows are first cut down to real changes; those then feed the sections, the total and
 * the `nothing` text. Sums above single people start from a second board, `before`, to which the
 * change is added, so that board must not hold the change yet: `isBefore` tests this. Status,
 * errors and connection decide the button and the lines around it.
 */
import { monthYear, num } from '@/core/format/figures';
import { joined, joinNames } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { editRows, teamCounts, type TargetsMatrix } from '../../matrix';
import { samePieces } from '../../pieces';
import type { TargetsDraft, TargetsOp } from '../data/draft';
import { changedPeople, isChange, type ReviewState, type TargetsPreview } from '../data/review';
import { type DiffRow, modeDeltas } from './deltas';
import { floorLinesVM } from './floorLinesVM';
import { opLabel, was } from './operations';
import { repChanges } from './repEdit';
import { supervisorGroups } from './structure';

interface Options {
  readonly matrix: TargetsMatrix | null;
  /** The board as the preview has found it: see `isBefore`. Without one no sums are shown. */
  readonly before: TargetsMatrix | null;
  /** Everybody's unsaved figures. */
  readonly unsaved: TargetsDraft['reps'];
  readonly brandName: string | null;
  readonly period: string;
  readonly tiers: boolean;
  readonly money: boolean;
  readonly online: boolean;
}

type Row = TargetsPreview['rows'][number];

/**
 * Net pieces over the rows, with a missing figure as 0: 10 to 15 and null to 5 give 5 + 5 = 10.
 */
const moved = (rows: readonly Row[]): number =>
  rows.reduce((total, { before, after }) => total + (after ?? 0) - (before ?? 0), 0);

/** Whether a board is from before the change. It is read again after every save, also one whose answer was lost. */
export function isBefore(matrix: TargetsMatrix, preview: TargetsPreview | null): boolean {
  // One differing figure is enough to say no. A person or product missing from the board is
  // compared as undefined, and a null preview has no rows to contradict the board, so the answer
  // is then true.
  const cells = new Map(editRows(matrix).map((person) => [person.employee_id, person.cells]));
  return (preview?.rows ?? []).every((row) =>
    samePieces(cells.get(row.employee_id)?.[row.sku_code]?.pieces, row.before),
  );
}

function diffOf(ctx: ViewContext, key: string, title: string, rows: readonly Row[]): DiffRow {
  const sum = (of: 'before' | 'after') => rows.reduce((total, row) => total + (row[of] ?? 0), 0);
  return { key, title, from: was(ctx, sum('before')), to: num(ctx, sum('after')) ?? '0' };
}

/**
 * Groups come out in the order in which their key first appears, and rows keep their order within
 * a group. Products and people are listed in that order.
 */
function grouped(rows: readonly Row[], keyOf: (row: Row) => string): ReadonlyMap<string, readonly Row[]> {
  const groups = new Map<string, Row[]>();
  for (const row of rows) {
    const own = groups.get(keyOf(row));
    if (own) own.push(row);
    else groups.set(keyOf(row), [row]);
  }
  return groups;
}

export interface DiffSection {
  readonly key: string;
  readonly title: string;
  readonly rows: readonly DiffRow[];
}

/** Before and after: for one person by product, for several by person, and then the sums above them. */
function sectionsOf(ctx: ViewContext, op: TargetsOp, rows: readonly Row[], options: Options): DiffSection[] {
  const { matrix, before, tiers } = options;
  const people = grouped(rows, ({ employee_id: id }) => id);
  // Without a matrix the map is empty and products go by their code.
  const skuNames = new Map(matrix?.skus.map(({ sku_code: sku, name }) => [sku, run(name, ctx.lang)]));
  // Each person's net change, which `modeDeltas` gets along with the board from before. Without
  // that board the three upper sections stay empty and the filter at the end drops them.
  const changes = new Map([...people].map(([id, own]) => [id, moved(own)]));
  const above = before && modeDeltas(ctx, before, rows, changes, supervisorGroups(before, tiers), tiers);
  const products = [...grouped(rows, ({ sku_code: sku }) => sku)].map(([sku, own]) =>
    diffOf(ctx, sku, skuNames.get(sku) || sku, own),
  );
  const reps = [...people].map(([id, own]) => diffOf(ctx, id, run(own[0]?.name, ctx.lang) || id, own));
  return [
    { key: 'products', title: ctx.t('team_targets.by_product'), rows: products },
    { key: 'reps', title: ctx.t('team_targets.reps'), rows: op.kind === 'rep' ? [] : reps },
    { key: 'seniors', title: ctx.t('team_targets.seniors_sum'), rows: above?.seniors ?? [] },
    { key: 'leaders', title: ctx.t('team_targets.team_leaders_sum'), rows: above?.leaders ?? [] },
    { key: 'supervisors', title: ctx.t('team_targets.supervisors_sum'), rows: above?.supervisors ?? [] },
  ].filter((section) => section.rows.length > 0);
}

/** Whose unsaved figures the save deletes, besides those that it saves. */
function unsavedLine(ctx: ViewContext, op: TargetsOp, preview: TargetsPreview, { matrix, unsaved }: Options) {
  if (!matrix || op.kind === 'rep') return null;
  // People are named only if the preview changes them and their draft still differs from the saved
  // figures; a draft equal to what is saved has nothing to lose.
  const changed = new Set(changedPeople(preview));
  const people = editRows(matrix).filter(
    (person) =>
      changed.has(person.employee_id) && repChanges(matrix, person, unsaved[person.employee_id] ?? null).length > 0,
  );
  const names = people.map((person) => run(person.name, ctx.lang));
  return names.length > 0 ? ctx.t('team_targets.unsaved_go', { names: joinNames(names, ctx.lang) }) : null;
}

export function reviewVM(ctx: ViewContext, op: TargetsOp, state: ReviewState, options: Options) {
  const { matrix, brandName, period, money, online } = options;
  const { status, preview, error, floor, offline, refreshed } = state;
  const rows = preview?.rows.filter(isChange) ?? [];
  const isOffline = !online || offline;
  // Null without a board from before, which hides the total; a sum of 0 does not hide it.
  const sum = options.before && teamCounts(options.before).pieces;
  // Added to the sum from before: 1000 with a change of -50 reads 950. Changes that cancel out,
  // such as +10 and -10, leave 0 and hide the total, though the sections still list them.
  const delta = moved(rows);
  // A copy is described as holding for the month; other operations go by their own scope.
  const scope =
    op.kind !== 'copy' && op.scope === 'standing' ? 'team_targets.holds_onwards' : 'team_targets.holds_month';
  return {
    title: opLabel(ctx, op, matrix) ?? ctx.t('team_targets.review_title'),
    subtitle: joined(brandName, monthYear(ctx, period)),
    scope: ctx.t(scope),
    total:
      preview && sum !== null && delta !== 0
        ? {
            label: ctx.t('team_targets.team_total'),
            from: was(ctx, sum),
            figure: num(ctx, sum + delta) ?? '0',
            unit: ctx.t('team_targets.pcs'),
          }
        : null,
    sections: sectionsOf(ctx, op, rows, options),
    nothing: preview && rows.length === 0 ? ctx.t('team_targets.nothing_changes') : null,
    saved: status === 'saved' ? ctx.t('team_targets.saved') : null,
    refreshed: refreshed && preview ? ctx.t('team_targets.preview_refreshed') : null,
    error: error && ctx.t(error),
    unsaved: preview && unsavedLine(ctx, op, preview, options),
    floor: floorLinesVM(ctx, floor, matrix, money),
    /** There is no preview, none is on its way, and another try may bring one: the minimum would refuse it again. */
    retry: !preview && status === 'ready' && floor === null ? ctx.t('team_targets.try_again') : null,
    cta: {
      label: ctx.t('team_targets.confirm'),
      disabled: !preview || !online || status === 'saved',
      busy: status === 'saving',
      note: isOffline ? ctx.t('team_targets.offline_kept') : null,
    },
  };
}

export type ReviewView = ReturnType<typeof reviewVM>;
