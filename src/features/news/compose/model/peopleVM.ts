/*
 * Turns a list of people and the ids already picked into what the people picker draws, for
 * choosing the audience of a post and for adding people to a published one. Both go through one
 * builder that searches the list by the query, cuts the rows and words the notes; the two callers
 * differ only in limit and texts. A separate filter leaves out those who already have a given
 * post.
 */
import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { matches } from '@/core/format/matches';
import type { ViewContext } from '@/core/format/viewContext';
import type { PeopleChoice } from '@/ui/form/PeoplePicker';

import type { AudienceOptions, NewsReaders, PickablePerson } from '../../data/authorReads';
import type { Scope } from '../../data/newsBootstrap';
import type { NewsPost } from '../../data/post';
import { name } from '../../model/words';

/**
 * Used only when the options bring no maximum, as while they are null; a maximum of 0 would be
 * kept.
 */
const PEOPLE_MAX = 200;
const ADD_PEOPLE_MAX = 500;
/** The picker draws every row that it gets, and the list may be the whole company. */
const SHOWN_MAX = 30;

export interface Picking {
  readonly chosen: readonly string[];
  /** Null while it is loading, and when it could not be had. */
  readonly pickable: readonly PickablePerson[] | null;
  readonly loading: boolean;
  readonly query: string;
}

type Words = Readonly<Record<'label' | 'unavailable', string>> & { readonly notes: readonly string[] };

function pickerVM({ t, lang }: ViewContext, picking: Picking, max: number, words: Words): PeopleChoice {
  const { chosen, pickable, loading, query } = picking;
  const rowOf = (person: PickablePerson) => {
    // A person whose name comes out empty is shown by id, and the remove label uses the same text.
    const shown = name(person.name, lang) || isolate(person.id);
    return {
      id: person.id,
      name: shown,
      meta: joined(name(person.jobTitle, lang), name(person.team, lang)),
      selected: chosen.includes(person.id),
      removeLabel: t('news.remove_person', { name: shown }),
    };
  };
  const found = pickable?.filter((person) => matches(person, query));
  // At most one of these applies: the first two need a list, the third needs it missing with
  // loading over. Of 45 matches 30 are drawn and a note tells of more; with exactly 30 there is no
  // note.
  const states = [
    found?.length === 0 && t('news.no_people_match'),
    found && found.length > SHOWN_MAX && t('news.more_people_match'),
    !pickable && !loading && words.unavailable,
  ];
  // Chosen people keep the order of their ids. An id that the list does not hold gets no row but
  // still counts: three chosen while the list is null give a count of 3 and no rows. The limit
  // looks at the ids too.
  return {
    label: words.label,
    count: chosen.length > 0 ? t('news.people_count', { count: chosen.length }) : null,
    searchLabel: t('news.search_people_by_name'),
    notes: [...words.notes, ...states.flatMap((text) => text || [])],
    chosen: chosen.flatMap((id) => pickable?.find((person) => person.id === id) ?? []).map(rowOf),
    results: found?.slice(0, SHOWN_MAX).map(rowOf) ?? [],
    full: chosen.length >= max,
  };
}

export function peopleVM(
  ctx: ViewContext,
  picking: Picking,
  scope: Scope,
  options: AudienceOptions | null,
): PeopleChoice {
  const { t } = ctx;
  const max = options?.people?.max ?? PEOPLE_MAX;
  return pickerVM(ctx, picking, max, {
    label: t('news.choose_people'),
    notes: [...(scope === 'any' ? [] : [t('news.people_own_team_note')]), t('news.people_limit', { max })],
    unavailable: t('news.people_list_unavailable'),
  });
}

export const addPeopleVM = (ctx: ViewContext, picking: Picking): PeopleChoice =>
  pickerVM(ctx, picking, ADD_PEOPLE_MAX, {
    label: ctx.t('news.add_people'),
    notes: [ctx.t('news.add_people_note')],
    unavailable: ctx.t('news.add_people_unavailable'),
  });

/** Those who do not have the post yet. */
export function addablePeople(people: readonly PickablePerson[], post: NewsPost, readers: NewsReaders, ownId: string) {
  // For other kinds of audience the members are known only through the readers, so both the read
  // and the unread are needed.
  const named = post.audience?.type === 'people' ? post.audience.ids : [];
  const members = [...readers.read, ...readers.unread].map(({ id }) => id);
  const have = new Set([ownId, post.author?.employee_id, ...named, ...members]);
  return people.filter(({ id }) => !have.has(id));
}
