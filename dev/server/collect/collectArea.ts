import type { Area } from '../area';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { sampleRequests } from './sampleRequests';

/** The statuses in which a request waits for each role. Whoever is not named here has no collections. */
const DECIDES: Readonly<Record<string, readonly string[]>> = {
  wholesale_collector: [],
  country_manager: ['pending_cm', 'open'],
  owner: ['pending_owner', 'escalated', 'pending'],
};

const inbox = (kind: keyof ReturnType<typeof sampleRequests>, more: object = {}) =>
  signedIn('GET', `/collect/${kind}`, ({ state, caller: { person } }) => {
    const decides = DECIDES[person.role] ?? refuse(403, 'forbidden');
    const rows: readonly { status: string }[] = sampleRequests(state)[kind];
    const waiting = rows.filter(({ status }) => decides.includes(status));
    return { body: { waiting, mine: person.role === 'wholesale_collector' ? rows : [], ...more } };
  });

/** What the collector has asked of those above him: returns, reports of late payment, discounts. */
export const collectArea: Area = {
  name: 'collect',
  routes: [inbox('returns'), inbox('reports'), inbox('discounts', { decided: [] })],
};
