/*
 * Builds the parts of the leave form from its draft: the kinds on offer, the fields that the
 * chosen kind asks for, and the block on who approves and what it costs. The draft's `entry`
 * drives nearly all of it, and the bootstrap adds brands and the leave balance. A quote comes in
 * as a state, so quoteBlockVM can be called before there is an answer. Choices without a text are
 * not shown blank: depending on the list, the one choice or the whole group is left out.
 */
import { monthChipKey, weekdayChipKey } from '@/core/format/calendarKeys';
import { weekdayOf } from '@/core/format/days';
import { run } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { ChoiceOption } from '@/ui/form/Chips';
import type { KindRow } from '@/ui/form/KindList';

import { detailsRule, isDayOff, type LeaveDraft, medicalRequired } from '../data/leave';
import type { QuoteState } from '../data/quoteClient';
import { offlineRouteVM, quoteFactsVM, quoteRouteVM } from '../data/quoteRoute';
import { leaveFormPath } from '../links';
import {
  LEAVE_CHIPS,
  LEAVE_TYPE_OF,
  type LeaveChip,
  LONG_REASONS,
  RETIRED_CHIPS,
  SPECIAL_REASONS,
  WORK_DAY_OFF_KEY,
} from '../requestKinds';
import { brandOptions, hasBrand, type ServicesBootstrap } from '../requestsBootstrap';

/**
 * A missing text gives a null title or a null link, while the chips stay usable.
 */
interface Entries {
  readonly title: string | null;
  /**
   * Empty for a worked day off, which has no other kind to switch to.
   */
  readonly chips: readonly ChoiceOption<LeaveChip>[];
  /** Leads to the form of a worked day off. */
  readonly workDayOff: { readonly label: string; readonly target: string } | null;
}

/** Which kinds of leave the form offers. */
export function entriesVM(ctx: ViewContext, draft: LeaveDraft, services: ServicesBootstrap | null): Entries {
  // Returns early so that the form of a worked day off does not link to itself.
  if (isDayOff(draft)) return { title: tx(ctx, 'common.leave_kind_work_day_off'), chips: [], workDayOff: null };
  // A retired kind stays while the draft has it, so that its choice remains visible. The brand
  // chip depends on the bootstrap even when it is the chosen one.
  const isOffered = (chip: LeaveChip) =>
    (!RETIRED_CHIPS.includes(chip) || chip === draft.entry) && (chip !== 'brand' || hasBrand(services));
  const label = tx(ctx, WORK_DAY_OFF_KEY);
  return {
    title: tx(ctx, 'today.request_leave'),
    chips: LEAVE_CHIPS.filter(({ chip }) => isOffered(chip)).flatMap(({ chip, key }) => {
      const text = tx(ctx, key);
      return text ? [{ value: chip, label: text, selected: draft.entry === chip }] : [];
    }),
    workDayOff: label ? { label, target: leaveFormPath('work_day_off') } : null,
  };
}

/**
 * Kinds without an entry are shown by their label. The text for `annual` is used when annualDesc
 * has no number of days to give.
 */
const DESCRIPTIONS: Readonly<Partial<Record<LeaveChip, TextKey>>> = {
  annual: 'services.leave_kind_desc_annual',
  sick: 'services.leave_kind_desc_sick',
  business: 'services.leave_kind_desc_business',
  long: 'services.leave_kind_desc_long',
  unpaid: 'services.leave_kind_desc_unpaid',
};

function annualDesc(ctx: ViewContext, services: ServicesBootstrap | null): string | null {
  // No bootstrap, no annual entry and no number all end in null. A negative balance is not told
  // either, but 0 days is.
  const left = services?.today.leave_balance.find(({ type }) => type === 'annual')?.remaining_days ?? null;
  return left !== null && left >= 0 ? tx(ctx, 'services.leave_kind_desc_annual_days', { count: left }) : null;
}

/**
 * Starts from the chips of entriesVM, so both ways of showing the kinds offer the same ones in the
 * same order.
 */
export const kindRowsVM = (
  ctx: ViewContext,
  draft: LeaveDraft,
  services: ServicesBootstrap | null,
): readonly KindRow<LeaveChip>[] =>
  entriesVM(ctx, draft, services).chips.map(({ value, label, selected }) => ({
    value,
    label,
    selected,
    desc: (value === 'annual' && annualDesc(ctx, services)) || tx(ctx, DESCRIPTIONS[value]),
  }));

