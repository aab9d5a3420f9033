/*
 * Turns the raw answers about runs, shares and customers into typed objects, so that the rest of
 * the code need not check them. A body that is no record gives null, which tells an unusable
 * answer from an empty one. Below that level a bad member falls back to an empty text, 0 or null,
 * and small readers for payer, share and pieces are combined into the larger rows.
 */
import { isRecord, type JsonRecord, listOf, numberOf, recordOf, textOf } from '@/core/feature/parse';

// A member that does not fit is empty. No row is left out for it: the order of the rows is the ranking.

const words = (value: unknown): string => textOf(value) ?? '';
/**
 * A missing number and a real 0 look the same afterwards. Where the difference counts, numberOf is
 * used directly and null is kept.
 */
const figure = (value: unknown): number => numberOf(value) ?? 0;
/**
 * Null is given only for an element that is no record. A record with nothing usable in it still
 * becomes a row of empty values.
 */
const rowsOf = <Row>(value: unknown, read: (row: JsonRecord) => Row): readonly Row[] =>
  listOf(value, (row) => (isRecord(row) ? read(row) : null));

function runOf(run: JsonRecord) {
  const { invoices, returns, foc } = recordOf(run['totals']);
  return {
    id: words(run['id']),
    /** "lm" for a whole month; any other is a daily report. */
    kind: words(run['kind']),
    reportDate: words(run['reportDate']),
    periodFrom: words(run['periodFrom']),
    periodTo: words(run['periodTo']),
    status: words(run['status']),
    /** Pieces; what came back is negative. */
    totals: { invoices: figure(invoices), returns: figure(returns), foc: figure(foc) },
    files: rowsOf(run['files'], ({ name, rows }) => ({ name: words(name), rows: figure(rows) })),
    errors: listOf(run['errors'], textOf),
    sentAt: textOf(run['sentAt']),
  };
}
/**
 * The types are taken from the readers, so a member added or renamed there changes the type as
 * well.
 */
export type EgoRun = ReturnType<typeof runOf>;

/**
 * Only a literal true turns sending on: "true", 1 or a missing member all read as false.
 */
export const overviewOf = (body: unknown) =>
  isRecord(body)
    ? {
        sendingEnabled: body['sendingEnabled'] === true,
        current: rowsOf(body['current'], runOf),
        runs: rowsOf(body['runs'], runOf),
      }
    : null;
export type EgoOverview = NonNullable<ReturnType<typeof overviewOf>>;

/** Percentages of all pieces. Without a plan there is no target, or one of 0. */
export interface Share {
  readonly share: number;
  readonly targetShare: number | null;
}

/**
 * A row with share 12.5 and no target gives { share: 12.5, targetShare: null }. Reading the target
 * with figure would make it 0 and hide that none was sent.
 */
const shareOf = ({ share, targetShare }: JsonRecord): Share => ({
  share: figure(share),
  targetShare: numberOf(targetShare),
});
/**
 * The name may be null, so whoever shows it needs something to put in its place; the id and the
 * province are at least an empty text.
 */
const payerOf = ({ payerId, customerName, province }: JsonRecord) => ({
  payerId: words(payerId),
  customerName: textOf(customerName),
  province: words(province),
});
const piecesIn = ({ invoices, returns }: JsonRecord) => ({ invoices: figure(invoices), returns: figure(returns) });

/**
 * The net is read as it was sent and not worked out from other members.
 */
const customerShareOf = (row: JsonRecord) => ({ ...payerOf(row), ...shareOf(row), net: figure(row['net']) });
export type EgoCustomerShare = ReturnType<typeof customerShareOf>;

export function statsOf(body: unknown) {
  if (!isRecord(body)) return null;
  const { net, returns, foc, customers } = recordOf(body['total']);
  return {
    from: words(body['from']),
    to: words(body['to']),
    total: { net: figure(net), returns: figure(returns), foc: figure(foc), customers: figure(customers) },
    channels: rowsOf(body['channels'], (row) => ({
      ...shareOf(row),
      channel: words(row['channel']),
      customers: figure(row['customers']),
    })),
    provinces: rowsOf(body['provinces'], (row) => ({
      ...shareOf(row),
      province: words(row['province']),
      customers: figure(row['customers']),
      net: figure(row['net']),
    })),
    /** The largest first. */
    customers: rowsOf(body['customers'], customerShareOf),
  };
}
export type EgoStats = NonNullable<ReturnType<typeof statsOf>>;

/**
 * The three readers take different members from the same flat row, so none of the spreads
 * overwrites another.
 */
const customerOf = (row: JsonRecord) => ({
  ...payerOf(row),
  ...shareOf(row),
  ...piecesIn(row),
  channel: words(row['channel']),
  foc: figure(row['foc']),
});
export type EgoCustomer = ReturnType<typeof customerOf>;

export const customersOf = (body: unknown): readonly EgoCustomer[] | null =>
  isRecord(body) ? rowsOf(body['customers'], customerOf) : null;

/**
 * A review is a full customer with more on top, so a change to customerOf shows up here too. The
 * achieved shares fall back to 0, unlike targetShare, which can be null.
 */
const reviewIn = (row: JsonRecord) => ({
  ...customerOf(row),
  rank: figure(row['rank']),
  products: rowsOf(row['products'], (product) => ({
    ...piecesIn(product),
    material: words(product['material']),
    productName: textOf(product['productName']),
    /** The part of this customer's pieces, in percent. */
    achievedShare: figure(product['achievedShare']),
  })),
  days: rowsOf(row['days'], (day) => ({ ...piecesIn(day), date: words(day['date']) })),
  peers: rowsOf(row['peers'], (peer) => ({
    ...payerOf(peer),
    pieces: figure(peer['pieces']),
    achievedShare: figure(peer['achievedShare']),
  })),
});
export type EgoReview = ReturnType<typeof reviewIn>;

/** `review` is null for a customer whom the principal does not have in that month. */
export function reviewOf(body: unknown): { readonly review: EgoReview | null } | null {
  if (!isRecord(body)) return null;
  const { review } = body;
  // There are two kinds of nothing. A body such as "oops" gives null as a whole, while { review:
  // null } gives an object whose review is null, so callers have to check both levels.
  return { review: isRecord(review) ? reviewIn(review) : null };
}
