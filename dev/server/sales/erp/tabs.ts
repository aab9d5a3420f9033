/*
 * Holds the tabs of the ERP sales screen, each a function from a slice to its totals and rows.
 * Most go through ranking, which groups the ledger lines by a key, sorts the groups and adds
 * targets, shares and growth. The monthly and returns tabs build their own rows. Tabs that show
 * people first check whether the caller may see them and answer with a hidden flag and a reason if
 * not.
 */
import { by } from '../../company/by';
import { addMonths, monthOf } from '../../company/calendar';
import { clientOf } from '../../company/clients';
import { type Line, total } from '../../company/ledger';
import { DEPOTS, PROVINCES, SALESMEN } from '../../company/places';
import { productOf } from '../../company/products';
import { monthAt } from '../../sampleTime';
import { growth, growthOf, inMoney, iqd, percent, seriesOf, shareOf } from '../blocks';
import { actionListOf } from '../rights';
import { previousOf, type Slice } from '../slice';
import { erpLines, erpTargets, headOf, standing } from './erpSlice';

const LARGEST_CUSTOMERS = 50;

/** The lines in groups, from the largest. */
function groupsOf<Key>(slice: Slice, lines: readonly Line[], keyOf: (line: Line) => Key) {
  // Without money the order goes by pieces, so that it does not give away which group earned more.
  return [...by(lines, keyOf)]
    .map(([key, own]) => ({ key, own, figures: total(own) }))
    .toSorted((a, b) => (slice.money ? b.figures.net - a.figures.net : b.figures.pieces - a.figures.pieces));
}

/** A tab whose rows add up to its totals. */
function ranking<Key>(
  slice: Slice,
  keyOf: (line: Line) => Key,
  describe: (key: Key, own: readonly Line[]) => object,
  narrow?: (key: Key) => Partial<Slice>,
) {
  // Rows and totals come from the same lines, which keeps their sums equal. Without `narrow` no
  // targets are passed on and the rows have none.
  const lines = erpLines(slice);
  // A key found only in the period before gets no row, as the rows follow the present lines.
  const [all, before] = [total(lines), by(erpLines(previousOf(slice)), keyOf)];
  const rows = groupsOf(slice, lines, keyOf).map(({ key, own, figures }) =>
    Object.assign(
      describe(key, own),
      standing(slice, figures, narrow && erpTargets({ ...slice, ...narrow(key) })),
      shareOf(slice, figures, all),
      growthOf(slice, figures, total(before.get(key) ?? [])),
    ),
  );
  return { ...headOf(slice, lines), rows };
}

function monthly(slice: Slice) {
  const months = seriesOf(slice);
  // Both years are read in one pass and grouped by month, so each row finds its own month and the
  // one twelve months before by key.
  const lines = by(
    erpLines({ ...slice, months: months.flatMap((month) => [month, addMonths(month, -12)]) }),
    ({ invoice }) => monthOf(invoice.day),
  );
  const rows = months.map((period) => {
    // Undefined when nothing was invoiced in that month, and then the ly_ fields are left out
    // instead of shown as 0.
    const lastYear = lines.get(addMonths(period, -12));
    const [now, ly] = [total(lines.get(period) ?? []), total(lastYear ?? [])];
    return Object.assign(
      { period, month: Number(period.slice(5)), ghost: period > monthAt(slice.state) },
      standing(slice, now, erpTargets({ ...slice, months: [period] })),
      lastYear && { ly_pieces: ly.pieces, ly_pieces_growth_pct: growth(now.pieces, ly.pieces) },
      lastYear && inMoney(slice, { ly_sales: iqd(ly.net), ly_growth_pct: growth(now.net, ly.net) }),
    );
  });
  // The totals cover the chosen months, while the rows cover the whole series.
  const own = erpLines(slice);
  const head = headOf(slice, own);
  // of all that the chosen brands sold
  const all = total(
    erpLines({ ...slice, provinces: undefined, store: undefined, skus: actionListOf(slice.person)?.skus }),
  );
  // The base drops the province, store and product filters but keeps the products of an action
  // list, so such a person's share is not measured against sales outside the list.
  const { pieces_share_pct, share_pct } = shareOf(slice, total(own), all);
  const totals = { ...head.totals, pieces_share_of_filtered_pct: pieces_share_pct, share_of_filtered_pct: share_pct };
  return { ...head, totals, year: slice.year, rows };
}

