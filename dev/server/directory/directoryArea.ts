/*
 * Provides the shared directory of colleagues and the signed-in person's own card for the
 * development server. seed puts one entry per person who is not blocked into a collection for
 * everyone, while the card is worked out afresh on each call. A few employee numbers get
 * deliberate exceptions, so that screens meet missing contacts, missing codes and expired cards.
 * fill adds invented colleagues when a long list is wanted.
 */
import { createHash } from 'node:crypto';

import { servers } from '../../../src/core/net/servers';
import type { Area, Json, State } from '../area';
import { EVERYONE } from '../collections';
import { signedIn } from '../http/route';
import { type Person, TEAMS } from '../people';
import { dayAt, momentAt } from '../sampleTime';

const [MUSTAFA, RANA, HUSSEIN, HAIDER, RUSUL, AHMED, ZAID] = [1020, 1031, 1040, 1050, 1061, 1062, 1070];

function contactsOf({ no, name, phone }: Person) {
  // The first character gives way to the country code: a phone that starts 0770 becomes +964770.
  const number = `+964${phone.slice(1)}`;
  const chat = { type: 'whatsapp', value: number };
  // Three special cases: no contacts at all, chat only, and a work phone left in its local form
  // while the chat has the international one.
  if (no === HAIDER) return [];
  if (no === HUSSEIN) return [chat];
  return [
    { type: 'work_phone', value: no === ZAID ? phone : number },
    chat,
    { type: 'work_email', value: `${name.en.toLowerCase().replace(' ', '.')}@tarvo.example` },
  ];
}

function seed(state: State): void {
  const at = momentAt(state, -30, '08:00');
  for (const person of state.people.values()) {
    const { id, no, name, job, team, photoVersion, blocked } = person;
    // Blocked people get no directory entry, though they remain in state.people.
    if (blocked) continue;
    // One person has no photo_v key at all, which a reader must handle apart from a key that is
    // null.
    const data = {
      employee_id: id,
      name,
      job_title: job,
      team: team && { name: team },
      ...(no !== RANA && { photo_v: photoVersion }),
      contacts: contactsOf(person),
    };
    state.collections.put('directory', EVERYONE, id, data, { at });
  }
}

function cardOf(state: State, { id, no, name, job }: Person): Json {
  if (no === RUSUL) return { card: null, reason: 'not_issued' };
  // Hashing the id gives the same eight hex digits on every call, so the code on a card stays
  // stable without being stored.
  const key = createHash('sha256').update(`card/${id}`).digest('hex').slice(0, 8);
  // One card has no code and one ran out ten days ago. The others last to the end of the next
  // year: the first four characters of today's date are the year, so 2031 gives 2032-12-31.
  return {
    card: {
      employee_code: `T-${no}`,
      name,
      job_title: job,
      photo_url: null,
      qr_payload: no === MUSTAFA ? null : `${servers.website}/c/${key}`,
      valid_until: no === AHMED ? dayAt(state, -10) : `${Number(dayAt(state).slice(0, 4)) + 1}-12-31`,
    },
  };
}

/** More colleagues, whose names are mixed from those that there are. */
function fill(state: State, count: number): void {
  const people = [...state.people.values()];
  for (let n = 0; n < count; n++) {
    // The position in the list picks the first name and the number of full rounds picks the other.
    // With 10 people, n = 23 takes person 3 and person 2. Pairs repeat only after the square of
    // the number of people, here 100.
    const [own, father] = [n, Math.floor(n / people.length)].map((at) => people[at % people.length]) as [
      Person,
      Person,
    ];
    const mixed = (lang: 'ar' | 'en') => `${own.name[lang].split(' ')[0]} ${father.name[lang]}`;
    // The id depends on n alone, so filling again names the same colleagues and does not invent
    // new ones.
    const [id, name] = [`colleague-${n}`, { ar: mixed('ar'), en: mixed('en') }];
    const data = { employee_id: id, name, job_title: own.job, team: { name: TEAMS[n % TEAMS.length] }, photo_v: null };
    state.collections.put('directory', EVERYONE, id, data);
  }
}

/** The colleagues, the same for everybody, and each one's own card. */
export const directoryArea: Area = {
  name: 'directory',
  // "card" has no items: its name among the collections switches the card on
  collections: () => ['directory', 'card'],
  routes: [signedIn('GET', '/card', ({ state, caller }) => ({ body: cardOf(state, caller.person) }))],
  seed,
  controls: { fill: (state, { count }) => fill(state, Number(count ?? 2000)) },
};
