import { listOf, recordOf, recordOrNull, recordsOf, trimmedOf } from '@/core/feature/parse';
import { normalizeSearch } from '@/core/format/search';

import { SELDOM, useLive } from '../data/get';
import { foundersKeys } from '../data/keys';
import { type Founder, parseFounder } from '../data/me';
import { idOf } from '../data/readers';

/** Somebody who can be given a task. */
export interface FoundersPerson extends Founder {
  readonly job_title: string | null;
}

export interface FoundersAssignees {
  readonly founders: readonly FoundersPerson[];
  readonly owner: FoundersPerson | null;
  readonly people: readonly FoundersPerson[];
  readonly brands: readonly { readonly id: string; readonly name: string }[];
}

function parsePerson(value: unknown): FoundersPerson | null {
  const person = parseFounder(value);
  return person && { ...person, job_title: trimmedOf(recordOf(value)['job_title']) };
}

export function parseAssignees(body: unknown): FoundersAssignees | null {
  const all = recordOrNull(body);
  if (!all) return null;
  return {
    founders: listOf(all['founders'], parsePerson),
    owner: parsePerson(all['owner']),
    people: listOf(all['people'], parsePerson),
    brands: recordsOf(all['brands'], (brand) => {
      const [id, name] = [idOf(brand['id']), trimmedOf(brand['name'])];
      return id && name ? { id, name } : null;
    }),
  };
}

export const useAssignees = (enabled = true) =>
  useLive(foundersKeys.assignees, '/founders/assignees', { parse: parseAssignees, enabled, ...SELDOM });

const MOST = 40;

/** Founders and the owner first, then the others as they came. */
function everybody({ founders, owner, people }: FoundersAssignees): FoundersPerson[] {
  const first = owner ? [...founders, owner] : founders;
  const ids = new Set(first.map((person) => person.employee_id));
  return [...first, ...people.filter((person) => !ids.has(person.employee_id))];
}

/** Those whose name has the words in it, and no more than a sheet can show. */
export function peopleList(assignees: FoundersAssignees | undefined, query: string): FoundersPerson[] {
  if (!assignees) return [];
  const wanted = normalizeSearch(query);
  return everybody(assignees)
    .filter(({ name, name_ar: arabic }) =>
      [name, arabic ?? ''].some((written) => normalizeSearch(written).includes(wanted)),
    )
    .slice(0, MOST);
}

export const personById = (assignees: FoundersAssignees, id: string): FoundersPerson | null =>
  everybody(assignees).find((person) => person.employee_id === id) ?? null;

/** What kind of person a task from an alert is for. A manager is named by the alert itself. */
export type AssigneeHint = 'supply' | 'collector' | 'manager';

/** Written as `normalizeSearch` leaves them, since titles come with vowel signs and in any case. */
const JOBS: Readonly<Record<AssigneeHint, readonly RegExp[]>> = {
  supply: [/supply|procure|purchas|import|logistic/, /مشتري|تجهيز|استيراد|لوجست/, /warehouse|store ?keeper|مخزن|مخازن/],
  collector: [/collect/, /محصل|تحصيل|جباي/, /accountant|محاسب/],
  manager: [],
};

/** The best fitting job wins, wherever its holder stands in the list. */
export function suggestAssignee(
  people: readonly FoundersPerson[],
  hint: AssigneeHint | null | undefined,
): FoundersPerson | null {
  for (const job of hint ? JOBS[hint] : []) {
    const found = people.find((person) => job.test(normalizeSearch(person.job_title ?? '')));
    if (found) return found;
  }
  return null;
}
