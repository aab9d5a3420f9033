/*
 * Turns the answers stored with a request into labelled facts. `requestFields` goes through the
 * fields of the form first, then the orientation, then the remaining details, and this is also the
 * order of the result. The values arrive as `unknown`, so `valueText` and `detailValue` look at
 * their shape before reading them. Null from either means there is nothing to show.
 */
import { isKeyOf, lookUp } from '@/core/feature/lookUp';
import { isRecord, numberOf, recordOf, textOf, trimmedOf } from '@/core/feature/parse';
import { isolate } from '@/core/format/bidi';
import { monthYear, num } from '@/core/format/figures';
import { joinNames } from '@/core/format/joined';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { dateShort, when } from '@/core/format/when';

import { fact, type Fact } from '../desk/requestTexts';
import { inputFields, orientationOf } from '../form/fieldRules';
import { fieldLabel, optionLabel, unitLabel } from '../form/fieldTexts';
import type { StudioDetail } from './studioAnswers';

/**
 * This is also the list of details that may be shown: `requestFields` passes over a key that is
 * not here.
 */
const DETAIL_LABELS = {
  print_type: 'design.print_type',
  size_preset: 'design.size',
  dimensions: 'design.size',
  copy_brief: 'design.text_content',
  full_name: 'design.full_name',
  job_title: 'design.job_title',
  phone: 'design.phone',
  email: 'design.email',
  doctor: 'design.doctor_name',
  standee_kind: 'design.standee_kind',
  page_count: 'design.page_count',
  product_highlight: 'design.product_highlight',
  location: 'design.location',
  event_datetime: 'design.event_datetime',
  goal: 'design.boost_goal',
  budget: 'design.budget_usd',
  target_month: 'design.target_month',
  specific_dates: 'design.specific_days',
} as const;
const GOALS = {
  awareness: 'design.goal_awareness',
  engagement: 'design.goal_engagement',
  leads: 'design.goal_leads',
} as const;

/**
 * Lists call this again for each entry, so numbers and options inside them are worded by the same
 * rules. A list that yields no text becomes null and its field is left out.
 */
function valueText(ctx: ViewContext, value: unknown): string | null {
  // Keeps the decimals the number has, up to three: 12 asks for 0, 2.5 for 1 and 1.23456 for 3.
  if (typeof value === 'number') return num(ctx, value, Math.min(3, String(value).split('.')[1]?.length ?? 0));
  if (Array.isArray(value))
    return (
      joinNames(
        value.map((each) => valueText(ctx, each)),
        ctx.lang,
      ) || null
    );
  const typed = trimmedOf(value);
  return typed && optionLabel(ctx, typed);
}

function detailValue(ctx: ViewContext, key: string, value: unknown): string | null {
  const amount = numberOf(recordOf(value)['amount']);
  // The amount is divided by 100: 12500 becomes 125 without decimals, 12550 becomes 125.5 with
  // two. A record without a readable amount gives null, while a budget that is no record goes on
  // to `valueText`.
  if (key === 'budget' && isRecord(value))
    return amount === null ? null : num(ctx, amount / 100, amount % 100 === 0 ? 0 : 2);
  if (key === 'target_month') return monthYear(ctx, textOf(value));
  if (key === 'specific_dates' && Array.isArray(value))
    return (
      joinNames(
        value.map((day) => dateShort(ctx, textOf(day))),
        ctx.lang,
      ) || null
    );
  if (key === 'doctor' && isRecord(value)) return valueText(ctx, value['name']);
  // Where no wording is found the plain value is shown instead of nothing, which keeps an unknown
  // goal visible.
  const worded =
    key === 'goal' ? tx(ctx, lookUp(GOALS, value)) : key === 'event_datetime' ? when(ctx, textOf(value)) : null;
  return worded ?? valueText(ctx, value);
}

/** The answers of the form, and what else is known of the request. */
export function requestFields(
  ctx: ViewContext,
  { field_schema: schema, field_values: values, details }: StudioDetail['request'],
): Fact[] {
  // A field without text yields an empty array, which `flatMap` drops, so no label stands without
  // a value.
  const answers = inputFields(schema.fields).flatMap((spec) => {
    const value = valueText(ctx, values[spec.key]);
    return value
      ? {
          key: spec.key,
          label: isolate(fieldLabel(spec, ctx.lang)),
          value: spec.unit ? `${value} ${unitLabel(ctx, spec.unit)}` : value,
        }
      : [];
  });
  const orientation = orientationOf(values);
  // Only a field that produced text holds back the detail of the same key. If `phone` is blank in
  // the form, the `phone` of the details still appears.
  const others = Object.entries(details).flatMap(([key, value]) =>
    isKeyOf(DETAIL_LABELS, key) && !answers.some((answer) => answer.key === key)
      ? fact(ctx, DETAIL_LABELS[key], detailValue(ctx, key, value))
      : [],
  );
  return [
    ...answers,
    ...fact(ctx, 'design.orientation_label', orientation && ctx.t(`design.orient_${orientation}`)),
    ...others,
  ];
}
