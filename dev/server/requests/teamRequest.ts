/*
 * Serves what a manager files about somebody in the team: the list of people, the checks on a new
 * request, its stored shape and its voice note. A change passes the role check and the field
 * checks before it is shaped and submitted, and the route goes to the owner alone when a country
 * manager asks, otherwise to the manager and then the owner. The note follows in separate calls,
 * an intent, the attachment and later a link, each of which looks the request up again in the
 * shared state.
 */
import {
  AMOUNT_MAX,
  type KindField,
  LAST_DAY,
  OCCASION_MAX,
  REASON_MAX,
  START_MONTH,
  TEAM_KIND_FIELDS,
  type TeamKind,
  TITLE_MAX,
} from '../../../src/features/requests/team/limits';
import type { Change, ChangeResult, Json, State } from '../area';
import { filesOf, makeLink, storeFile } from '../core/files';
import { makeIntent, uploadedFile } from '../core/intent';
import { SOUNDS, sampleSound } from '../core/sound';
import { fault, type FieldError, refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { served } from '../http/served';
import { type Person, type Words, below, idOf } from '../people';
import { dayAt, monthAt } from '../sampleTime';
import { approversOf, isWaiting, ownView, publish, type Request, requestsOf, submit } from './request';

export const TEAM_REQUEST = 'team_request.create';

const TITLES: Readonly<Record<TeamKind, Words>> = {
  gift: { ar: 'هدية', en: 'Gift' },
  promotion: { ar: 'ترقية', en: 'Promotion' },
  raise: { ar: 'زيادة راتب', en: 'Salary raise' },
  deduction: { ar: 'استقطاع', en: 'Deduction' },
  termination: { ar: 'إنهاء خدمة', en: 'Termination' },
  other: { ar: 'موضوع آخر', en: 'Another matter' },
};

export const mayAskForTeam = ({ role }: Person) => ['supervisor', 'team_leader', 'country_manager'].includes(role);
/**
 * People whose account is blocked are neither listed nor accepted as the subject.
 */
const teamOf = (state: State, person: Person) => below(state.people, person).filter(({ blocked }) => !blocked);

const isKind = (value: unknown): value is TeamKind => typeof value === 'string' && Object.hasOwn(TITLES, value);
/**
 * Anything that is not text counts as empty, so a number sent as a reason is reported as
 * 'required'.
 */
const textOf = (value: unknown) => (typeof value === 'string' ? value.trim() : '');

function textFault(value: unknown, most: number): string | null {
  // Length is measured after trimming: spaces alone are 'required', and spaces at the ends do not
  // count towards the limit.
  const text = textOf(value);
  if (!text) return 'required';
  return text.length > most ? 'too_long' : null;
}

function amountFault(value: unknown): string | null {
  // Only a missing amount is 'required'. Zero, 2.5 and the text "5" are all 'out_of_range', as the
  // value must be a whole number from 1 to the maximum.
  if (value === undefined || value === null) return 'required';
  return Number.isInteger(value) && Number(value) >= 1 && Number(value) <= AMOUNT_MAX ? null : 'out_of_range';
}

function timeFault(value: unknown, first: string, last: string): string | null {
  const text = textOf(value);
  if (!text) return 'required';
  // Compares as text, which orders dates correctly only while both sides are written alike. The
  // length check keeps out a full day where a month is expected: it could otherwise sort between
  // the two bounds.
  return text.length === first.length && text >= first && text <= last ? null : 'out_of_range';
}

/**
 * One check for each field that a kind can have. The bounds of the two dates are worked out on
 * every call, so they move with the clock of the state.
 */
const FAULTS: Readonly<Record<KindField, (value: unknown, state: State) => string | null>> = {
  occasion: (value) => textFault(value, OCCASION_MAX),
  new_title: (value) => textFault(value, TITLE_MAX),
  amount_iqd: amountFault,
  new_salary_iqd: amountFault,
  start_month: (value, state) => timeFault(value, monthAt(state, -START_MONTH.back), monthAt(state, START_MONTH.ahead)),
  last_day: (value, state) => timeFault(value, dayAt(state, -LAST_DAY.back), dayAt(state, LAST_DAY.ahead)),
};

function isOpen(state: State, subject: unknown, kind: TeamKind): boolean {
  // Looks at requests from everybody, so a gift that one manager has filed also blocks a gift for
  // the same person from another. The type is tested first because only a team request is known to
  // have a subject in its detail.
  return [...requestsOf(state).values()].some(
    (request) =>
      request.type === 'team_request' &&
      isWaiting(request) &&
      request.detail['kind'] === kind &&
      (request.detail['subject'] as Json)['employee_id'] === subject,
  );
}

/**
 * Gathers all faults instead of stopping at the first, so the form can mark every field at once.
 * An unknown kind has no fields of its own to check and yields just the fault on 'kind'.
 */
function faultsIn(state: State, caller: Person, payload: Json): readonly FieldError[] {
  const { subject_employee_id: subject, kind } = payload;
  const reason = textFault(payload['reason'], REASON_MAX);
  const isOurs = teamOf(state, caller).some(({ id }) => id === subject);
  const fields: readonly KindField[] = isKind(kind) ? TEAM_KIND_FIELDS[kind] : [];
  return [
    ...fault(!subject, 'subject_employee_id', 'required'),
    ...fault(subject && !isOurs, 'subject_employee_id', 'not_in_team'),
    ...fault(!isKind(kind), 'kind', kind ? 'invalid' : 'required'),
    ...fault(isKind(kind) && isOpen(state, subject, kind), 'kind', 'duplicate_open'),
    ...fault(reason, 'reason', reason ?? ''),
    ...fields.flatMap((field) => {
      // Checks only what this kind asks for; a value sent for another kind is ignored here and
      // left out of the stored detail.
      const code = FAULTS[field](payload[field], state);
      return fault(code, field, code ?? '');
    }),
  ];
}

/** What is said about somebody: it reaches those who decide, and never the person. */
export function createTeamRequest({ payload }: Change, caller: Person, state: State): ChangeResult {
  // The code below relies on a refusal ending the call: nothing is submitted once one is raised.
  if (!mayAskForTeam(caller)) refuse(403, 'forbidden');
  const faults = faultsIn(state, caller, payload);
  if (faults.length > 0) refuseFields(faults);
  const request = submit(state, caller, teamRequest(state, caller, payload));
  const { id, version, status } = request;
  return { id, version, status, data: ownView(state, request) };
}

/** From a payload that is in order. */
export function teamRequest(state: State, requester: Person, { subject_employee_id: id, reason, kind, ...rest }: Json) {
  const subject = state.people.get(idOf(String(id)));
  // Only these fields are copied from the rest of the payload. A 'new_title' sent along with a
  // gift therefore never reaches the people who decide.
  const fields: readonly KindField[] = TEAM_KIND_FIELDS[kind as TeamKind];
  return {
    type: 'team_request',
    title: TITLES[kind as TeamKind],
    detail: {
      kind,
      subject: { employee_id: subject?.id, name: subject?.name },
      subject_job_title: subject?.job,
      description: textOf(reason),
      ...Object.fromEntries(fields.map((field) => [field, rest[field]])),
      has_voice_note: false,
    },
    steps: requester.role === 'country_manager' ? (['owner'] as const) : (['manager', 'owner'] as const),
  };
}

const FOLDER = 'team-voice';
const BASE = '/team-requests/:id/voice-note';

/** The caller's own request, as long as nobody has decided on it for good. */
function ownOpen(state: State, caller: Person, id: string): Request {
  // A request of somebody else gets the same 404 as one that does not exist, so the answer does
  // not tell them apart. The caller's own gets 409 once it is decided.
  const request = requestsOf(state).get(id);
  if (request?.type !== 'team_request' || request.requester !== caller.id) return refuse(404, 'not_found');
  return isWaiting(request) ? request : refuse(409, 'already_decided');
}

/**
 * Any step of the route counts, also one whose turn has not come yet, so the owner can listen
 * while the manager is still deciding.
 */
export const decides = (state: State, request: Request, person: Person) =>
  request.route.some((step) => approversOf(state, request, step).includes(person));

/** The version stays: a decision that is under way is about the same request. */
function attach(state: State, request: Request, voice: string): void {
  // Sets the flag and the file id together. Attaching again points the request to the new file.
  publish(state, { ...request, detail: { ...request.detail, has_voice_note: true, voice } });
}

/** Gives a seeded request a note that can be heard. */
export function attachSample(state: State, request: Request): void {
  // Every seeded note uses this one file id. It lists no readers, and the link route decides by
  // the request who may hear it.
  storeFile(state, { id: 'team-voice', mime: 'audio/wav', bytes: sampleSound(), readers: [] });
  attach(state, request, 'team-voice');
}

export const teamRequestRoutes = [
  served(
    TEAM_REQUEST,
    signedIn('GET', '/team-requests/people', ({ state, caller: { person } }) => ({
      body: {
        items: teamOf(state, person).map(({ id, name, job, team, manager }) => ({
          id,
          name,
          job_title: job,
          team_label: team?.[person.language] ?? null,
          direct: manager === person.id,
        })),
      },
    })),
  ),
  signedIn('POST', `${BASE}/intent`, (ask, { id }) => {
    // Called for its refusals alone: no upload is prepared for a request that is decided or not
    // the caller's.
    ownOpen(ask.state, ask.caller.person, id);
    return { body: makeIntent(ask, FOLDER, SOUNDS) };
  }),
  signedIn('POST', BASE, ({ state, body, caller: { person } }, { id }) => {
    // Checked again, since a decision may have fallen between the intent and this call.
    const request = ownOpen(state, person, id);
    const file = uploadedFile(state, person, FOLDER, body['path']);
    // Without a finished upload there is no id, and the refusal takes its place before anything is
    // attached.
    attach(state, request, file?.id ?? refuseFields([{ field: 'path', code: 'invalid' }]));
    return { body: {} };
  }),
  signedIn('GET', `${BASE}/url`, (ask, { id }) => {
    const { state, caller } = ask;
    const request = requestsOf(state).get(id);
    const mayHear = request && (request.requester === caller.person.id || decides(state, request, caller.person));
    // No request, no right to hear it and no note yet all end in the same 404. Without a note the
    // key is the text "undefined", which finds no file.
    const voice = mayHear ? filesOf(state).get(String(request.detail['voice'])) : undefined;
    return voice ? { body: { url: makeLink(ask, voice.id, 'download') } } : refuse(404, 'not_found');
  }),
];
