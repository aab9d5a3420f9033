/*
 * Turns a parsed payslip into what the screen shows: the net at the top, the sections of earnings
 * and deductions, and the notes and actions that its state permits. `withSynced` adds what the
 * list knows and returns the same shape, so its result can go straight into `payslipVM`. Null
 * stands for a part that is left out. The remaining texts cover a payslip that cannot be shown, a
 * PDF that could not be saved and a receipt that was refused.
 */
import type { Failure } from '@/core/feature/failureOf';
import { isolateText } from '@/core/format/bidi';
import { formatDate } from '@/core/format/dates';
import { type MinorMoney, moneyBare, moneyFigure, moneySpoken } from '@/core/format/money';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { joinA11y } from '@/ui/text/joinA11y';

import type { Message } from '../../enclave/StateMessage';
import type { Payslip, PayslipLine } from '../data/payslip';
import type { PayslipItem } from '../data/payslipsSource';
import { savePdfAvailable } from '../data/savePdf';
import { lineLabel, monthNetPay, paidLine, periodPaid } from './labels';

/**
 * A null `amount` leaves the label in place, so the line itself is still shown. `a11y` joins the
 * whole line into one spoken text.
 */
export interface LineVM {
  readonly label: string;
  readonly amount: string | null;
  readonly reason: string | null;
  readonly a11y: string;
}

function linesVM(
  ctx: ViewContext,
  kind: 'earnings' | 'deductions',
  lines: readonly PayslipLine[],
  sum: MinorMoney | null,
) {
  const negative = kind === 'deductions';
  // Serves the lines and the total alike, so both get the same sign and format. The total passes
  // no reason, and the empty default ends as null.
  const lineVM = (label: string, money: MinorMoney | null, why = ''): LineVM => ({
    label,
    amount: moneyBare(ctx, money, { negative }),
    reason: isolateText(why) || null,
    a11y: joinA11y(label, why, moneySpoken(ctx, money, { negative })),
  });
  // The keys are put together from `kind`, so a new kind needs its own title and total texts in
  // the catalogue.
  return {
    title: ctx.t(`payroll.${kind}`),
    negative,
    lines: lines.map((line) => lineVM(lineLabel(ctx, line), line.amount, pick(line.reason, ctx.lang))),
    total: sum && lineVM(ctx.t(`payroll.total_${kind}`), sum),
  };
}

export type LinesVM = ReturnType<typeof linesVM>;

function netHero(ctx: ViewContext, payslip: Payslip) {
  const { net, gross, total_deductions: deductions } = payslip;
  // Without a figure for the net, `word` takes its place, and the split and the small amounts
  // disappear with it.
  const [label, figure] = [monthNetPay(ctx, payslip.period), moneyFigure(ctx, net)];
  const sub = payslip.void ? null : paidLine(ctx, payslip.pay_date, payslip.payment_method);
  const word = figure ? null : ctx.t('payroll.amount_not_shown');
  // Gives a list of one or none, so that spreading it below leaves out an amount that cannot be
  // shown.
  const mini = (key: 'earnings' | 'deductions', money: MinorMoney | null) => {
    const value = moneyBare(ctx, money);
    return figure && value ? [{ key, label: ctx.t(`payroll.${key}`), value, unit: null }] : [];
  };
  // `split` is the net as a share of the gross: 900 of 1000 gives 0.9. It is held between 0 and 1,
  // so a net above the gross gives 1 and a negative one gives 0. A gross of zero or null gives no
  // split, which also avoids dividing by zero.
  return {
    tone: payslip.void ? ('stone' as const) : ('green' as const),
    label,
    big: figure?.number,
    unit: figure?.unit,
    word,
    sub,
    split: figure && net && gross?.minor ? Math.min(1, Math.max(0, net.minor / gross.minor)) : null,
    minis: [...mini('earnings', gross), ...mini('deductions', deductions)],
    accessibilityLabel: joinA11y(label, moneySpoken(ctx, net) ?? word, sub),
  };
}

/** Sync may know of a withdrawal, or of a receipt from another phone, that the copy lacks. */
export const withSynced = (payslip: Payslip, item: PayslipItem | undefined): Payslip => ({
  ...payslip,
  // a correction has to be confirmed anew
  received_at: payslip.received_at ?? (item?.revision === payslip.revision ? item.receivedAt : null),
  void: payslip.void || item?.isVoid === true,
});

/** `isStale`: the server has a newer revision, which the phone could not get. */
export function payslipVM(ctx: ViewContext, payslip: Payslip, isStale: boolean) {
  const { t, lang } = ctx;
  const { received_at: receivedAt } = payslip;
  // A section stays if it has lines or a total, so a sum that came without lines is still shown.
  // Confirming is offered only while the payslip is unreceived, not withdrawn and not stale.
  return {
    withdrawn: payslip.void ? t('payroll.withdrawn_body') : null,
    stale: isStale ? t('payroll.stale_copy') : null,
    hero: netHero(ctx, payslip),
    sections: [
      linesVM(ctx, 'earnings', payslip.earnings, payslip.gross),
      linesVM(ctx, 'deductions', payslip.deductions, payslip.total_deductions),
    ].filter(({ lines, total }) => lines.length > 0 || total),
    note: isolateText(pick(payslip.note, lang)) || null,
    hint: payslip.void ? null : periodPaid(ctx, payslip.period, payslip.pay_date),
    received: receivedAt && t('payroll.received_on', { date: formatDate(receivedAt, lang) }),
    // the call names no revision, so it would confirm figures that the employee has not seen
    confirm: receivedAt || payslip.void || isStale ? null : t('payroll.confirm_received'),
    save: savePdfAvailable(payslip) ? t('payroll.save_pdf') : null,
  };
}

export type PayslipVM = ReturnType<typeof payslipVM>;

/** In place of a payslip that is not there. */
export function payslipMessage({ t }: ViewContext, kind: string): Message {
  // `kind` is a plain string, so the compiler does not report a missing case; a kind without one,
  // such as `loading`, gets the waiting text.
  switch (kind) {
    case 'opens_online':
      return {
        icon: 'wifioff',
        title: t('payroll.opens_when_youre_online'),
        body: t('payroll.opens_online_payslip_body'),
      };
    // Offers the way back instead of a retry: the fetcher remembers this answer for the revision
    // and would repeat it without a request.
    case 'not_available':
      return {
        icon: 'alert',
        title: t('payroll.not_available_right_now'),
        body: t('payroll.not_available_body'),
        action: { does: 'back', label: t('common.back') },
      };
    // A failed request is not remembered, so trying again can send a new one.
    case 'error':
      return {
        icon: 'alert',
        title: t('payroll.couldnt_load_payslip'),
        action: { does: 'retry', label: t('today.try_again') },
      };
    default:
      return { icon: 'clock', body: t('payroll.opening') };
  }
}

/** What is said after a try that came to nothing. */
export const SAVE_TEXTS = {
  opens_online: 'payroll.pdf_needs_internet',
  failed: 'payroll.pdf_failed',
  locked: 'payroll.pdf_locked',
} as const satisfies Record<string, TextKey>;

/** Null leaves it to the words that all writes share. */
export function receiptRefusal({ t }: Pick<ViewContext, 't'>, { code, status }: Failure): string | null {
  // Empty and null differ here: an empty text means that nothing is said, while null brings up the
  // shared words.
  if (code === 'cancelled') return ''; // the employee knows
  if (code === 'no_lock') return t('payroll.receipt_needs_lock');
  // The codes set on the phone are checked first; only then does the server's status decide.
  return status === 404 || status === 409 ? t('payroll.receipt_not_available') : null;
}
