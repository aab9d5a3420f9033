import { stripIsolates } from '@/core/format/bidi';
import { baghdadDay } from '@/core/format/days';
import { searchIncludes } from '@/core/format/search';

import { type CompanyFilters, draftBrand, MAX_BRANDS, whoValue } from '../companyFilters';
import { type DatePick, opportunitiesWindow, visitsWindow } from '../dateWindow';
import type { WhoOption } from '../whoOptions';
import { type CompanyChoices, dateLabel } from './companyBar';

/** A chip or a row of the sheet, with the draft that a tap on it leads to. */
export interface Choice {
  readonly value: string;
  readonly label: string;
  readonly on: boolean;
  readonly disabled?: boolean;
  readonly next: CompanyFilters;
}

const [ROWS, ROWS_FOUND] = [8, 30];

function brandChips({ ctx, brands }: CompanyChoices, draft: CompanyFilters, multi: boolean): Choice[] {
  if (brands.length === 0) return [];
  const isFull = multi && draft.brands.length >= MAX_BRANDS;
  return [{ value: '', label: ctx.t('field.all_brands') }, ...brands].map(({ value, label }) => {
    const on = value ? draft.brands.includes(value) : draft.brands.length === 0;
    return { value, label, on, disabled: isFull && !on && value !== '', next: draftBrand(draft, value, multi) };
  });
}

function whoRows({ who: options }: CompanyChoices, draft: CompanyFilters, query: string) {
  const { who } = draft;
  const chosen = who && whoValue(who);
  const remembered: WhoOption[] = who?.label
    ? [{ ...who, value: whoValue(who), label: who.label, name: who.label, sub: null }]
    : [];
  const picked = [...options, ...remembered].find(({ value }) => value === chosen);
  const found = [...(picked ? [picked] : []), ...options.filter(({ value }) => value !== chosen)].filter(
    ({ name, label }) => !query || searchIncludes(stripIsolates(`${name} ${label}`), query),
  );
  const cap = query ? ROWS_FOUND : ROWS;
  const rows = found.slice(0, cap).map(({ kind, id, value, label, name, sub }) => ({
    value,
    label: name,
    sub,
    initial: stripIsolates(name).trim().charAt(0),
    on: value === chosen,
    next: { ...draft, who: value === chosen ? null : { kind, id, label } },
  }));
  return { rows, more: found.length > cap };
}

function dateChips({ ctx, screen, noDate }: CompanyChoices, draft: CompanyFilters): Choice[] {
  if (noDate) return [];
  const isVisits = screen === 'visits';
  const { from, to } = (isVisits ? visitsWindow : opportunitiesWindow)(draft.date, ctx.now);
  const today = baghdadDay(ctx.now);
  const picks: (DatePick | null)[] = [
    null,
    ...(isVisits ? [] : [{ kind: 'month' } as const]),
    { kind: 'last_month' },
    { kind: 'custom', from, to: to < today ? to : today },
  ];
  const dateValue = (pick: DatePick | null) => pick?.kind ?? (isVisits ? 'month' : 'six_months');
  return picks.map((date) => ({
    value: dateValue(date),
    label: date?.kind === 'custom' ? ctx.t('field.mt_period_custom') : dateLabel(ctx, date, screen),
    on: dateValue(date) === dateValue(draft.date),
    next: { ...draft, date },
  }));
}

export const companySheetVM = (choices: CompanyChoices, draft: CompanyFilters, multi: boolean, query: string) => ({
  brands: brandChips(choices, draft, multi),
  who: whoRows(choices, draft, query.trim()),
  date: dateChips(choices, draft),
});
