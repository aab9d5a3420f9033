/*
 * Puts together the first screen's figures at bootstrap and seeds one request for the first
 * morning. The bootstrap joins what waits for the person, the performance card, the glance and the
 * state of their signature. The last two can be empty, depending on who asks.
 */
import type { Area, State } from '../area';
import { type Person, idOf } from '../people';
import { submit } from '../requests/request';
import { signaturesOf, signerKind } from '../requests/signature';
import { dayAt, isoAt, momentAt } from '../sampleTime';
import { performanceOf, sells } from './figures';
import { glanceOf } from './glance';

/** What waits for a representative beside requests. */
const needsOf = (person: Person, state: State) =>
  sells(person)
    ? [
        {
          kind: 'document',
          entity_ref: `document:d-${person.no}-contract`,
          title: { ar: 'عقد محدّث للتوقيع', en: 'Updated contract to sign' },
          since: isoAt(state, -2, '10:10'),
        },
      ]
    : [];

/** The figures of the first screen; its lists come from the areas that own them. */
export const todayArea: Area = {
  name: 'today',
  bootstrap(person, state) {
    // When there is no signer kind, `signer` takes that empty value itself, and the saved
    // signatures are not looked up.
    const kind = signerKind(person);
    return {
      today: {
        needs_you: needsOf(person, state),
        performance: performanceOf(person, state),
        glance: glanceOf(person, state),
        signer: kind && { kind, saved: signaturesOf(state).has(person.id) },
      },
    };
  },
  /** Something comes in on the first morning too. */
  seed(state) {
    const collector = state.people.get(idOf(1040));
    // A state without this person is left without the claim, rather than failing to start.
    if (!collector) return;
    const detail = {
      category: 'marketing',
      amount: { amount: 60_000, currency: 'IQD' },
      incurred_on: dayAt(state, -1),
      description: 'طباعة لافتات للمخزن',
      receipt_file_ids: [],
    };
    // The expense dates from the day before and is submitted at 07:20 today, with the manager's
    // step ahead of that of HR.
    const title = { ar: 'كشف تسويق', en: 'Marketing claim' };
    submit(
      state,
      collector,
      { type: 'reimbursement', title, detail, steps: ['manager', 'hr'] },
      momentAt(state, 0, '07:20'),
    );
  },
};
