/*
 * Fills the state with ten sample requests of one manager, some pending and some approved. Samples
 * and incentives get their facts from the file method of their kind, so they pass the same checks
 * and have the same shape as real ones; conference and bonus facts are written out by hand. Dates
 * are offsets from the sample day, negative for the past, so the samples keep their age whenever
 * the server starts.
 */
import type { Json, State } from '../area';
import { productOf } from '../company/products';
import { idOf } from '../people';
import { dayAt, isoAt, monthAt } from '../sampleTime';
import { bonus } from './bonus';
import { conference } from './conference';
import { type Asked, type Kind, put } from './family';
import { fms } from './fms';
import { incentive, quartersOf } from './incentive';

const REASON = `نرجو الموافقة على رفع نسبة البونص لمواد كارديفا ابتداءً من الشهر القادم.

المنافس رفع عرضه إلى 10% منذ شهرين، وطلبات الصيدليات الكبيرة نزلت بنسبة ملحوظة. النسبة الجديدة ترجع حصتنا وتبقى ضمن ربح مقبول.`;

/** What the country manager has asked for in the last weeks. */
export function seedRq(state: State): void {
  // Without employee 1001 there is nobody to ask, and nothing is seeded.
  const manager = state.people.get(idOf(1001));
  if (!manager) return;
  // A request is pending unless decided says otherwise; it is spread last so that it can replace
  // the defaults above it.
  const ask = (kind: Kind, id: string, days: number, facts: Json, decided: Partial<Asked> = {}) =>
    put(state, {
      id,
      kind,
      by: manager.id,
      at: isoAt(state, days, '10:20'),
      status: 'pending',
      decided_at: null,
      decided_by: null,
      owner_note: null,
      facts,
      ref: null,
      ...decided,
    });
  // The days are those of the decision, so they must not lie before the day of asking: request 11
  // is asked at -33 and approved at -32.
  const approved = (days: number, owner_note: string | null = null): Partial<Asked> => ({
    status: 'approved',
    decided_at: isoAt(state, days, '12:45'),
    decided_by: idOf(1000),
    owner_note,
  });

  // A kind may have no file method, which is what the empty fallback is for.
  const samples = (month: string, lines: readonly Json[]) =>
    fms.file?.(state, manager, { brand_id: 'b-cardeva', month, lines }) ?? {};
  const next = samples(monthAt(state, 1), [
    { item_no: 'CRD-S5', qty: 120 },
    { item_no: 'CRD-S10', qty: 60 },
  ]);
  ask(fms, '12', -1, { ...next, note: 'لحملة أطباء القلب في الكرخ' });
  const batch = (batch_no: string, days: number, qty: number) => ({
    store_no: 10,
    batch_no,
    exp_date: dayAt(state, days),
    qty,
  });
  // The batches of a line add up to what was approved: 30 + 50 = 80 for the first. A line granted
  // nothing has no batches. The test of request 12 counts on the sum of 140.
  const given = [
    {
      item_no: 'CRD-S5',
      name: 'Cardeva 5 mg, 7 tablets',
      asked: 100,
      approved: 80,
      batches: [batch('C5-2291', 150, 30), batch('C5-2304', 420, 50)],
    },
    {
      item_no: 'CRD-S10',
      name: 'Cardeva 10 mg, 7 tablets',
      asked: 60,
      approved: 60,
      batches: [batch('C10-1187', 300, 60)],
    },
    { item_no: 'CRD-SP', name: 'Cardeva Plus, 7 tablets', asked: 20, approved: 0, batches: [] },
  ];
  const last = { ...next, month: monthAt(state, -1), lines: given, note: 'للمؤتمر السنوي لأطباء القلب' };
  ask(fms, '11', -33, last, approved(-32, 'الباقي من الشهر القادم'));

  // The first entry is the running quarter, which file would refuse as unfinished, so it is
  // skipped.
  const [, quarter, earlier] = quartersOf(state);
  // file throws when the target is missed or the brand's quarter is already taken, so the sample
  // sales must reach the target and each pair of brand and quarter may be asked for once.
  const team = (brand_id: string, of = quarter) => incentive.file?.(state, manager, { ...of, brand_id }) ?? {};
  /** With the owner's own amount for the first of the team. */
  const paid = (facts: Json, first: number): Json => {
    // Index 0 is falsy, so just the first line gets the new amount. The total is then added up
    // again, as approve does.
    const lines = (facts['lines'] as readonly Json[]).map((line, at) =>
      at ? line : Object.assign({}, line, { amount: first }),
    );
    return { ...facts, lines, total: lines.reduce((sum, { amount }) => sum + Number(amount), 0) };
  };
  // Same brand as request 5 but one quarter earlier, so this is what request 5 shows as its
  // previous incentive.
  ask(incentive, '3', -95, paid(team('b-gastera', earlier), 600_000), approved(-93));
  ask(incentive, '4', -20, paid(team('b-cardeva'), 900_000), approved(-18));
  ask(incentive, '5', -2, { ...team('b-gastera'), note: 'الفريق تجاوز الهدف رغم نقص المخزون' });

  const meeting = {
    brand_id: 'b-cardeva',
    brand: 'Cardeva',
    title: 'مؤتمر جمعية القلب العراقية',
    place: 'فندق بابل، بغداد',
    starts_on: dayAt(state, 40),
    ends_on: dayAt(state, 42),
    amount_iqd: 18_500_000,
    files: [],
    note: 'جناح ومحاضرة لمدة نصف ساعة',
  };
  // Conferences have UUIDs for ids, as newId gives them, where the other kinds have numbers.
  ask(conference, '7b0c2f60-6f6e-4b53-9a54-2f1f0d0f5a01', -3, meeting);

  const change = {
    brand: 'Cardeva',
    item: 'Cardeva 5 mg',
    sku_id: 'CARD-5',
    applies_on: 'invoice',
    current_pct: 5,
    proposed_pct: 7.5,
    starts_on: dayAt(state, 6),
  };
  ask(bonus, '9301', -1, { ...change, reason: 'المنافس يعطي 10% على نفس المادة' });
  // Replaces the item and start date of the shared change. The owner settled on 6 percent, kept
  // beside the 7.5 that was proposed.
  const earlierItem = { item: 'Cardeva 10 mg', sku_id: 'CARD-10', starts_on: dayAt(state, -36), approved_pct: 6 };
  ask(bonus, '9288', -40, { ...change, ...earlierItem, reason: 'تصفية دفعة قريبة الانتهاء' }, approved(-39));
  const rows = { invoice: { current: 5, proposed: 7.5 }, vendaro: { current: null, proposed: 3 } };
  const brands = [{ id: 'b-cardeva', name: 'Cardeva', arabic_name: 'كارديفا' }];
  const items = ['CARD-5', 'CARD-10', 'CARD-PLUS']
    .map(productOf)
    .map(({ brand, sku, name }) => ({ brand_id: brand, sku_id: sku, name: name.en }));
  // A letter names no single item; its v2 part says what it covers, either everything with an
  // empty item list or the three items listed.
  const letter = { ...change, item: '', applies_on: null, reason: REASON };
  ask(
    bonus,
    '9295',
    -12,
    { ...letter, v2: { scope: 'all', brands, items: [], rows } },
    approved(-11, 'لمدة ثلاثة أشهر فقط'),
  );
  ask(bonus, '9302', -1, { ...letter, v2: { scope: 'items', brands, items, rows } });
}
