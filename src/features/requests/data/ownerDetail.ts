import { isRecord, type JsonRecord, numberOf, recordOf, textOf } from '@/core/feature/parse';

/** What the owner has to do with a request, and what he did. */
interface OwnerDetail {
  readonly ownerStep: boolean;
  readonly payChoice: string | null;
  readonly payChoiceAllowed: boolean;
  /** Days of leave. */
  readonly balanceNow: number | null;
  readonly fromBalanceDays: number | null;
  readonly beyondBalanceDays: number | null;
  readonly history: readonly JsonRecord[];
  /** The signed paper. */
  readonly document: JsonRecord | null;
}

export function parseOwnerDetail(raw: unknown): OwnerDetail {
  const { history, document, ...detail } = recordOf(raw);
  return {
    ownerStep: detail['owner_step'] === true,
    payChoice: textOf(detail['pay_choice']),
    payChoiceAllowed: detail['pay_choice_allowed'] === true,
    balanceNow: numberOf(detail['balance_now']),
    fromBalanceDays: numberOf(detail['from_balance_days']),
    beyondBalanceDays: numberOf(detail['beyond_balance_days']),
    history: Array.isArray(history) ? history.filter(isRecord) : [],
    document: isRecord(document) ? document : null,
  };
}
