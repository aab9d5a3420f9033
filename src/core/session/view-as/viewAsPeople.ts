/*
 * Decides who may be offered a look at somebody else's app, lists the people to choose from, and
 * turns a failed answer of the server into a reason that callers can tell apart. The search for
 * people and the start of a view share one call in the owner's name, so both fail in the same
 * terms. Answers are read field by field, and an entry without an id is dropped before it reaches
 * a caller.
 */
import { toLatinDigits } from '@/core/format/bidi';
import type { Language } from '@/core/lang/i18n';
import { recordOf, textOf } from '@/core/sync/record';

import type { CardUser } from '../cardUser';
import type { SessionKind } from '../tokens/accessToken';
import { appAuthFetch, type AppAuthResult } from '../tokens/appAuth';
import { withFreshBearer } from '../tokens/tokenRefresh';
import { isViewingAs } from './viewAs';

/**
 * Who may look at the app as somebody else: a setting of the build, ids with commas between them. It only hides the way
 * there from everybody else; the server decides by itself.
 */
export const VIEW_AS_CARD_IDS: ReadonlySet<string> = new Set(
  (process.env.EXPO_PUBLIC_VIEW_AS_CARD_IDS ?? 'e0000000-0000-4000-8000-000000001000').split(','),
);

/**
 * A listed id is not enough: the session must also be a card session, and nobody signed in means
 * no.
 */
export const mayViewAs = (user: Pick<CardUser, 'id'> | null, sessionKind: SessionKind | null): boolean =>
  user !== null && sessionKind === 'card' && VIEW_AS_CARD_IDS.has(user.id);

/** Somebody at whose app the owner may look. */
export interface ViewAsPerson {
  readonly id: string;
  readonly name_ar: string | null;
  readonly name_en: string | null;
  readonly display_name: string | null;
  readonly job_title: string | null;
  readonly job_title_ar: string | null;
  readonly employee_code: string | null;
}

/**
 * A missing English name is not replaced by the Arabic one, or the other way round: `display_name`
 * comes next, then an empty text.
 */
export const viewAsName = (person: ViewAsPerson, language: Language): string =>
  ((language === 'en' ? person.name_en : person.name_ar) ?? person.display_name ?? '').trim();

export const viewAsJobTitle = ({ job_title: en, job_title_ar: ar }: ViewAsPerson, language: Language): string | null =>
  language === 'en' ? (en ?? ar) : (ar ?? en);

type Reason = 'offline' | 'forbidden' | 'not_found' | 'unavailable';
/**
 * Status 0 stands for no answer at all. A status that is not here, such as 500, or 200 with a part
 * of the grant missing, becomes `unavailable`.
 */
const REASONS: Readonly<Partial<Record<number, Reason>>> = { 0: 'offline', 403: 'forbidden', 404: 'not_found' };

export class ViewAsStartFailed extends Error {
  override name = 'ViewAsStartFailed';
  constructor(readonly reason: Reason) {
    super(`view_as_${reason}`);
  }
}

export const viewAsRefusal = ({ status }: AppAuthResult): ViewAsStartFailed =>
  new ViewAsStartFailed(REASONS[status] ?? 'unavailable');

/** A call in the owner's own name. Without a token it is as good as unanswered. */
export async function askAsOwner(path: string, options: { method?: 'GET'; body?: unknown }): Promise<AppAuthResult> {
  const answer = await withFreshBearer((bearer) => appAuthFetch(path, { ...options, bearer }));
  // Status 0 makes `viewAsRefusal` say `offline`.
  return answer ?? { status: 0, body: null, headers: {} };
}

/**
 * Gives a list of one or none, so that `flatMap` leaves out what has no id.
 */
function personIn(entry: unknown): readonly ViewAsPerson[] {
  const person = recordOf(entry);
  const id = textOf(person['id']);
  if (!id) return [];
  return [
    {
      id,
      name_ar: textOf(person['name_ar']),
      name_en: textOf(person['name_en']),
      display_name: textOf(person['display_name']),
      job_title: textOf(person['job_title']),
      job_title_ar: textOf(person['job_title_ar']),
      employee_code: textOf(person['employee_code']),
    },
  ];
}

/** Throws `ViewAsStartFailed`. */
export async function listViewAsPeople(query: string): Promise<readonly ViewAsPerson[]> {
  // During a view the session holds the grant's token, not the owner's, so the server is not
  // asked.
  if (isViewingAs()) return [];
  const path = `/view-as/people?q=${encodeURIComponent(toLatinDigits(query).trim())}`;
  const answer = await askAsOwner(path, { method: 'GET' });
  if (answer.status !== 200) throw viewAsRefusal(answer);
  const { people } = recordOf(answer.body);
  return Array.isArray(people) ? people.flatMap(personIn) : [];
}
