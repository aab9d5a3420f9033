import type { State } from '../area';
import { dayAt, isoAt } from '../sampleTime';

const CUSTOMERS = ['مذخر دجلة', 'مذخر الرافدين', 'صيدلية الشفاء', 'مذخر بابل', 'صيدلية النور', 'مذخر الفرات'];
const BY = 'حسين جبار';
const MANAGER = 'ليلى سامي';

const RETURNS = ['pending_cm', 'pending_cm', 'pending_owner', 'pending_cm', ...Array<string>(7).fill('approved')];
const REPORTS = [
  ['open', 'wants_time'],
  ['escalated', 'refuses_pay'],
  ['extended', 'wants_time'],
] as const;

/** The collector's requests of the last days, the newest first. */
export function sampleRequests(state: State) {
  const request = (i: number) => ({
    customer: CUSTOMERS[i % CUSTOMERS.length],
    cust_acc: String(41_020 + 7 * (i % CUSTOMERS.length)),
    by: BY,
    at: isoAt(state, -1 - i, '10:30'),
  });
  const invoice = (i: number) => ({ inv_no: String(88_412 - 131 * i), inv_date: dayAt(state, -40 - 3 * i) });
  const returned = (status: string, i: number) => ({
    ...request(i),
    ...invoice(i),
    id: 140 - i,
    ret_no: `R-${140 - i}`,
    status,
    pieces: 12 + 6 * i,
    value_iqd: (12 + 6 * i) * 7250,
    cm: MANAGER,
    alpha: i > 5 ? 'entered' : null,
  });
  const reported = ([status, reason]: (typeof REPORTS)[number], i: number) => ({
    ...request(i),
    ...invoice(i),
    id: 31 - i,
    status,
    reason,
    remaining_iqd: 1_450_000 + 320_000 * i,
    cm: MANAGER,
    decided_by: status === 'extended' ? MANAGER : null,
    new_date: status === 'extended' ? dayAt(state, 14) : null,
  });
  return {
    returns: RETURNS.map(returned),
    reports: REPORTS.map(reported),
    discounts: [
      {
        ...request(1),
        id: 9,
        status: 'pending',
        owed_iqd: 12_400_000,
        paying_iqd: 8_000_000,
        current_pct: 2,
        wanted_pct: 3.5,
        approved_pct: null,
        discount_iqd: 280_000,
        remaining_after_iqd: 4_120_000,
        note: 'يسدد نقداً هذا الأسبوع',
        decided_by: null,
        decided_at: null,
        owner_note: null,
      },
    ],
  };
}
