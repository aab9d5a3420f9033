import { type JsonRecord, numberOf, recordOf, recordOrNull, trimmedOf } from '@/core/feature/parse';
import { isolateRuns } from '@/core/format/bidi';
import { baghdadParts, monthName } from '@/core/format/dates';
import { baghdadDay } from '@/core/format/days';
import { formatNumber, formatPercent, formatPieces } from '@/core/format/numbers';
import { isRuleCode } from '@/features/field/flagReason';
import type { IconName } from '@/ui/icon/glyphs';

import { counted, moneyCopy, storeCopy, whole } from '../copy/amounts';
import { type FoundersCopy, joinCopy, msg, text } from '../copy/copy';
import { monthYear, shortDate } from '../copy/dates';
import { ruleCopy } from '../copy/ruleCopy';
import type { AlertKind } from '../data/alertKinds';
import { storeOf, STORES } from '../data/readers';
import type { FilledTone } from '../kit/tones';
import type { FoundersAlert } from './alert';

/** How an alert is said, wherever it stands. */
export interface AlertCopy {
  readonly icon: IconName;
  readonly tone: FilledTone;
  /** The small label at the end of its row. */
  readonly pill: FoundersCopy;
  readonly title: FoundersCopy;
  readonly sub: FoundersCopy | null;
}

export const KIND_ICON: Readonly<Record<AlertKind, IconName>> = {
  stock_runout: 'box',
  expiry_sellby: 'clock',
  debt_overdue: 'cash',
  target_pace: 'target',
  visit_flags: 'walk',
  pharmacies_stopped: 'store',
  approvals_pending: 'check',
};

const TONES = new Map<number, FilledTone>([
  [1, 'bad'],
  [2, 'warn'],
  [3, 'info'],
]);
const severityTone = (severity: number): FilledTone => TONES.get(severity) ?? 'stone';

const PILLS = new Map([
  [1, 'sev_urgent' as const],
  [2, 'sev_watch' as const],
  [3, 'sev_look' as const],
]);
const severityPill = (severity: number): FoundersCopy => msg(PILLS.get(severity) ?? 'sev_info');

/** So far a store may be behind the expected part of its target before it is said. */
const PACE_BEHIND_POINTS = 10;
const APPROVALS = ['leave', 'reimbursement', 'hr_request', 'bonus'] as const;

type Words = Pick<AlertCopy, 'title' | 'sub'> & Partial<Pick<AlertCopy, 'pill'>>;

/** The server's names may be in the other language. */
const nameOf = (value: unknown, lang: string): string => isolateRuns(trimmedOf(value) ?? '—', lang);
function storeIn(facts: JsonRecord): FoundersCopy | null {
  const store = storeOf(facts['store']);
  return store && storeCopy(store);
}

