import { dmy } from '@/core/format/days';
import type { KeyAfter } from '@/core/lang/i18n';

import type { CollectTone } from './collectColors';

/** What a collector has reported of an invoice that will be paid late. */
export interface PaymentReport {
  /** "open", "escalated", "cm_handles", "extended", "stop_supply" or "withdrawn". */
  readonly status: string;
  readonly new_date: string | null;
  readonly at: string;
  /** It came before the last payment day. */
  readonly in_time: boolean;
}

interface ReportPill {
  readonly tone: CollectTone;
  readonly key: KeyAfter<'collect.'>;
  readonly date: string;
}

export function reportPill(report: PaymentReport | null | undefined): ReportPill | null {
  if (!report) return null;
  switch (report.status) {
    case 'withdrawn':
      return null;
    case 'extended':
      return { tone: 'green', key: 'rep_pill_extended', date: dmy(report.new_date) };
    case 'cm_handles':
      return { tone: 'quiet', key: 'rep_pill_handles', date: '' };
    case 'stop_supply':
      return { tone: 'red', key: 'rep_pill_stop', date: '' };
    default:
      return { tone: 'amber', key: 'rep_pill_reported', date: dmy(report.at) };
  }
}
