import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { ApprovalRow } from '@/features/requests/approvalRows';
import type { RequestDetail } from '@/features/requests/requestDetail';

import { dayCount, oneDecimal } from './leaveFacts';

/** How the days of a leave are paid. */
interface PayOption {
  /** Goes to the server with the approval. */
  readonly key: string;
  readonly label: string;
  readonly hint: string | null;
}

/** The step on which the owner signs a leave. */
export interface OwnerStepVM {
  readonly title: string;
  readonly body: string | null;
  readonly balanceLine: string | null;
  readonly balanceSummary: string | null;
  readonly pay: readonly PayOption[];
  readonly rejectOptional: true;
}

type Balance = Pick<OwnerStepVM, 'balanceLine' | 'balanceSummary' | 'pay'>;

function payOption(ctx: ViewContext, key: string, labelKey: TextKey, hint: string | null): readonly PayOption[] {
  const label = tx(ctx, labelKey);
  return label ? [{ key, label, hint }] : [];
}

/** The year only where the other half of the leave counts against another one. */
function summaryOf(ctx: ViewContext, detail: RequestDetail, before: number, after: number): string | null {
  const days = { before: dayCount(ctx, before), after: dayCount(ctx, after) };
  const year = detail.linked_part ? detail.from?.slice(0, 4) : undefined;
  return year ? tx(ctx, 'owner.balance_summary_year', { year, ...days }) : tx(ctx, 'owner.balance_summary', days);
}

/** Days beyond the balance are the owner's to give. */
function annualBalance(ctx: ViewContext, detail: RequestDetail): Balance {
  const { fromBalanceDays, beyondBalanceDays, payChoiceAllowed, balanceNow } = detail.owner;
  const from = oneDecimal(fromBalanceDays ?? detail.paid_days ?? 0);
  const beyond = oneDecimal(beyondBalanceDays ?? detail.unpaid_days ?? 0);
  const mayChoose = payChoiceAllowed && beyond > 0;
  const days = { from: dayCount(ctx, from), beyond: dayCount(ctx, beyond) };
  const option = (key: string, name: 'beyond_paid' | 'beyond_unpaid') =>
    payOption(ctx, key, `owner.pay_${name}`, tx(ctx, `owner.pay_${name}_hint`, days));
  return {
    balanceLine: mayChoose
      ? tx(ctx, 'owner.split_beyond', days)
      : tx(ctx, 'owner.split_all_from_balance', { days: days.from }),
    balanceSummary: balanceNow === null ? null : summaryOf(ctx, detail, balanceNow + from, balanceNow),
    pay: mayChoose ? [...option('beyond_paid', 'beyond_paid'), ...option('rules', 'beyond_unpaid')] : [],
  };
}

function otherBalance(ctx: ViewContext, detail: RequestDetail): Balance {
  const { balanceNow: balance, payChoiceAllowed } = detail.owner;
  const days = detail.working_days ?? 0;
  const fromBalance = Math.min(Math.max(balance ?? 0, 0), days);
  const show = (count: number) => dayCount(ctx, count);
  const split = { paid: show(fromBalance), unpaid: show(days - fromBalance) };

  function payOptions(): readonly PayOption[] {
    const rules =
      balance === null
        ? tx(ctx, 'owner.pay_rules_hint', { ...split, after: '' })
        : tx(ctx, 'owner.pay_rules_hint_after', { ...split, after: show(balance - fromBalance) });
    const allPaid =
      balance === null ? null : tx(ctx, 'owner.pay_all_paid_hint', { days: show(days), balance: show(balance - days) });
    const allUnpaid =
      balance === null
        ? tx(ctx, 'owner.pay_all_unpaid_hint', { days: show(days), after: '' })
        : tx(ctx, 'owner.pay_all_unpaid_hint_after', { days: show(days), after: show(balance) });
    return [
      ...payOption(ctx, 'rules', 'owner.pay_rules', rules),
      ...payOption(ctx, 'all_paid', 'owner.pay_all_paid', allPaid),
      ...payOption(ctx, 'all_unpaid', 'owner.pay_all_unpaid', allUnpaid),
    ];
  }

  const pay = payChoiceAllowed ? payOptions() : [];
  if (balance === null) return { pay, balanceLine: null, balanceSummary: null };
  // of the other leaves only a long one costs annual leave
  const after = detail.leave_type === 'long' ? balance - fromBalance : balance;
  const balanceSummary = summaryOf(ctx, detail, balance, after);
  const isUnsaid = pay.length > 0 && !balanceSummary;
  return {
    pay,
    balanceSummary,
    balanceLine: isUnsaid ? tx(ctx, 'owner.balance_before', { before: show(balance) }) : null,
  };
}

/** Null when the request does not wait for the owner's signature. */
export function ownerReviewVM(ctx: ViewContext, item: ApprovalRow | null): OwnerStepVM | null {
  const { status, actions, detail } = item ?? {};
  if (!detail?.owner.ownerStep || status !== 'pending_manager' || actions?.approve !== true) return null;
  const title = tx(ctx, 'owner.your_signature_step');
  if (!title) return null;
  const balance = detail.leave_type === 'annual' ? annualBalance(ctx, detail) : otherBalance(ctx, detail);
  return { title, body: tx(ctx, 'owner.signs_with_saved_signature'), rejectOptional: true, ...balance };
}
