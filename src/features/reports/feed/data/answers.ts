import { isRecord, type JsonRecord, listOf, recordOf, textOf } from '@/core/feature/parse';

// What the server says of the feed is taken as it is. Only a list that is missing becomes an empty one: the screens walk it.

export interface EgoRun {
  readonly id: string;
  /** "lm" for a whole month; any other is a daily report. */
  readonly kind: string;
  readonly reportDate: string;
  readonly periodFrom: string;
  readonly periodTo: string;
  readonly status: string;
  /** Pieces; what came back is negative. */
  readonly totals?: { readonly invoices: number; readonly returns: number; readonly foc: number };
  readonly files: readonly { readonly name: string; readonly rows: number }[];
  readonly errors: readonly string[];
  readonly sentAt?: string | null;
}

export interface EgoOverview {
  readonly sendingEnabled: boolean;
  readonly current: readonly EgoRun[];
  readonly runs: readonly EgoRun[];
}

/** Percentages of all pieces. Without a plan there is no target, or one of 0. */
export interface Share {
  readonly share: number;
  readonly targetShare: number | null;
}

export interface EgoCustomerShare extends Share {
  readonly payerId: string;
  readonly customerName: string | null;
  readonly province: string;
  readonly net: number;
}

export interface EgoStats {
  readonly from: string;
  readonly to: string;
  readonly total: { readonly net: number; readonly returns: number; readonly foc: number; readonly customers: number };
  readonly channels: readonly (Share & { readonly channel: string; readonly customers: number })[];
  readonly provinces: readonly (Share & {
    readonly province: string;
    readonly customers: number;
    readonly net: number;
  })[];
  /** The largest first. */
  readonly customers: readonly EgoCustomerShare[];
}

interface Pieces {
  readonly invoices: number;
  readonly returns: number;
}

export interface EgoCustomer extends Share, Pieces {
  readonly payerId: string;
  readonly customerName: string | null;
  readonly province: string;
  readonly channel: string;
  readonly foc: number;
}

export interface EgoReview extends EgoCustomer {
  readonly rank: number;
  readonly products: readonly (Pieces & {
    readonly material: string;
    readonly productName: string | null;
    /** The part of this customer's pieces, in percent. */
    readonly achievedShare: number;
  })[];
  readonly days: readonly (Pieces & { readonly date: string })[];
  readonly peers: readonly {
    readonly payerId: string;
    readonly customerName: string | null;
    readonly pieces: number;
    readonly achievedShare: number;
  }[];
}

const rowsOf = (value: unknown): readonly JsonRecord[] => listOf(value, (row) => (isRecord(row) ? row : null));

/** The record with these members as lists, whatever is there. */
const withLists = (value: unknown, ...names: readonly string[]): JsonRecord => ({
  ...recordOf(value),
  ...Object.fromEntries(names.map((name) => [name, rowsOf(recordOf(value)[name])])),
});

const runsOf = (value: unknown) =>
  rowsOf(value).map((run) => Object.assign({}, withLists(run, 'files'), { errors: listOf(run['errors'], textOf) }));

export const overviewOf = (body: unknown): EgoOverview | null =>
  isRecord(body)
    ? ({ ...body, current: runsOf(body['current']), runs: runsOf(body['runs']) } as unknown as EgoOverview)
    : null;

export const statsOf = (body: unknown): EgoStats | null =>
  isRecord(body)
    ? ({
        ...withLists(body, 'channels', 'provinces', 'customers'),
        total: recordOf(body['total']),
      } as unknown as EgoStats)
    : null;

export const customersOf = (body: unknown): readonly EgoCustomer[] | null =>
  isRecord(body) ? (rowsOf(body['customers']) as unknown as EgoCustomer[]) : null;

/** `review` is null for a customer whom the principal does not have in that month. */
export const reviewOf = (body: unknown): { readonly review: EgoReview | null } | null => {
  if (!isRecord(body)) return null;
  const { review } = body;
  return {
    review: isRecord(review) ? (withLists(review, 'products', 'days', 'peers') as unknown as EgoReview) : null,
  };
};
