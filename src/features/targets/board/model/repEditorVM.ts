/*
 * Builds what the editor for one person's targets shows, and the operation that its changes turn
 * into. `repEditorVM` lays the draft over the saved figures, compares the two, and derives the
 * rows, the floor check and the button from that comparison. `repOp` repeats it with the same
 * helpers, so given the same matrix, person and draft, what goes to review matches what the rows
 * mark as changed.
 */
import { monthOf, monthYear, num, pcs } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { V2_COPY } from '@/features/sales/targetsV2';

import { add, type MatrixPerson, repState, type TargetsMatrix } from '../../matrix';
import type { RepDraft, TargetsOp } from '../data/draft';
import { isPastMonth } from './months';
import { defaultScope, floorCheck, repChanges, repValues } from './repEdit';
import { scopeToggle } from './scopeToggle';
import { figure, stateChip, teamOf } from './words';

interface Options {
  readonly brandName: string | null;
  readonly online: boolean;
}

/** What the person's figures of another month say about this one. */
function baseOf(ctx: ViewContext, { base }: TargetsMatrix, person: MatrixPerson) {
  const month = base && monthOf(ctx, base.period);
  const targets = base?.cells_by_rep[person.employee_id];
  const sales = base?.sold_by_rep[person.employee_id];
  const { alpha_pieces: alpha } = person;
  // Either sum alone is enough for the line: a target without sales reads as 0 sold, and sales
  // without a target show the dash that `figure` gives for null.
  const [target, sold] = [add(...Object.values(targets ?? {})), add(...Object.values(sales ?? {}))];
  const hasLine = !alpha && month && (target !== null || sold !== null);
  return {
    line: hasLine
      ? ctx.t('team_targets.base_line', { month, target: figure(ctx, target), sold: num(ctx, sold ?? 0) })
      : null,
    metaOf(sku: string): string | null {
      // whoever is credited with the ERP's sales has no sales of their own to go by
      if (alpha) {
        const count = pcs(ctx, alpha[sku]);
        return count && `${count} · ${ctx.t(V2_COPY.alphaLabel)}`;
      }
      // A product absent from a sales record that exists counts as 0 sold; a person with no record
      // at all gets no text.
      return month && sales ? ctx.t('team_targets.sku_sold', { month, n: num(ctx, sales[sku] ?? 0) }) : null;
    },
  };
}

/** One person's pieces, product by product. On a board that is only read nothing can be changed. */
export function repEditorVM(
  ctx: ViewContext,
  matrix: TargetsMatrix,
  person: MatrixPerson,
  edit: RepDraft | null,
  { brandName, online }: Options,
) {
  const { period, editable } = matrix;
  const isPast = isPastMonth(period, ctx.now);
  const values = repValues(matrix, person, edit);
  const changes = repChanges(matrix, person, edit);
  // The floor is checked only for a changed draft. With no change `note` has returned before it
  // reads `floor`, and the empty list already disables the button.
  const floor = changes.length > 0 ? floorCheck(matrix, person, edit) : null;
  const base = baseOf(ctx, matrix, person);
  const toggle = scopeToggle(ctx, edit?.scope ?? defaultScope(person, isPast), isPast);

  // The first reason that applies wins, in the order forbidden, offline, unchanged, below the
  // floor. The same conditions disable the button, so a new one belongs in both places. A negative
  // worth, say -500, is shown as 0.
  function note(): string | null {
    if (!editable) return ctx.t('team_targets.error_forbidden');
    if (!online) return ctx.t('team_targets.offline_kept');
    if (changes.length === 0) return ctx.t('team_targets.change_a_number');
    if (!floor?.below) return null;
    return ctx.t(V2_COPY.floorNote, { floor: num(ctx, floor.floor), value: num(ctx, Math.max(0, floor.value)) });
  }
  return {
    title: run(person.name, ctx.lang),
    subtitle: joined(brandName, monthYear(ctx, period), teamOf(ctx, matrix, person.team_leader_id)),
    total: {
      label: ctx.t('team_targets.month_total'),
      figure: num(ctx, add(0, ...Object.values(values))) ?? '0',
      unit: ctx.t('team_targets.pcs'),
      // of what is saved, while the figure is the draft's
      chip: stateChip(ctx, repState(person.cells)),
      base: base.line,
    },
    rows: matrix.skus.map(({ sku_code: sku, name }) => ({
      sku,
      title: run(name, ctx.lang) || sku,
      meta: base.metaOf(sku),
      value: values[sku] ?? null,
      changed: changes.includes(sku),
    })),
    toggle: { ...toggle, disabled: toggle.disabled || !editable },
    editable,
    cta: {
      label: ctx.t('team_targets.review_changes'),
      disabled: !editable || !online || changes.length === 0 || Boolean(floor?.below),
      note: note(),
    },
  };
}

/** The person's changes, ready for review. A field that was cleared is a target of 0. */
export function repOp(ctx: ViewContext, matrix: TargetsMatrix, person: MatrixPerson, edit: RepDraft | null): TargetsOp {
  const isPast = isPastMonth(matrix.period, ctx.now);
  // `repChanges` builds its values from the same arguments, so each product it names has an entry
  // here; a null entry goes out as 0 pieces.
  const values = repValues(matrix, person, edit);
  return {
    kind: 'rep',
    employee_id: person.employee_id,
    scope: isPast ? 'month' : (edit?.scope ?? defaultScope(person, isPast)),
    skus: repChanges(matrix, person, edit).map((sku) => ({ sku_code: sku, pieces: values[sku] ?? 0 })),
  };
}
