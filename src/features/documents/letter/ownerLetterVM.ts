import { trimmedOf } from '@/core/feature/parse';
import { isolate } from '@/core/format/bidi';
import { baghdadDay } from '@/core/format/days';
import { joinNames } from '@/core/format/joined';
import { pick } from '@/core/format/names';
import { grouped, plain } from '@/core/format/numbers';
import { serverText, tx, type ViewContext } from '@/core/format/viewContext';

import type { Brand, OwnerLetter } from './ownerLetter';

export interface LetterRow {
  readonly label: string;
  readonly value: string;
}
type Rows = readonly LetterRow[];
type Request = OwnerLetter['request'];
type Value = string | null | undefined;

const NONE = '—';

function labelled(label: string | null, value: Value): Rows {
  return label && value ? [{ label, value }] : [];
}

type RowKey =
  | 'name'
  | 'code'
  | 'role'
  | 'manager'
  | 'started_on'
  | 'type'
  | 'period'
  | 'balance'
  | 'pay'
  | 'this_month'
  | 'reason'
  | 'amount'
  | 'requested_on'
  | 'brand'
  | 'receipts'
  | 'submitted'
  | 'manager_step'
  | 'hr_recommendation';
const row = (ctx: ViewContext, key: RowKey, value: Value): Rows => labelled(tx(ctx, `owner.letter_${key}`), value);

/** Formal letters write a day as 2026-03-05. The joiners keep it on one line. */
const day = (text: Value): string | null =>
  text && /^\d{4}-\d{2}-\d{2}/.test(text) ? isolate(text.slice(0, 10).replace(/-/g, '-\u2060')) : null;
const dayOfInstant = (at: Value): string | null => day(baghdadDay(at));
const decimal = (value: number): string => String(Math.round(value * 10) / 10);

const money = (amount: number, currency: string | null): string =>
  isolate(currency === 'USD' ? `$${plain(amount / 100, 2)}` : `${grouped(amount)} IQD`);

const brandName = (brand: Brand | null, lang: string): string =>
  pick({ ar: brand?.arabic_name ?? '', en: brand?.name ?? '' }, lang);

function employeeRows(ctx: ViewContext, { employee }: OwnerLetter): Rows {
  const { lang } = ctx;
  const { code, name, role, team, brands, manager, started_on: startedOn } = employee;
  const names = brands.map((brand) => brandName(brand, lang)).filter(Boolean);
  return [
    ...row(ctx, 'name', pick(name, lang)),
    ...row(ctx, 'code', code && isolate(code)),
    ...row(ctx, 'role', joinNames([pick(role, lang), names.join('، ') || team], lang)),
    ...row(ctx, 'manager', pick(manager, lang)),
    ...row(ctx, 'started_on', day(startedOn) ?? NONE),
  ];
}

function balance(ctx: ViewContext, { kind, balance_before: before, ...request }: Request): string | null {
  if (before === null) return null;
  const days = request.working_days ?? 0;
  // other leaves cost no annual leave
  const taken = kind === 'annual' ? (request.from_balance_days ?? days) : kind === 'long' ? days : 0;
  // days beyond the balance come from nowhere: it ends at zero, as on the review
  const after = Math.max(Math.min(before, 0), before - taken);
  return tx(ctx, 'owner.letter_balance_value', { before: decimal(before), after: decimal(after) });
}

function pay(ctx: ViewContext, { kind, beyond_paid: isPaid, ...request }: Request): string | null {
  const { from_balance_days: from, beyond_balance_days: beyond } = request;
  if (kind !== 'annual' || from === null || !beyond || beyond < 0) return null;
  const ending = isPaid === null ? '' : isPaid ? '_paid' : '_unpaid';
  return tx(ctx, `owner.letter_pay_split${ending}`, { from: decimal(from), beyond: decimal(beyond) });
}

function monthText(ctx: ViewContext, month: string): string | null {
  const [, year, number] = /^(\d{4})-(\d{2})/.exec(month) ?? [];
  const name = serverText(ctx, `common.month_${Number(number)}`);
  return year && name ? `${name} ${isolate(year)}` : null;
}

