/*
 * Decides what the directory list shows for a given snapshot, search text and filter. directoryVM
 * goes from the most general state to the most special: never pulled, empty, no own team, no
 * results, ready. Each early return relies on the ones before it. The result holds the head's
 * texts and one flat list of items, in which sections, rows, messages and the footer are told
 * apart by type. Rows hold only the person, and the cell calls rowVM for the texts.
 */
import { isolate } from '@/core/format/bidi';
import { matches } from '@/core/format/matches';
import { initials, pick, run } from '@/core/format/names';
import { sumOf } from '@/core/format/sumOf';
import type { ViewContext } from '@/core/format/viewContext';
import { agoText } from '@/core/format/when';
import type { Segment } from '@/ui/form/Segmented';
import type { IconName } from '@/ui/icon/glyphs';
import type { PersonRowModel } from '@/ui/people/PersonRow';
import { joinA11y } from '@/ui/text/joinA11y';

import type { DirectoryPerson } from '../../colleagues';
import { personPath } from '../../links';
import type { TeamGroup } from './teams';

export type Filter = 'all' | 'team';

interface Pulled {
  readonly lastPulledAt: string | null;
  readonly online: boolean;
  readonly refreshFailed: boolean;
}

/**
 * The groups come ready sorted, with the own team marked; nothing here sorts again.
 */
interface Input extends Pulled {
  readonly groups: readonly TeamGroup[];
  readonly query: string;
  readonly filter: Filter;
}

interface Message {
  readonly icon: IconName;
  readonly title?: string | null;
  readonly body?: string | null;
  readonly action?: string | null;
  readonly note?: string;
}

/** A row carries its person: its texts are made when it comes into view. */
export type DirectoryItem = { readonly key: string } & (
  | { readonly type: 'section'; readonly title: string; readonly count: number; readonly a11y: string }
  | { readonly type: 'row'; readonly person: DirectoryPerson; readonly first: boolean; readonly last: boolean }
  | { readonly type: 'footer' | 'skeleton'; readonly text: string }
  | { readonly type: 'message'; readonly message: Message }
);

/**
 * The optional fields are left out by the early states. Without searchEnabled the search box is
 * disabled, and without segments no filter is drawn.
 */
export interface DirectoryVM {
  readonly state: 'needs_connection' | 'loading' | 'empty' | 'team_not_set' | 'no_results' | 'ready';
  readonly status?: { readonly kind: 'syncing' | 'offline'; readonly text: string } | null;
  readonly fresh?: ReturnType<typeof freshLine>;
  readonly searchEnabled?: boolean;
  readonly resultsA11y?: string | null;
  readonly segments?: readonly Segment<Filter>[];
  readonly items: readonly DirectoryItem[];
}

function freshLine(ctx: ViewContext, { lastPulledAt, refreshFailed, online }: Pulled) {
  const ago = agoText(ctx, lastPulledAt);
  // Without a pull time there is no age to tell, so the line is left out.
  if (!ago) return null;
  // Tested before online, so a failed refresh gives the warning whether or not the device is
  // connected.
  if (refreshFailed)
    return { icon: 'alert', text: ctx.t('card.couldnt_update_directory_ago', { ago }), tone: 'warn' } as const;
  return online
    ? ({ icon: 'check', text: ctx.t('card.updated_ago_saved_offline', { ago }), tone: 'green' } as const)
    : ({ icon: 'clock', text: ctx.t('card.updated_ago_search_works_offline', { ago }), tone: 'quiet' } as const);
}

export function rowVM({ t, lang }: ViewContext, person: DirectoryPerson): PersonRowModel<string> {
  // Any of these may be empty. With both title and team the meta line joins them, with one it
  // shows that one, and with neither it is null.
  const [name, title, team] = [pick(person.name, lang), pick(person.jobTitle, lang), pick(person.team, lang)];
  const one = title || team ? isolate(title || team) : null;
  return {
    name: run(person.name, lang),
    meta: title && team ? t('card.title_team', { title: isolate(title), team: isolate(team) }) : one,
    initials: initials(person.name, lang),
    photoUrl: person.photoUrl,
    avatar: { id: person.id, photo_v: person.photoV },
    target: personPath(person.id),
    a11y: title && team ? t('card.person_row_a11y', { name, title, team }) : joinA11y(name, title, team),
  };
}

const only = (message: Message): DirectoryItem[] => [{ key: 'message', type: 'message', message }];
/**
 * Counts people, not teams: groups of 2, 1 and 1 give 4.
 */
const headcount = (groups: readonly TeamGroup[]) => sumOf(groups, ({ people }) => people.length);

/**
 * For a device that has no copy yet. Online it shows a skeleton while the first pull runs; offline
 * it can only ask for a connection.
 */
