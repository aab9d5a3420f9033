/*
 * Runs a review round in which people rate their manager, product managers, reports and peers.
 * Forms aren't stored: formsOf works them out from the people on each request, and the cycle's set
 * of sent ids tells which are done. Reading, submitting and the reminder at start-up all rest on
 * that list, so a change of team or manager changes the forms at once. Answers and ideas are
 * checked and then dropped; just the fact of sending is kept.
 */
import { addDays } from '../../../src/core/format/days';
import { type Area, type Json, type State, perState } from '../area';
import { firstDayOf, instantOn } from '../company/calendar';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { type Person, reportsOf } from '../people';
import { dayAt } from '../sampleTime';
import { LONG_FORM, OPENS, SHORT_FORM, questionsOf } from './reviewQuestions';
import { demand, trimmed } from './wire';

const TEXT_MAX = 1000;
const TITLE = { ar: 'تقييم الزملاء', en: 'Review your colleagues' };

/**
 * The cycle number is part of the id, so forms sent in an earlier round don't count as done in a
 * new one. The order of the two people matters too: r1-1003-1061 and r1-1061-1003 are different
 * forms.
 */
const formId = (cycle: number, reviewer: number, reviewed: number) => `r${cycle}-${reviewer}-${reviewed}`;

/** Only that something was sent is kept, so no answer can give away what somebody wrote. */
const cycleOf = perState((state) => ({
  no: 1,
  opened: addDays(firstDayOf(state), -1),
  closes: addDays(firstDayOf(state), 10),
  isClosed: false,
  length: LONG_FORM as number,
  sent: new Set([formId(1, 1003, 1061)]),
  ideas: new Set<string>(),
}));

/**
 * The closing day itself still counts as open.
 */
const isOpen = (state: State): boolean => !cycleOf(state).isClosed && dayAt(state) <= cycleOf(state).closes;

export function formsOf(state: State, me: Person) {
  const { no, sent, length } = cycleOf(state);
  const others = [...state.people.values()].filter((person) => person !== me && !person.blocked && !person.founder);
  // Somebody without a team gets no product manager to review, even when they share a brand.
  const sharesBrand = ({ brands }: Person) => me.team !== null && brands.some((brand) => me.brands.includes(brand));
  const groups = {
    leads_you: others.filter(({ id }) => id === me.manager),
    product_manager: others.filter((person) => person.role === 'product_manager' && sharesBrand(person)),
    your_team: reportsOf(state.people, me).filter(({ blocked }) => !blocked),
    peers: others.filter(({ team, manager }) => team && team === me.team && manager === me.manager).slice(0, 2),
  };
  return Object.entries(groups).flatMap(([group, people]) =>
    people.map(({ id: employee, no: reviewed, name, job }) => {
      const id = formId(no, me.no, reviewed);
      const first = { ar: name.ar.split(' ')[0], en: name.en.split(' ')[0] };
      return {
        assignment_id: id,
        form_code: group,
        group,
        is_short: group === 'peers',
        status: sent.has(id) ? 'done' : 'pending',
        person: { employee_id: employee, name, first_name: first, initials: name.en.replaceAll(/[^A-Z]/g, '') },
        role_title: job,
        question_count: group === 'peers' ? SHORT_FORM : length,
      };
    }),
  );
}

/**
 * The search covers the caller's own forms, so the id of somebody else's form gives a 404.
 */
const formOf = (state: State, me: Person, id: string) =>
  formsOf(state, me).find((form) => form.assignment_id === id) ?? refuse(404, 'not_found');

/**
 * A rating must be a whole number from 1 to 5; the text "5" isn't accepted.
 */
const isRating = (value: unknown): boolean => [1, 2, 3, 4, 5].includes(value as number);

function submit(state: State, me: Person, id: string, { answers, overall, keep, change }: Json): void {
  const form = formOf(state, me, id);
  if (!isOpen(state)) refuse(409, 'closed');
  if (form.status === 'done') refuse(409, 'already_submitted');
  // Missing answers spread to an empty object, so they fail the check below as required instead of
  // throwing.
  const given = { ...(answers as Json) };
  const questions = questionsOf(form.question_count);
  demand(
    questions.every(({ key }) => isRating(given[key])),
    'answers',
    'required',
  );
  // All expected keys are present by now, so an equal count proves that there are no others.
  demand(Object.keys(given).length === questions.length, 'answers', 'invalid');
  demand(isRating(overall), 'overall', 'required');
  demand(
    [keep, change].every((text) => trimmed(text).length <= TEXT_MAX),
    'keep',
    'too_long',
  );
  // The id is added after all the checks, so a refused form can be sent again.
  cycleOf(state).sent.add(id);
}

export const reviewsArea: Area = {
  name: 'review360',
  bootstrap(person, state) {
    const forms = isOpen(state) ? formsOf(state, person) : [];
    const done = forms.filter(({ status }) => status === 'done').length;
    // This also covers a closed round or somebody with no forms, where both numbers are 0 and no
    // reminder is wanted.
    if (done === forms.length) return {};
    const { no, opened } = cycleOf(state);
    const need = { kind: 'review360', entity_ref: `review360:${no}`, title: TITLE, since: instantOn(opened, 540) };
    return { today: { needs_you: [{ ...need, done, total: forms.length }] } };
  },
  routes: [
    signedIn('GET', '/review360', ({ state, caller: { person } }) => {
      const { no, closes, ideas } = cycleOf(state);
      const cycle = { cycle_id: `cycle-${no}`, is_test: false, closes_on: closes, idea_done: ideas.has(person.id) };
      return { body: { ...cycle, visible: isOpen(state), items: isOpen(state) ? formsOf(state, person) : [] } };
    }),
    signedIn('GET', '/review360/forms/:id', ({ state, caller: { person } }, { id }) => {
      const form = formOf(state, person, id);
      // A form already sent opens without questions.
      const questions = questionsOf(form.status === 'done' ? 0 : form.question_count);
      const direction = form.group === 'your_team' ? 'down' : 'up';
      return {
        body: { ...form, ok: true, title: TITLE, direction, questions, opens: OPENS.slice(form.is_short ? 1 : 0) },
      };
    }),
    signedIn('POST', '/review360/forms/:id/submit', ({ state, body, caller: { person } }, { id }) => {
      submit(state, person, id, body);
      return { body: { ok: true } };
    }),
    signedIn('POST', '/review360/idea', ({ state, body, caller: { person } }) => {
      const { ideas } = cycleOf(state);
      const { length } = trimmed(body['body']);
      // An empty text is reported as required and one of 1001 characters as too_long.
      demand(length > 0 && length <= TEXT_MAX, 'body', length > 0 ? 'too_long' : 'required');
      if (!isOpen(state)) refuse(409, 'closed');
      if (ideas.has(person.id)) refuse(409, 'already_submitted');
      // The person is noted, not the text, and that is enough to allow one idea a round.
      ideas.add(person.id);
      return { body: { ok: true } };
    }),
  ],
  controls: {
    close: (state) => void (cycleOf(state).isClosed = true),
    /** `questions`: how many a long form has. */
    newCycle(state, { questions = LONG_FORM }) {
      const cycle = cycleOf(state);
      const days = { opened: dayAt(state, -1), closes: dayAt(state, 10) };
      // The cycle object is changed in place, since cycleOf keeps handing out the same one for a
      // state. The ideas start afresh, while the sent ids can stay because the new number sets
      // them apart. With 14 questions, the last two repeat the first two of the list.
      Object.assign(cycle, { ...days, no: cycle.no + 1, isClosed: false, length: Number(questions), ideas: new Set() });
    },
  },
};