export interface ChoiceGroup {
  readonly label: string;
  readonly chips: readonly ChoiceOption[];
}

/** All of the choices, or none: one without a text would hide that it exists. */
function choices(
  ctx: ViewContext,
  labelKey: TextKey,
  keys: Readonly<Record<string, TextKey>>,
  selected: string | null,
): ChoiceGroup | null {
  const label = tx(ctx, labelKey);
  const chips = Object.entries(keys).flatMap(([value, key]) => {
    const text = tx(ctx, key);
    return text ? [{ value, label: text, selected: value === selected }] : [];
  });
  // With four keys and three texts the counts differ, and the whole group is null.
  return label && chips.length === Object.keys(keys).length ? { label, chips } : null;
}

/** With one brand there is nothing to choose. */
export function brandsVM(
  ctx: ViewContext,
  chosen: string | null,
  services: ServicesBootstrap | null,
): ChoiceGroup | null {
  const brands = brandOptions(services);
  const label = tx(ctx, 'services.brand');
  // Counts the brands before their names are resolved, so a nameless brand can still leave a group
  // with a single chip.
  if (brands.length < 2 || !label) return null;
  // Other than in `choices`, a brand without a name is skipped and the rest are still offered.
  const chips = brands.flatMap(({ id, name }) => {
    const text = run(name, ctx.lang);
    return text ? [{ value: id, label: text, selected: chosen === id }] : [];
  });
  return chips.length > 0 ? { label, chips } : null;
}

/** What the chosen kind asks for, beside the days. */
export function fieldsVM(ctx: ViewContext, draft: LeaveDraft, services: ServicesBootstrap | null = null) {
  const { entry, specialReason, longReason } = draft;
  // The rule is itself the key of the text that says why details are needed; without a rule
  // `detailsRequired` stays empty.
  const rule = detailsRule(draft);
  // A reason left in the draft from a kind chosen earlier does not show, because its group is null
  // unless `entry` matches.
  return {
    specialReasons: entry === 'special' ? choices(ctx, 'services.occasion', SPECIAL_REASONS, specialReason) : null,
    longReasons: entry === 'long' ? choices(ctx, 'services.reason', LONG_REASONS, longReason) : null,
    brands: entry === 'brand' ? brandsVM(ctx, draft.brandId, services) : null,
    medical: entry === 'sick',
    medicalRequired: medicalRequired(draft) ? tx(ctx, 'services.required_for_sick_over_3_days') : null,
    detailsRequired: rule && tx(ctx, rule),
    photos: entry === 'business',
  };
}

/** "Fri 7 Mar" */
export function fieldDate(ctx: ViewContext, day: string | null): string | null {
  // Read first, so that weekdayOf gets only a day that dayParts could take apart.
  const parts = dayParts(day);
  if (!parts || !day) return null;
  return tx(ctx, 'services.date_weekday_day_month', {
    weekday: tx(ctx, weekdayChipKey(weekdayOf(day))),
    day: parts.day,
    month: tx(ctx, monthChipKey(parts.month)),
  });
}

/** Who will approve the leave, and what it costs. Without a line it says what is sure anyway. */
export function quoteBlockVM(
  ctx: ViewContext,
  { entry }: Pick<LeaveDraft, 'entry'>,
  state: QuoteState,
  services: ServicesBootstrap | null = null,
) {
  // Null while no kind is chosen, and then there is neither a route nor facts, whatever the state
  // of the quote.
  const leaveType = entry && LEAVE_TYPE_OF[entry];
  // Without a quote the route can still be told from the leave type and the bootstrap, but the
  // cost cannot, so `facts` stays null.
  if (leaveType && state.status === 'unavailable')
    return { route: offlineRouteVM(ctx, leaveType, services), facts: null };
  // Any state besides `ok` and `unavailable` leaves both null, so nothing is promised before the
  // quote is there.
  if (!leaveType || state.status !== 'ok') return { route: null, facts: null };
  return { route: quoteRouteVM(ctx, state.quote), facts: quoteFactsVM(ctx, state.quote, leaveType) };
}
