/*
 * Builds the paths of the payslip, document and owner payroll pages, and maps push notifications
 * onto them. Rights or a missing server capability turn a link into null. A month enters a path
 * only in the form 2026-03: `monthFromLabel` turns a notification's label into it, and
 * `payrollPath` drops a text of another form.
 */
import { linkToRef, type PushLinks } from '@/core/nav/links';
import { pathOf, withQuery } from '@/core/net/paths';

const PAYROLL_PATH = '/payroll';
export const DOCUMENTS_PATH = '/documents';
export const UPLOAD_PATH = '/documents/upload';

export const payslipPath = (id: string): string => pathOf(PAYROLL_PATH, id);
export const documentPath = (id: string): string => pathOf(DOCUMENTS_PATH, id);
export const uploadEditPath = (rowId: string): string => withQuery(UPLOAD_PATH, { edit: rowId });

export interface PayrollRights {
  readonly payroll: boolean;
  readonly documents: boolean;
  readonly upload: boolean;
}

/** Each is null where the right is missing. */
export const payrollLinks = ({ payroll, documents, upload }: PayrollRights) => ({
  payslips: payroll ? PAYROLL_PATH : null,
  documents: documents ? DOCUMENTS_PATH : null,
  upload: documents && upload ? UPLOAD_PATH : null,
  payslip: (id: string) => (payroll && id ? payslipPath(id) : null),
  /** The document that a reference names, else the list. */
  hrInfo(ref?: string | null): string | null {
    // A null reference becomes an empty text, which does not match, and neither does `document:`
    // with nothing behind it: both end at the list. `document:42` gives the id 42.
    const id = /^document:(.+)$/s.exec(ref ?? '')?.[1];
    if (!documents) return null;
    return id ? documentPath(id) : DOCUMENTS_PATH;
  },
});

/** The owner's page, in the app and at the server. */
export const OWNER_PAYROLL_PATH = '/owner/payroll';
export const OWNER_PAYROLL_CAPABILITY = 'owner.payroll';

export const PAYROLL_READY_KIND = 'payroll_month_ready';
export const PAYROLL_APPROVED_KIND = 'payroll_month_approved';
const PAYROLL_READY_PUSH_KIND = 'payroll.ready';

/**
 * The year comes first and the month has two digits, so valid months compare as texts in order of
 * time: 2025-12 is below 2026-01. `recordOpenedMonth` relies on that.
 */
export const isMonth = (text: unknown): text is string =>
  typeof text === 'string' && /^\d{4}-(0[1-9]|1[0-2])$/.test(text);

/** Without a month the server picks the open one. */
export const payrollPath = (month: string | null | undefined): string =>
  withQuery(OWNER_PAYROLL_PATH, { month: isMonth(month) ? month : null });

/** Notifications write 2026-03 as 03/2026. */
function monthFromLabel(label: unknown): string | null {
  // Without a match the empty array leaves `month` undefined, so 13/2026 gives null while 03/2026
  // gives 2026-03.
  const [, month, year] = (typeof label === 'string' && /^(0[1-9]|1[0-2])\/(\d{4})$/.exec(label.trim())) || [];
  return month ? `${year}-${month}` : null;
}

const payrollReadyPath = (params: { readonly month?: unknown }, served: boolean): string | null =>
  served ? payrollPath(monthFromLabel(params.month)) : null;

const toItsMonth: PushLinks[string] = (push, _ref, { serves }) =>
  payrollReadyPath(push, serves(OWNER_PAYROLL_CAPABILITY));

export const payrollPushLinks: PushLinks = {
  'payslip.ready': linkToRef('payslip', PAYROLL_PATH),
  'document.added': linkToRef('document', DOCUMENTS_PATH),
  // Passes no month on, so this kind opens the month that the server picks.
  [PAYROLL_READY_PUSH_KIND]: (_push, _ref, { serves }) => payrollReadyPath({}, serves(OWNER_PAYROLL_CAPABILITY)),
  [PAYROLL_READY_KIND]: toItsMonth,
  [PAYROLL_APPROVED_KIND]: toItsMonth,
};
