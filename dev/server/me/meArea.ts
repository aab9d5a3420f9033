import { type Area, type Change, type ChangeResult, type Json, type State, perState } from '../area';
import { refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { type Person, idOf } from '../people';
import { feedbackControls, feedbackRoutes } from './feedback';
import { seedGuideMedia } from './guideMedia';
import { preferencesOf, updatePreferences } from './preferences';
import { photoControls, photoMutations } from './profilePhoto';
import { approverRoutes, choosesApprovers, SAMPLE_APPROVERS } from './sampleApprovers';

/** Some have chosen theirs before the first morning; the others begin with an empty row. */
const CHOSEN: Readonly<Record<string, readonly string[]>> = {
  1000: ['register', 'my_requests', 'guide'],
  1001: ['my_requests', 'leave', 'claim'],
  1002: ['leave', 'claim', 'my_requests'],
  1003: ['leave', 'claim', 'ask_hr'],
  1020: ['leave', 'claim', 'my_requests'],
  1030: ['register', 'my_requests', 'guide'],
  1050: ['leave', 'ask_hr', 'guide'],
};
const shortcutsOf = perState(
  () =>
    new Map<string, Json>(
      Object.entries(CHOSEN).map(([no, keys]) => [idOf(no), { keys, updated_at: '2026-01-04T08:00:00Z' }]),
    ),
);

function setShortcuts({ payload }: Change, caller: Person, state: State): ChangeResult {
  const { keys } = payload;
  if (!Array.isArray(keys)) refuseFields([{ field: 'keys', code: 'required' }]);
  const data = { keys, updated_at: new Date(state.now()).toISOString() };
  shortcutsOf(state).set(caller.id, data);
  return { id: caller.id, version: 0, status: null, data };
}

/** What HR has on file: of some people more, of others less. */
function detailsOf({ no, name, phone, startedOn }: Person): Json {
  const isFull = no % 2 === 1;
  return {
    primary_phone: phone,
    whatsapp: phone,
    email: isFull ? `${name.en.toLowerCase().replace(' ', '.')}@tarvo.example` : null,
    emergency_name: isFull ? 'أم حسن' : null,
    emergency_phone: '07801234567',
    started_on: startedOn,
  };
}

/** What employees set for themselves. */
export const meArea: Area = {
  name: 'me',
  assumed: { names: ['/sample-approvers'], fields: ['home.shortcuts.set'] },
  collections: () => ['my_details'],
  capabilities: (person) => (choosesApprovers(person) ? [SAMPLE_APPROVERS] : []),
  routes: [
    signedIn('GET', '/me/details', ({ state, caller }) => {
      if (state.settings.unserved.has('my_details')) refuse(404, 'not_found', { reason: 'not_served' });
      return { body: detailsOf(caller.person) };
    }),
    ...feedbackRoutes,
    ...approverRoutes,
  ],
  mutations: { 'prefs.update': updatePreferences, 'home.shortcuts.set': setShortcuts, ...photoMutations },
  bootstrap: ({ id }, state) => ({
    notification_prefs: preferencesOf(state, id),
    today: { home_shortcuts: shortcutsOf(state).get(id) ?? null },
  }),
  seed: seedGuideMedia,
  controls: { ...photoControls, ...feedbackControls },
};
