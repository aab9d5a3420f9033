/*
 * Handles requests for free medical samples, from the choice of items to the batches handed out. A
 * manager files pieces per item for this month or the next, the owner sees them beside the stock
 * and the last approved request, and an approval names the batches and lowers their quantities.
 * The stock is built once for each state and changed in place, so every later reading sees what is
 * left. At most one request per brand and month can be approved, which is checked both at filing
 * and at approval.
 */
import { type Json, type State, perState } from '../area';
import { addMonths } from '../company/calendar';
import { refuse, refuseFields } from '../http/refuse';
import type { Person } from '../people';
import { dayAt, monthAt } from '../sampleTime';
import { type Kind, everyAsked, lastApproved } from './family';

interface Batch {
  readonly store_no: number;
  readonly batch_no: string;
  readonly exp_date: string;
  readonly sellable: boolean;
  readonly location: string | null;
  /**
   * The only member that changes: an approval takes the issued pieces off it.
   */
  qty: number;
}

interface Sample {
  readonly item_no: string;
  readonly name: string;
  readonly brand: string;
  readonly batches: readonly Batch[];
}

const stockOf = perState((state: State): readonly Sample[] => {
  const batch = (store_no: number, batch_no: string, days: number, qty: number, sellable = true): Batch => ({
    store_no,
    batch_no,
    exp_date: dayAt(state, days),
    sellable,
    location: store_no === 10 ? 'A-04' : null,
    qty,
  });
  const sample = (item_no: string, name: string, brand: string, ...batches: readonly Batch[]): Sample => ({
    item_no,
    name,
    brand,
    batches,
  });
  return [
    sample(
      'CRD-S5',
      'Cardeva 5 mg, 7 tablets',
      'b-cardeva',
      batch(10, 'C5-2291', 150, 40),
      batch(20, 'C5-2304', 420, 260),
    ),
    sample('CRD-S10', 'Cardeva 10 mg, 7 tablets', 'b-cardeva', batch(10, 'C10-1187', 300, 120)),
    sample('CRD-SP', 'Cardeva Plus, 7 tablets', 'b-cardeva', batch(10, 'CP-0410', 20, 30, false)),
    sample('GST-S20', 'Gastera 20 mg, 5 capsules', 'b-gastera', batch(20, 'G20-7742', 240, 180)),
    sample(
      'DRM-S15',
      'Dermalin cream, 5 g',
      'b-dermalin',
      batch(10, 'D15-3310', 500, 90),
      batch(30, 'D15-3325', 610, 75),
    ),
  ];
});

/**
 * Counts sellable batches alone. CRD-S5 starts with 40 + 260 = 300, while CRD-SP shows 0 because
 * its 30 pieces may not be given out.
 */
const given = (sample: Sample): number =>
  sample.batches.reduce((sum, { qty, sellable }) => sum + (sellable ? qty : 0), 0);

interface Line {
  readonly item_no: string;
  readonly name: string;
  readonly asked: number;
  readonly approved: number | null;
  readonly batches: readonly Json[] | null;
}
const linesOf = (facts: Json) => facts['lines'] as readonly Line[];

/**
 * Anything but a list becomes an empty one, so missing lines end in the ordinary refusal instead
 * of an exception.
 */
const records = (value: unknown): readonly Json[] => (Array.isArray(value) ? (value as readonly Json[]) : []);

/**
 * Only an approved request takes the month, whoever filed it. Several may wait side by side for
 * the same brand and month.
 */
function isTaken(state: State, brand: unknown, month: unknown): boolean {
  return everyAsked(state).some(
    ({ kind, status, facts }) =>
      kind.kind === 'fms' && status === 'approved' && facts['brand_id'] === brand && facts['month'] === month,
  );
}

function file(state: State, caller: Person, { brand_id: brandId, month, lines }: Json): Json {
  const brand = caller.brands.find(({ id }) => id === brandId);
  if (!brand) return refuseFields([{ field: 'brand', code: 'not_found' }]);
  if (month !== monthAt(state) && month !== monthAt(state, 1)) refuseFields([{ field: 'month', code: 'invalid' }]);
  if (isTaken(state, brandId, month)) refuse(409, 'already_approved');
  const samples = new Map(stockOf(state).map((sample) => [sample.item_no, sample]));
  const asked = records(lines).map(({ item_no: item, qty }): Line => {
    const sample = samples.get(String(item));
    // One wrong line refuses the whole request: an unknown item, an item of another brand, or a
    // quantity that is not a whole number of at least 1.
    if (!sample || sample.brand !== brandId || !Number.isInteger(qty) || Number(qty) < 1)
      return refuseFields([{ field: 'lines', code: 'invalid' }]);
    return { item_no: sample.item_no, name: sample.name, asked: Number(qty), approved: null, batches: null };
  });
  if (asked.length === 0) refuseFields([{ field: 'lines', code: 'required' }]);
  return { brand_id: brand.id, brand: brand.name.en, month, lines: asked };
}

