import type { ViewContext } from '@/core/format/viewContext';

import type { HubRow } from './hubRow';

export type GroupKey =
  | 'requests'
  | 'work'
  | 'field'
  | 'my_team'
  | 'sales'
  | 'collect'
  | 'hr_admin'
  | 'company'
  | 'settings';

/** Each is null where the server does not grant it. */
export interface PayrollLinks {
  readonly payslips: string | null;
  readonly documents: string | null;
  readonly payslip: (id: string) => string | null;
}
export const NO_PAYROLL_LINKS: PayrollLinks = { payslips: null, documents: null, payslip: () => null };

/** What an area of the app adds to the Services tab. */
export interface Area {
  /** Made with `item`. The group "settings" is only on the page of those who have nothing but their work. */
  readonly rows?: Partial<Record<GroupKey, readonly HubRow[]>>;
  /** Offered to "most used". */
  readonly tiles?: readonly HubRow[];
  /** It also stands in a preview, where nothing may be read from the phone. */
  readonly preview?: true;

  // each of these is set by one area alone, and the tab makes the rest of it
  /** Gives the payslip's slide and tile, and the card of the documents. */
  readonly payroll?: PayrollLinks;
  /** The newest payslip that the employee has opened, as 2026-05. */
  readonly openedMonth?: string | null;
  /** The digital card, which the banner opens, and the list of colleagues. */
  readonly people?: { readonly card: string | null; readonly directory: string | null };
  /** The employee has the group "work" and their account, and nothing else. */
  readonly workOnly?: boolean;
}

/** An area's own hook: it knows what the server grants, and how things stand. The tab is built anew for a new record. */
export type UseArea = (ctx: ViewContext) => Area;
