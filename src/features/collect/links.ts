/*
 * Holds the routes of the collect area and builds the paths that carry an id or a query. It also
 * turns a push notification into one of these paths, trying the record it names first, then the
 * beginning of its kind, and last the area's front page.
 */
import type { PushLink, PushLinks } from '@/core/nav/links';
import { pathOf, withQuery } from '@/core/net/paths';

export const COLLECT_PATH = '/collect';
export const COLLECT_CALENDAR_PATH = '/collect/calendar';
export const COLLECT_STOCK_PATH = '/collect/stock';
export const COLLECT_WHOLESALERS_PATH = '/collect/wholesalers';
export const COLLECT_DEBTS_PATH = '/collect/debts';
export const COLLECT_TEAM_PATH = '/collect/team';
export const COLLECT_SEARCH_PATH = '/collect/search';
export const COLLECT_EXPIRY_PATH = '/collect/expiry';
export const COLLECT_PRINTER_PATH = '/collect/printer';
export const COLLECT_DISCOUNTS_PATH = '/collect/discounts';
export const COLLECT_DISCOUNT_NEW_PATH = '/collect/discounts/new';
export const COLLECT_REPORTS_PATH = '/collect/reports';
export const COLLECT_RETURNS_PATH = '/collect/returns';

type Id = number | string;

export const collectAccountsPath = (salesman?: number): string => withQuery('/collect/accounts', { salesman });
export const collectAccountPath = (acc: string): string => pathOf('/collect/account', acc);
export const collectVisitPath = (acc: string): string => pathOf('/collect/visit', acc);
export const collectPayPath = (acc: string): string => pathOf('/collect/pay', acc);
export const collectInvoicePath = (key: string): string => pathOf('/collect/invoice', key);
export const collectInvoicePaperPath = (key: string): string => pathOf('/collect/invoice-paper', key);
export const collectReceiptPath = (id: Id): string => pathOf('/collect/receipt', id);
export const collectDiscountPath = (id: Id): string => pathOf(COLLECT_DISCOUNTS_PATH, id);
export const collectReportPath = (id: Id): string => pathOf(COLLECT_REPORTS_PATH, id);
export const collectReturnPath = (id: Id): string => pathOf(COLLECT_RETURNS_PATH, id);
export const collectReturnFormPath = (key: string): string => pathOf('/collect/returns/new', key);
/**
 * The type demands an account or a client, so the history cannot be asked for with neither.
 */
export const collectReturnsHistoryPath = (of: { acc: string } | { client: string }): string =>
  withQuery('/collect/returns/history', of);
export const collectPaidPath = (period: { from: string; to: string; s?: number }): string =>
  withQuery('/collect/paid', period);

/**
 * Keyed by the `type` in a notification's ref. A type that is not listed finds nothing, and the
 * search goes on by kind.
 */
const BY_REF = new Map([
  ['discount', collectDiscountPath],
  ['report', collectReportPath],
  ['return', collectReturnPath],
  ['receipt', collectReceiptPath],
  ['invoice', collectInvoicePath],
  ['account', collectAccountPath],
]);
/** The lists of requests, by the word after "collection." with which their notifications begin. */
const LISTS = { discount: COLLECT_DISCOUNTS_PATH, report: COLLECT_REPORTS_PATH, return: COLLECT_RETURNS_PATH } as const;

/**
 * A ref with type 'return' and id 7 opens that return. Without a ref, a kind that begins with
 * "collection.report" opens the list of reports, and one that begins with none of the three words
 * opens COLLECT_PATH. No word in LISTS is the beginning of another, so their order does not
 * matter.
 */
const collectPushPath: PushLink = ({ kind }, ref) =>
  (ref && BY_REF.get(ref.type)?.(ref.id)) ??
  Object.entries(LISTS).find(([word]) => kind.startsWith(`collection.${word}`))?.[1] ??
  COLLECT_PATH;

/**
 * One entry is enough, as collectPushPath tells the kinds apart itself.
 */
export const collectPushLinks: PushLinks = { 'collection.*': collectPushPath };