export function returnsOf(slice: Slice, lines: readonly Line[]) {
  // Return lines count as negative, so the total is already less by them and they are added back
  // for the rate. With 100 sold and 5 returned the total is 95, and the rate is 5 of 95 + 5, or
  // 5%.
  const back = total(lines.filter(({ invoice }) => invoice.status === 'return'));
  const returned_pieces = Math.abs(back.pieces);
  const rate_pct = percent(returned_pieces, total(lines).pieces + returned_pieces);
  return { returned_pieces, rate_pct, ...inMoney(slice, { returned_value: iqd(Math.abs(back.net)) }) };
}

function returns(slice: Slice) {
  const lines = erpLines(slice);
  // Grouped before filtering, because the rate needs the sales of the product as well as its
  // returns.
  const rows = [...by(lines, ({ sku }) => sku)]
    .map(([sku_code, own]) => Object.assign({ sku_code, name: productOf(sku_code).name }, returnsOf(slice, own)))
    .filter(({ returned_pieces }) => returned_pieces > 0)
    .toSorted((a, b) => b.returned_pieces - a.returned_pieces);
  const prior_rate_pct = returnsOf(slice, erpLines(previousOf(slice))).rate_pct;
  return { ...headOf(slice, lines), totals: { ...returnsOf(slice, lines), prior_rate_pct }, rows };
}

const NOT_FOR_ROLE = { hidden: true, reason: 'not_for_role' };
/**
 * Any one of the three is enough: sight of money, the level of supervisor, or an action list.
 */
const seesPeople = ({ money, person }: Slice) =>
  money || person.level === 'supervisor' || actionListOf(person) !== null;
/**
 * The cast only satisfies the compiler; a number that is not in SALESMEN gives undefined.
 */
const salesmanName = (no: string | null) => SALESMEN[no as keyof typeof SALESMEN];

function salesmen(slice: Slice) {
  if (!seesPeople(slice)) return NOT_FOR_ROLE;
  return ranking(
    slice,
    ({ invoice }) => invoice.seller,
    (no, own) => ({
      salesman_no: no,
      name: salesmanName(no),
      customers: actionListOf(slice.person) ? null : by(own, ({ invoice }) => invoice.customer).size,
    }),
  );
}

function customers(slice: Slice) {
  if (!seesPeople(slice)) return NOT_FOR_ROLE;
  // Tested after the role, so a person with an action list is told this reason and not the general
  // one.
  if (actionListOf(slice.person)) return { hidden: true, reason: 'action_list_scope' };
  const answer = ranking(
    slice,
    ({ invoice }) => clientOf(slice.state, invoice.customer)?.id ?? invoice.customer,
    (id, own) => {
      // The id is that of a client where one was found, and otherwise the customer key of the
      // invoice, which may be a depot's. The depot's name and account come first, then the
      // client's.
      const [client, depot] = [clientOf(slice.state, id), DEPOTS.find(({ key }) => key === id)];
      // The last line in ledger order that is not a return, so a return does not pass for the
      // latest sale. A customer with returns only has no date and no salesman.
      const last = own.findLast(({ invoice }) => invoice.status !== 'return')?.invoice;
      return {
        cust_acc: depot?.cust_acc ?? client?.cust_acc ?? id,
        name: depot?.name ?? { ar: client?.arabic_name ?? '', en: client?.name ?? '' },
        last_invoice_date: last?.day ?? null,
        salesman: last ? { name: salesmanName(last.seller) } : null,
      };
    },
  );
  // Cut only after ranking, so the totals and shares still cover all customers and the rows may
  // add up to less.
  return { ...answer, rows: answer.rows.slice(0, LARGEST_CUSTOMERS) };
}

export const salesTabs = {
  monthly,
  // Narrows the slice to one product for each row, which gives the row its own target.
  sku: (slice: Slice) =>
    ranking(
      slice,
      ({ sku }) => sku,
      (sku_code) => ({ sku_code, name: productOf(sku_code).name }),
      (sku) => ({ skus: [sku] }),
    ),
  // Passes no narrowing, so its rows show sales, share and growth without a target.
  province: (slice: Slice) =>
    ranking(
      slice,
      ({ invoice }) => invoice.province,
      (key) => ({ province: { key, name: PROVINCES[key] } }),
    ),
  returns,
  salesmen,
  customers,
};