function monthLine(ctx: ViewContext, request: Request): string | null {
  const { days_other_this_month: other, days_this_leave_in_month: own, month_cap: cap } = request;
  const month = request.month && monthText(ctx, request.month);
  if (request.counts_toward_cap !== true || !month || other === null || own === null || cap === null) return null;
  const total = other + own;
  const over = total - cap;
  return tx(ctx, over > 0 ? 'owner.letter_month_value_over' : 'owner.letter_month_value', {
    month,
    other,
    this: own,
    total,
    cap,
    over,
  });
}

function period(ctx: ViewContext, request: Request): string | null {
  const [from, to] = [day(request.from_date), day(request.to_date)];
  return from && to ? tx(ctx, 'owner.letter_period_value', { from, to, days: request.working_days ?? 0 }) : null;
}

const leaveRows = (ctx: ViewContext, { request }: OwnerLetter): Rows => [
  ...row(ctx, 'type', pick(request.title, ctx.lang)),
  ...row(ctx, 'period', period(ctx, request)),
  ...row(ctx, 'balance', balance(ctx, request)),
  ...row(ctx, 'pay', pay(ctx, request)),
  ...row(ctx, 'this_month', monthLine(ctx, request)),
  ...row(ctx, 'reason', request.description),
];

function claimRows(ctx: ViewContext, { request, issued_on: issuedOn }: OwnerLetter): Rows {
  const { amount_minor: amount, currency, details, receipt_count: receipts } = request;
  const answers = Object.entries(details ?? {}).flatMap(([key, answer]) => {
    const text = trimmedOf(answer);
    return labelled(serverText(ctx, `inbox.claim_detail_${key}`), text && isolate(text));
  });
  return [
    ...row(ctx, 'type', pick(request.title, ctx.lang)),
    ...row(ctx, 'amount', amount === null ? null : money(amount, currency)),
    ...row(ctx, 'requested_on', day(issuedOn)),
    ...row(ctx, 'brand', brandName(request.brand, ctx.lang)),
    ...answers,
    ...row(ctx, 'receipts', receipts === null ? null : String(Math.round(receipts))),
    ...row(ctx, 'reason', request.description),
  ];
}

function stepRow(ctx: ViewContext, { step, at, actor, comment }: OwnerLetter['trail'][number]): Rows {
  const on = dayOfInstant(at);
  if (step === 'submitted') return row(ctx, 'submitted', on);
  const value = tx(ctx, 'owner.letter_manager_value', { name: pick(actor, ctx.lang) || NONE, day: on ?? '' });
  return row(ctx, 'manager_step', value && comment ? `${value} — ${comment}` : value);
}

function titleOf(ctx: ViewContext, { kind, request }: OwnerLetter): string | null {
  if (kind === 'claim') return tx(ctx, 'owner.letter_title_claim');
  if (request.route_reasons.includes('short_rule_over')) return tx(ctx, 'owner.letter_title_leave_over_cap');
  return tx(ctx, 'owner.letter_title_leave', { type: pick(request.title, ctx.lang) });
}

/** Every text of the letter, ready to show. */
export function ownerLetterVM(ctx: ViewContext, letter: OwnerLetter) {
  const title = titleOf(ctx, letter);
  if (!title) return null;
  const { reference_no: ref, issued_on: issuedOn, addressee, trail, hr_recommendation: recommendation } = letter;
  const [issued, name] = [day(issuedOn), pick(addressee, ctx.lang)];
  return {
    title,
    refLine: ref ? tx(ctx, 'owner.letter_ref', { ref: isolate(ref) }) : null,
    dateLine: issued && tx(ctx, 'owner.letter_date', { day: issued }),
    to: name ? tx(ctx, 'owner.letter_to_name', { name }) : tx(ctx, 'owner.letter_to'),
    intro: tx(ctx, 'owner.letter_intro'),
    employeeHeading: tx(ctx, 'owner.letter_employee'),
    employee: employeeRows(ctx, letter),
    requestHeading: tx(ctx, 'owner.letter_request'),
    request: (letter.kind === 'leave' ? leaveRows : claimRows)(ctx, letter),
    pathHeading: tx(ctx, 'owner.letter_path'),
    path: [...trail.flatMap((step) => stepRow(ctx, step)), ...row(ctx, 'hr_recommendation', recommendation)],
    decisionHeading: tx(ctx, 'owner.letter_decision'),
  };
}

export type OwnerLetterVM = NonNullable<ReturnType<typeof ownerLetterVM>>;