/** Takes the pieces of one line out of the stock. */
function issue(sample: Sample | undefined, picks: readonly Json[]): readonly Json[] {
  // Checks each pick against its batch and copies the expiry date from the stock, not from the
  // body. No quantity changes here; that is left to the end of the approval.
  return picks.map(({ store_no: store, batch_no: name, qty }) => {
    const batch = sample?.batches.find((each) => each.store_no === store && each.batch_no === name);
    if (!batch?.sellable || batch.qty < Number(qty)) return refuseFields([{ field: 'batches', code: 'invalid' }]);
    return { store_no: batch.store_no, batch_no: batch.batch_no, exp_date: batch.exp_date, qty };
  });
}

/** Free medical samples. */
export const fms: Kind = {
  path: 'fms',
  kind: 'fms',
  push: { kind: 'fms', ref: 'rq_fms', ar: 'نماذج', en: 'Samples of' },
  options: (state, caller) => ({
    months: [monthAt(state), monthAt(state, 1)],
    brands: caller.brands.map(({ id, name }) => ({
      id,
      name: name.en,
      items: stockOf(state)
        .filter(({ brand }) => brand === id)
        .map((sample) => ({ item_no: sample.item_no, name: sample.name, stock: given(sample) })),
    })),
  }),
  file,
  // Adds up the pieces asked for, also after an approval that gave fewer.
  row: (facts) => ({ month: facts['month'], total: linesOf(facts).reduce((sum, { asked }) => sum + asked, 0) }),
  lookUp(state, { status, facts }) {
    if (status !== 'pending') return {};
    const monthBefore = addMonths(String(facts['month']), -1);
    const samples = new Map(stockOf(state).map(({ item_no: item, batches }) => [item, batches]));
    // The last approved request for an earlier month, however long ago that was.
    const last = lastApproved(state, 'fms', facts['brand_id'], ({ month }) => String(month) < String(facts['month']));
    const before = last ? linesOf(last.facts) : [];
    const total = before.reduce((sum, { approved }) => sum + (approved ?? 0), 0);
    // Last month's figures count only if that request was for the month directly before. For a
    // June request with the last approval in April, 'previous' shows April while 'last_month' is
    // null on every line.
    const recent = last?.facts['month'] === monthBefore ? before : [];
    const gave = new Map(recent.map(({ item_no: item, approved }) => [item, approved ?? 0]));
    return {
      previous: last ? { month: last.facts['month'], status: last.status, total, lines: before } : null,
      lines: linesOf(facts).map((line) =>
        Object.assign({ last_month: gave.get(line.item_no) ?? null, stock: samples.get(line.item_no) }, line),
      ),
    };
  },
  approve(state, { facts }, { lines }) {
    // Asked again because another request for the same brand and month may have been approved
    // while this one waited.
    if (isTaken(state, facts['brand_id'], facts['month'])) refuse(409, 'already_approved');
    const wanted = new Map(records(lines).map((line) => [line['item_no'], line]));
    const samples = new Map(stockOf(state).map((sample) => [sample.item_no, sample]));
    const approved = linesOf(facts).map((line): Line => {
      // A line that the body does not mention keeps the quantity asked for, but it then has no
      // batches either and fails the comparison below.
      const { qty = line.asked, batches } = wanted.get(line.item_no) ?? {};
      const issued = issue(samples.get(line.item_no), records(batches));
      const pieces = issued.reduce((sum, batch) => sum + Number(batch['qty']), 0);
      // The picks have to add up to the quantity exactly. With 50 asked, a quantity of 30 from
      // batches of 10 and 20 is approved as 30; a quantity of 0 without batches turns the line
      // down.
      if (pieces !== qty) refuseFields([{ field: 'batches', code: 'invalid' }]);
      return Object.assign({}, line, { approved: pieces, batches: issued });
    });
    // Runs only after all lines have passed, so a refusal on the last line leaves the stock as it
    // was.
    for (const { item_no: item, batches } of approved)
      for (const { batch_no: name, qty } of batches ?? []) {
        const batch = samples.get(item)?.batches.find((each) => each.batch_no === name);
        if (batch) batch.qty -= Number(qty);
      }
    return { lines: approved };
  },
};
