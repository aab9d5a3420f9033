/*
 * Turns untyped bodies, fresh from the server or read back from the vault, into typed payslips and
 * a typed pay history. A payslip is refused as a whole when its id, period, currency or net is
 * unusable, while its other fields are lenient. The transform folds each pair of major and minor
 * figures into a single amount, so later code does not choose between them.
 */
import { z } from 'zod';

import { isRecord, numberOf } from '@/core/feature/parse';
import { lenient, lenientList, parseWith, WordsSchema } from '@/core/feature/schema';
import { EXPONENT, isCurrency, type MinorMoney } from '@/core/format/money';

import { isMonth } from '../../links';

/** The twin in the smallest unit counts where there is one: the other may have been rounded on its way. */
export function toAmount(major: unknown, minor: unknown, currency: string): MinorMoney | null {
  // The minor figure is taken as it is; the currency's exponent is needed only for the conversion
  // below.
  if (typeof minor === 'number' && Number.isSafeInteger(minor)) return { minor, currency };
  const amount = numberOf(major);
  if (amount === null || !isCurrency(currency)) return null;
  // Rounding removes the floating-point error of the product: with an exponent of 2, 19.99 becomes
  // 1998.9999999999998 and then 1999.
  return { minor: Math.round(amount * 10 ** EXPONENT[currency]), currency };
}

const text = lenient(z.string());
const figure = lenient(z.number());
const period = z.string().refine(isMonth);

// lenient to the last member: without one of its lines a payslip would not add up
const LineSchema = z.object({
  code: text,
  label: lenient(WordsSchema),
  amount: figure,
  amount_minor: figure,
  reason: lenient(WordsSchema),
});

const PayslipSchema = z
  .object({
    id: z.string().min(1),
    period,
    revision: figure,
    currency: z.string(),
    void: lenient(z.boolean()),
    pay_date: text,
    payment_method: text,
    note: lenient(WordsSchema),
    earnings: lenientList(LineSchema),
    deductions: lenientList(LineSchema),
    gross: figure,
    gross_minor: figure,
    total_deductions: figure,
    total_deductions_minor: figure,
    net: figure,
    net_minor: figure,
    pdf_file_id: text,
    pdf_sha256: text,
    received_at: text,
    _saved_at: text,
  })
  .transform(({ gross_minor, total_deductions_minor, net_minor, _saved_at: saved_at, ...body }) => {
    const { currency } = body;
    // Takes `amount_minor` out of the line, which then carries one amount in the payslip's own
    // currency.
    const lineOf = ({ amount_minor, ...line }: z.output<typeof LineSchema>) => ({
      ...line,
      amount: toAmount(line.amount, amount_minor, currency),
    });
    // A missing revision counts as 0, so any higher announced revision makes a stored copy
    // outdated.
    return {
      ...body,
      revision: body.revision ?? 0,
      void: body.void === true,
      earnings: body.earnings.map(lineOf),
      deductions: body.deductions.map(lineOf),
      gross: toAmount(body.gross, gross_minor, currency),
      total_deductions: toAmount(body.total_deductions, total_deductions_minor, currency),
      net: toAmount(body.net, net_minor, currency),
      saved_at,
    };
  })
  .refine(({ net }) => net !== null);

export type Payslip = z.output<typeof PayslipSchema>;
/**
 * Earnings and deductions pass through the same `lineOf`, so this type fits the lines of both.
 */
export type PayslipLine = Payslip['earnings'][number];

export const parsePayslipBody = (body: unknown): Payslip | null => parseWith(PayslipSchema, body);

const MonthSchema = z
  .object({ payslip_id: z.string(), period, net: figure, pay_date: text })
  .transform(({ payslip_id: payslipId, pay_date: payDate, ...month }) => ({ ...month, payslipId, payDate }));

/** Its amounts are bare figures: the server names no currency for them. */
export interface PayslipHistory {
  readonly baseSalary: number | null;
  readonly months: readonly z.output<typeof MonthSchema>[];
}

/**
 * Null means that the body was no record at all; a missing base salary is null inside an otherwise
 * usable history.
 */
export const parsePayslipHistory = (body: unknown): PayslipHistory | null =>
  isRecord(body)
    ? { baseSalary: numberOf(body['base_salary']), months: lenientList(MonthSchema).parse(body['months']) }
    : null;