function neverPulled({ t }: ViewContext, online: boolean): DirectoryVM {
  if (online) {
    return {
      state: 'loading',
      status: { kind: 'syncing', text: t('card.preparing_the_directory_for_the_first') },
      fresh: { icon: 'clock', text: t('card.search_works_offline_once_this_finishes'), tone: 'quiet' },
      items: [{ key: 'skeleton', type: 'skeleton', text: t('card.loading_directory_a11y') }],
    };
  }
  const title = t('card.directory_needs_connection_first_time');
  const body = t('card.directory_needs_connection_first_time_body');
  return { state: 'needs_connection', items: only({ icon: 'wifioff', title, body }) };
}

/**
 * The prefixes "s:" and "r:" keep a section's key from meeting a row's. In a team of one, the same
 * row is both first and last, so its card slice is closed at both ends.
 */
function sectionItems({ t, lang }: ViewContext, { key, team, people }: TeamGroup): DirectoryItem[] {
  const [title, count] = [team ? pick(team, lang) : t('card.no_team'), people.length];
  return [
    { key: `s:${key}`, type: 'section', title, count, a11y: t('card.team_count_a11y', { team: title, count }) },
    ...people.map((person, at): DirectoryItem => ({
      key: `r:${person.id}`,
      type: 'row',
      person,
      first: at === 0,
      last: at === count - 1,
    })),
  ];
}

/** Makes everybody's search key, which the first letter typed would otherwise wait for. */
export function prepareSearch(people: readonly DirectoryPerson[]): void {
  for (const person of people) matches(person, '?');
}

export function directoryVM(ctx: ViewContext, { groups, query, filter, ...pulled }: Input): DirectoryVM {
  const { t } = ctx;
  // Both conditions are needed: no groups but a pull time means the directory is really empty, and
  // groups without a pull time are still shown.
  if (groups.length === 0 && !pulled.lastPulledAt) return neverPulled(ctx, pulled.online);
  const status = pulled.online
    ? null
    : ({ kind: 'offline', text: t('card.youre_offline_showing_the_copy_saved') } as const);
  const fresh = freshLine(ctx, pulled);
  const note = t('card.new_colleagues_appear_once_hr_adds');
  if (groups.length === 0) return { state: 'empty', status, fresh, items: only({ icon: 'person', body: note }) };

  const mine = groups.filter(({ isMine }) => isMine);
  const segment = (value: Filter, name: 'everyone' | 'my_team', count: number): Segment<Filter> => ({
    value,
    label: t(`card.${name}`),
    count,
    selected: filter === value,
    a11y: t(`card.${name}_count_a11y`, { count }),
  });
  // Counted before the search is applied, so the numbers on the segments stay put while somebody
  // types.
  const segments = [segment('all', 'everyone', headcount(groups)), segment('team', 'my_team', headcount(mine))];
  const head = { status, fresh, segments, searchEnabled: true };
  // Trimmed so that a query of mere spaces counts as nothing typed: no results line is read out,
  // and the hint about the missing team stays.
  const typed = query.trim();
  // Once something is typed this is skipped, and the empty own team ends in no_results below, with
  // its button to clear the search.
  if (filter === 'team' && mine.length === 0 && !typed) {
    return { ...head, state: 'team_not_set', items: only({ icon: 'person', title: t('card.my_team_not_set') }) };
  }

  // Groups left without people are dropped, so no header stands alone. Section counts come from
  // what is left: if one of two teammates matches, the header says 1 while the segment still says
  // 2.
  const found = (filter === 'team' ? mine : groups)
    .map(({ key, team, isMine, people }) => ({
      key,
      team,
      isMine,
      people: people.filter((person) => matches(person, query)),
    }))
    .filter(({ people }) => people.length > 0);
  const resultsA11y = typed ? t('card.results_count_a11y', { count: headcount(found) }) : null;
  if (found.length === 0) {
    const ago = agoText(ctx, pulled.lastPulledAt);
    const items = only({
      icon: 'person',
      title: t('card.no_one_called_query', { query: isolate(typed) }),
      body: ago && t('card.no_results_body_ago', { ago }),
      action: t('card.clear_search'),
      note,
    });
    // fresh has to follow the spread to replace the line in head; the message body already tells
    // the age.
    return { ...head, state: 'no_results', fresh: null, resultsA11y, items };
  }
  // flatMap makes a new array, so adding the footer to it changes no group.
  const items = found.flatMap((group) => sectionItems(ctx, group));
  items.push({ key: 'footer', type: 'footer', text: t('card.hr_chooses_what_the_directory_shows') });
  return { ...head, state: 'ready', resultsA11y, items };
}
