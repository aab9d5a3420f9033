/*
 * Prepares two sheets that start a change for many people: one sets the same figures for a group,
 * the other takes over another month's targets, as they are or by a percentage. Each builder marks
 * what the sheet's state has selected, and asks `planOp` or `copyOp` whether that state already
 * makes an operation. A null answer keeps the button disabled. The copy sheet also uses the
 * operation's percentage to estimate the new team total.
 */
import { counted, monthOf, num, pct } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { ChoiceOption } from '@/ui/form/Chips';

import type { TargetsMatrix } from '../../matrix';
import { repsLine } from './boardRow';
import { baseMonths } from './months';
import {
  copyEstimate,
  copyOp,
  type CopySheetState,
  parsePct,
  PERCENTS,
  planOp,
  type PlanState,
  was,
} from './operations';
import { scopeToggle } from './scopeToggle';
import { leaderName } from './words';

interface Shared {
  readonly brandName: string;
  readonly online: boolean;
}

/**
 * Only a missing connection gets a note. An incomplete sheet disables the button without a word.
 */
const ctaOf = (ctx: ViewContext, online: boolean, isReady: boolean) => ({
  label: ctx.t('team_targets.review_changes'),
  disabled: !online || !isReady,
  note: online ? null : ctx.t('team_targets.offline_kept'),
});

export type SheetCta = ReturnType<typeof ctaOf>;

/** The same figures for a whole group. */
export function planSheetVM(
  ctx: ViewContext,
  matrix: TargetsMatrix,
  plan: PlanState,
  { brandName, isPast, online }: Shared & { readonly isPast: boolean },
) {
  const teams = matrix.team_leaders.map((leader): ChoiceOption => {
    // The entry without a person needs a value of its own, because a null `plan.group` already
    // means all representatives.
    const value = leader.employee_id ?? 'none';
    return { value, label: leaderName(ctx, leader), selected: plan.group === value };
  });
  const modes = { replace: 'team_targets.mode_replace', fill_empty: 'team_targets.mode_fill_empty' } as const;
  return {
    title: ctx.t('team_targets.qa_plan'),
    subtitle: ctx.t('team_targets.plan_subtitle', { brand: brandName }),
    whoLabel: ctx.t('team_targets.plan_for'),
    groups: [{ value: 'all', label: ctx.t('team_targets.all_reps'), selected: plan.group === null }, ...teams],
    rows: matrix.skus.map(({ sku_code: sku, name }) => ({
      sku,
      title: run(name, ctx.lang) || sku,
      value: plan.skus[sku] ?? null,
    })),
    modeLabel: ctx.t('team_targets.plan_mode'),
    modes: (['replace', 'fill_empty'] as const).map((value) => ({
      value,
      label: ctx.t(modes[value]),
      selected: plan.mode === value,
    })),
    toggle: scopeToggle(ctx, plan.scope, isPast),
    cta: ctaOf(ctx, online, planOp(matrix, plan, isPast) !== null),
  };
}

/**
 * Looked up by the kind of the sheet's state, so a new kind needs its texts here as well.
 */
const WORDS = {
  copy: {
    title: 'team_targets.copy_title',
    subtitle: 'team_targets.copy_subtitle',
    base: 'team_targets.copy_from',
    note: 'team_targets.copy_note',
  },
  raise: {
    title: 'team_targets.raise_title',
    subtitle: 'team_targets.raise_subtitle',
    base: 'team_targets.base',
    note: 'team_targets.raise_note',
  },
} as const;

/** Another month's targets, as they are or raised. `estimate` is the board as it was read with a month beside it. */
export function copySheetVM(
  ctx: ViewContext,
  state: CopySheetState,
  {
    period,
    estimate,
    brandName,
    online,
  }: Shared & { readonly period: string; readonly estimate: TargetsMatrix | null },
) {
  const month = monthOf(ctx, period) ?? '';
  const { first, more } = baseMonths(period);
  const chip = (value: string): ChoiceOption => ({
    value,
    label: monthOf(ctx, value) ?? value,
    selected: value === state.base,
  });
  // A base outside the first chips is shown in the 'other' chip, which then takes that month's
  // name and is selected. With first chips A and B and base C it reads C; with base A it is the
  // invitation to pick another month.
  const isOther = !first.includes(state.base);
  // Months already among the first chips are left out, so that they are not offered twice; when
  // none remain, the 'other' chip goes too.
  const others = more.filter((value) => !first.includes(value));
  const words = WORDS[state.kind];
  const op = copyOp(state, period);
  // The estimate counts only if its base month is the selected one. A board read beside a
  // different month would put that month's sums under the wrong choice.
  const sums =
    op?.kind === 'copy' && estimate?.base?.period === state.base ? copyEstimate(estimate, op.pct_change) : null;
  return {
    title: ctx.t(words.title, { month }),
    subtitle: ctx.t(words.subtitle, { brand: brandName }),
    pct:
      state.kind === 'raise'
        ? [
            ...PERCENTS.map((percent): ChoiceOption => ({
              value: String(percent),
              label: pct(ctx, percent, 0, 'always') ?? '',
              selected: state.pct === String(percent),
            })),
            { value: 'other', label: ctx.t('team_targets.other_pct'), selected: state.pct === 'other' },
          ]
        : null,
    pctError:
      state.kind === 'raise' && state.pct === 'other' && state.other.trim() && parsePct(state.other) === 'invalid'
        ? ctx.t('team_targets.pct_range')
        : null,
    baseLabel: ctx.t(words.base),
    bases: [
      ...first.map(chip),
      ...(others.length > 0
        ? [
            {
              value: 'other',
              label: isOther ? chip(state.base).label : ctx.t('team_targets.another_month'),
              selected: isOther,
            },
          ]
        : []),
    ],
    more: state.showMore ? others.map(chip) : null,
    preview: sums &&
      estimate && {
        label: ctx.t('team_targets.team_total'),
        from: was(ctx, sums.from),
        to: num(ctx, sums.to) ?? '0',
        unit: ctx.t('team_targets.pcs'),
        meta: joined(
          repsLine(ctx, estimate.reps.length),
          counted(ctx, 'team_targets.products_count', estimate.skus.length),
        ),
      },
    note: ctx.t(words.note, { month }),
    cta: ctaOf(ctx, online, op !== null),
  };
}