/** Each fact may be missing: the text then says less, and never something else. */
const WORDS: Readonly<Record<AlertKind, (facts: JsonRecord, lang: string, now: number) => Words>> = {
  stock_runout(facts, lang) {
    const [item, days, po] = [
      nameOf(facts['item_name'], lang),
      whole(facts['days_left']),
      whole(facts['next_po_days']),
    ];
    let title = msg('alert_stock_low', { item });
    if (days !== null)
      title = days > 0 ? counted(lang, 'alert_stock_runout', days, { item }) : msg('alert_stock_out', { item });
    let shipment = msg('alert_stock_no_po');
    if (po !== null) shipment = po < 0 ? msg('shipment_overdue') : counted(lang, 'alert_stock_po', po);
    return { title, sub: joinCopy([storeIn(facts), shipment]) };
  },
  expiry_sellby(facts, lang, now) {
    const [item, sellBy] = [nameOf(facts['item_name'], lang), trimmedOf(facts['sell_by'])];
    const [date, expiry, left] = [
      shortDate(lang, sellBy),
      monthYear(lang, trimmedOf(facts['exp_date'])),
      whole(facts['qty_left']),
    ];
    const hasPassed = sellBy !== null && sellBy.slice(0, 10) < baghdadDay(now);
    return {
      title: date && !hasPassed ? msg('alert_expiry', { item, date }) : msg('alert_expiry_passed', { item }),
      sub: joinCopy([
        left === null ? null : msg('qty_left', { qty: formatPieces(left, lang) }),
        expiry ? msg('expires', { date: expiry }) : null,
        storeIn(facts),
      ]),
    };
  },
  debt_overdue(facts, lang) {
    const [customer, amount] = [nameOf(facts['customer'], lang), numberOf(facts['amount_iqd'])];
    const [days, paid] = [whole(facts['days_overdue']), shortDate(lang, trimmedOf(facts['last_payment']))];
    return {
      title:
        amount === null
          ? msg('alert_debt_some', { customer })
          : msg('alert_debt', { customer, amount: moneyCopy(lang, amount) }),
      sub: joinCopy([
        days === null ? null : counted(lang, 'days_overdue', days),
        paid ? msg('last_payment', { date: paid }) : msg('no_payment'),
      ]),
    };
  },
  target_pace(facts, lang, now) {
    const [brand, behind] = [nameOf(facts['brand'], lang), whole(facts['behind_pct'])];
    const month = monthName(baghdadParts(now)?.month ?? 0, lang);
    return {
      title:
        behind === null
          ? msg('alert_pace_some', { brand, month })
          : msg('alert_pace', { brand, month, pct: formatPercent(behind, lang) }),
      sub: joinCopy(
        STORES.map((code) => {
          const own = recordOrNull(recordOf(facts['stores'])[code]);
          const [pct, pace] = [numberOf(own?.['pct']), numberOf(own?.['pace'])];
          if (pct === null || pace === null) return null;
          const store = storeCopy(code);
          return msg(pace - pct >= PACE_BEHIND_POINTS ? 'pace_store_behind' : 'pace_store_on_track', { store });
        }),
      ),
    };
  },
  visit_flags(facts, lang) {
    const [reps, visits, rule] = [whole(facts['reps']), whole(facts['visits']), trimmedOf(facts['rule_top'])];
    return {
      title: reps === null ? msg('alert_visits_some') : counted(lang, 'alert_visits', reps),
      sub: joinCopy([
        visits === null ? null : counted(lang, 'flagged_visits_week', visits),
        isRuleCode(rule) ? msg('mostly', { rule: ruleCopy(rule) }) : null,
      ]),
    };
  },
  pharmacies_stopped(facts, lang) {
    const [brand, stopped, days] = [nameOf(facts['brand'], lang), whole(facts['pharmacies']), whole(facts['days'])];
    return {
      title:
        stopped === null ? msg('alert_stopped_some', { brand }) : counted(lang, 'alert_stopped', stopped, { brand }),
      sub: joinCopy([
        days === null ? null : msg('no_order_for', { days: formatNumber(days, lang) }),
        msg('source_vendaro'),
      ]),
    };
  },
  approvals_pending(facts, lang) {
    const [total, types] = [whole(facts['total']), recordOrNull(facts['by_type'])];
    const sub = joinCopy(
      APPROVALS.map((type) => {
        const waiting = whole(types?.[type]) ?? 0;
        return waiting > 0 ? counted(lang, `approvals_${type}`, waiting) : null;
      }),
    );
    if (total === null) return { title: msg('alert_approvals_some'), sub };
    return { title: counted(lang, 'alert_approvals', total), sub, pill: text(formatNumber(total, lang)) };
  },
};

export const alertCopy = ({ kind, severity, facts }: FoundersAlert, lang: string, now: number): AlertCopy => ({
  icon: KIND_ICON[kind],
  tone: severityTone(severity),
  pill: severityPill(severity),
  ...WORDS[kind](facts, lang, now),
});
