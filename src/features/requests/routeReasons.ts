import { lookUp } from '@/core/feature/lookUp';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { RouteStep } from './approvalRows';

type Steps = readonly Pick<RouteStep, 'step'>[];

const hasStep = (route: Steps, name: string): boolean => route.some(({ step }) => step === name);

interface RequesterLine {
  readonly key: TextKey;
  /** Whether the line is true of the route. */
  readonly when?: 'hr' | 'no_hr' | 'manager_alone' | 'hr_alone';
  /** The form says the same in another way. */
  readonly sentOnly?: true;
}

const REQUESTER_LINES: Readonly<Record<string, RequesterLine>> = {
  short_rule_within: { key: 'services.2_days_or_less_a_month', when: 'no_hr' },
  short_rule_over: { key: 'services.more_than_2_days_a_month', when: 'hr' },
  unpaid_manager_final: { key: 'services.reason_unpaid_manager_final', when: 'manager_alone' },
  unpaid_needs_hr: { key: 'services.reason_unpaid_manager_then_hr', when: 'hr' },
  kind_needs_hr: { key: 'services.reason_kind_needs_hr', when: 'hr' },
  long_needs_hr: { key: 'services.reason_long_needs_hr', when: 'hr' },
  no_manager: { key: 'services.reason_no_manager', when: 'hr_alone' },
  over_balance: { key: 'services.reason_over_balance_sent', when: 'hr', sentOnly: true },
  signed_paper: { key: 'services.signed_paper_note', when: 'hr', sentOnly: true },
  special_country_manager: { key: 'services.reason_special_country_manager' },
  activity_country_manager: { key: 'services.reason_activity_country_manager' },
  activity_auto: { key: 'services.reason_activity_auto' },
  day_off: { key: 'services.reason_day_off' },
};

function isTrueOf(route: Steps, when: RequesterLine['when']): boolean {
  const [hr, manager] = [hasStep(route, 'hr'), hasStep(route, 'manager')];
  switch (when) {
    case 'hr':
      return hr;
    case 'no_hr':
      return !hr;
    case 'manager_alone':
      return manager && !hr;
    case 'hr_alone':
      return hr && !manager;
    default:
      return true;
  }
}

/** Tells the requester why the request takes its way. `quote`: it was not sent yet. */
export function reasonLines(
  ctx: ViewContext,
  reasons: readonly string[] | null | undefined,
  route: Steps,
  mode: 'quote' | 'sent' = 'quote',
): readonly string[] {
  const texts = (reasons ?? []).map((code) => {
    const line = lookUp(REQUESTER_LINES, code);
    const isSaid = line && (mode === 'sent' || !line.sentOnly) && isTrueOf(route, line.when);
    return isSaid ? tx(ctx, line.key) : null;
  });
  return [...new Set(texts.filter((text) => text !== null))];
}

/** Where a request stands on its way. */
interface RouteFlags {
  /** After the step that is open now. */
  readonly hrFollows: boolean;
  readonly nowIsHr: boolean;
  readonly hasHr: boolean;
  readonly hasManager: boolean;
}

/** The same reasons, told to who decides. */
export const REASON_LINE: Readonly<Record<string, TextKey>> = {
  short_rule_within: 'inbox.reason_short_rule_within',
  short_rule_over: 'inbox.reason_short_rule_over',
  unpaid_manager_final: 'inbox.reason_unpaid_manager_final',
  unpaid_needs_hr: 'inbox.reason_unpaid_manager_then_hr',
  kind_needs_hr: 'inbox.reason_kind_needs_hr',
  long_needs_hr: 'inbox.reason_long_needs_hr',
  no_manager: 'inbox.reason_no_manager',
  over_balance: 'inbox.reason_over_balance',
  signed_paper: 'inbox.reason_signed_paper',
  special_country_manager: 'inbox.reason_special_country_manager',
  activity_country_manager: 'inbox.reason_activity_country_manager',
  activity_auto: 'inbox.reason_activity_auto',
  day_off: 'inbox.reason_day_off',
  cm_blocked_day: 'inbox.reason_cm_blocked_day',
  cm_day_full: 'inbox.reason_cm_day_full',
};

/** Whether a reason is true of the step that is open now: one for an earlier step would mislead. */
export function reasonAgrees(code: string, { hrFollows, nowIsHr, hasHr, hasManager }: RouteFlags): boolean {
  switch (code) {
    case 'short_rule_within':
    case 'unpaid_manager_final':
      return !hrFollows && !nowIsHr;
    case 'short_rule_over':
    case 'unpaid_needs_hr':
    case 'kind_needs_hr':
    case 'long_needs_hr':
      return hrFollows;
    case 'no_manager':
      return nowIsHr && !hasManager;
    case 'over_balance':
    case 'signed_paper':
      return hasHr;
    default:
      return Object.hasOwn(REASON_LINE, code);
  }
}
