/*
 * Builds the company overview: a row of tabs, then the entries of the teams, brands or courses
 * answer. overviewItems picks the builder by the tab stored with the answer, and that builder maps
 * its rows through barRow, which gives all three kinds the same figure, bar and spoken text. The
 * teams tab also lists people who have not started. A list that goes on ends in one button, which
 * either reveals loaded rows or carries the cursor of the next page.
 */
import { isolate } from '@/core/format/bidi';
import { counted, num, pct } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import type { PillRecord } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';

import {
  type BrandRow,
  type NotStarted,
  OVERVIEW_PAGE,
  OVERVIEW_TABS,
  type OverviewBrands,
  type OverviewCourse,
  type OverviewCourses,
  type OverviewTab,
  type OverviewTeams,
  type TeamRow,
} from '../../data/overview';
import { listed, type Section, sectionItems } from '../../kit/section';
import { fillOf, runOf, text } from '../../kit/words';
import { journeyPath } from '../../links';
import { completionTone, doneOf, joined, kpi, kpisItem, overdueText, personName, rowsOr } from './figures';
import { notStartedKey } from './pageChain';
import type { BarRowVM, NotStartedVM, TeamItem, TeamItems } from './teamItem';

/** How many rows of people who have not started are shown at first. */
const NOT_STARTED_FIRST = 5;

/**
 * Takes any value and gives a known tab; whatever does not match exactly, undefined included,
 * becomes 'teams'.
 */
export const overviewTab = (tab: unknown): OverviewTab => OVERVIEW_TABS.find((each) => each === tab) ?? 'teams';

/** The answer to each tab. */
export type OverviewBody =
  | { readonly tab: 'teams'; readonly answer: OverviewTeams }
  | { readonly tab: 'brands'; readonly answer: OverviewBrands }
  | { readonly tab: 'courses'; readonly answer: OverviewCourses };

/**
 * Null stays null, so a missing average adds nothing to the row or to its spoken text.
 */
function scoreN(ctx: ViewContext, value: number | null): string | null {
  const score = pct(ctx, value);
  return score && ctx.t('training.score_n', { score });
}

/**
 * What a caller has to supply. barRow fills in the optional parts and derives the rest, so a
 * caller cannot set a bar or spoken text that disagrees with the share.
 */
type Bar = Pick<BarRowVM, 'key' | 'title'> & Partial<Pick<BarRowVM, 'meta' | 'note' | 'pills'>>;

/** A row with its share as a figure and as a bar. */
function barRow(ctx: ViewContext, share: number | null, average: number | null, row: Bar): BarRowVM {
  // The defaults are written back into the result below, since BarRowVM wants null or an empty
  // list rather than undefined.
  const { meta = null, note = null, pills = [] } = row;
  const [figure, score] = [pct(ctx, share), scoreN(ctx, average)];
  const a11y = joinA11y(row.title, meta, figure, score, note, ...pills.map(({ label }) => label));
  // An unknown share is toned as 0, which is 'low', because barTone may not be null. The fill is
  // worked out from the share itself.
  return { ...row, meta, note, pills, figure, score, fill: fillOf(share), barTone: completionTone(share ?? 0), a11y };
}

function teamRow(ctx: ViewContext, team: TeamRow): BarRowVM {
  const [leader, people] = [runOf(ctx, team.leader?.name), counted(ctx, 'training.n_people', team.people)];
  // With both texts they form one phrase; otherwise whichever is there stands alone.
  const meta = leader && people ? ctx.t('training.team_row_meta', { leader, people }) : people || leader || null;
  // A team without a name to show is titled by its key, so the row is never left blank for that
  // reason.
  const title = text(ctx, team.name) || team.team_key;
  return barRow(ctx, team.completion_pct, team.avg_score_pct, { key: team.team_key, title, meta });
}

function brandRow(ctx: ViewContext, brand: BrandRow): BarRowVM {
  const { weakest_topic: weakest } = brand;
  const [topic, score] = [runOf(ctx, weakest?.label), pct(ctx, weakest?.correct_pct)];
  // The note needs both the topic and its score; one alone is left out.
  const note = topic && score ? ctx.t('training.weakest', { topic, score }) : null;
  return barRow(ctx, brand.knowledge_pct, brand.avg_score_pct, {
    key: brand.brand_id,
    title: text(ctx, brand.name),
    note,
  });
}

function courseRow(ctx: ViewContext, course: OverviewCourse): BarRowVM {
  const { done, assigned, not_started: waiting } = course;
  // Not known, or nothing assigned, gives null and so avoids a division by zero. 3 done of 8 gives
  // 37.5, which completionTone calls 'low'; 0 of 8 is a real share of 0.
  const share = done !== null && assigned ? (done / assigned) * 100 : null;
  // Both null and 0 waiting give no pill.
  const label = waiting ? counted(ctx, 'training.n_not_started', waiting) : null;
  return barRow(ctx, share, course.avg_score_pct, {
    key: course.course_id,
    title: text(ctx, course.title),
    meta: joined(doneOf(ctx, done, assigned), overdueText(ctx, course.overdue)),
    pills: label ? [{ tone: 'stone', label }] : [],
  });
}

function notStartedRow(
  ctx: ViewContext,
  row: NotStarted,
  teams: readonly TeamRow[],
  canOpenJourney: boolean,
): NotStartedVM {
  const { t } = ctx;
  const { employee, team_key: key, overdue } = row;
  const who = personName(ctx, employee);
  // The row carries only a team key, so the name is looked up among the teams of the same answer.
  // If that gives no text, the key itself is shown, isolated so that its writing direction does
  // not disturb the text around it.
  const team = key && (runOf(ctx, teams.find((each) => each.team_key === key)?.name) || isolate(key));
  const [course, date] = [runOf(ctx, row.course_title), dayMonth(ctx, row.due_on)];
  // Overdue wins over the due date. Without either, status is empty and the line below falls back
  // to joining what is left.
  const status = overdue ? t('training.overdue') : date && t('training.due', { date });
  const all = team && course && status;
  // The full phrase needs all three parts; otherwise those that exist are joined by dots.
  const meta = all ? t('training.owner_not_started_meta', { team, course, status }) : joined(team, course, status);
  const pill: PillRecord | null = overdue ? { tone: 'red', label: t('training.overdue') } : null;
  // notStartedKey is also the key by which pages are merged, so one person with two courses gives
  // two rows. A null target means the row has nothing to open.
  return {
    ...who,
    key: notStartedKey(row),
    meta,
    pill,
    target: canOpenJourney ? journeyPath(employee.employee_id) : null,
    a11y: joinA11y(who.name, meta),
  };
}

/** What the button for the next page promises. */
export function pageCount(loaded: number, more: number | null, total: number | null): number {
  // The count from the server goes first if it is above zero; otherwise it is total minus loaded.
  // With no such count, a total of 27 and 20 loaded, 7 are left.
  const left = (more ?? 0) > 0 ? (more as number) : (total ?? 0) - loaded;
  // The promise never exceeds one page. If nothing appears to be left, or the total is unknown, it
  // names a full page, as the button is there because of a cursor and not because of this count.
  return left > 0 ? Math.min(left, OVERVIEW_PAGE) : OVERVIEW_PAGE;
}

/**
 * The cursor decides the action: null means the rows are loaded and need only be revealed,
 * anything else asks for a page.
 */
const moreItem = (ctx: ViewContext, count: number, cursor: string | null): TeamItem => ({
  type: 'more',
  key: 'more',
  label: counted(ctx, 'training.show_more', count) ?? '',
  action: cursor === null ? 'expand' : 'page',
  cursor,
});

/**
 * Settings from the caller that only the teams tab reads.
 */
interface Access {
  readonly expanded: boolean;
  readonly canOpenJourney: boolean;
}

function notStartedItems(ctx: ViewContext, answer: OverviewTeams, { expanded, canOpenJourney }: Access): TeamItem[] {
  const { not_started: all, next_cursor: cursor } = answer;
  // Nobody waiting means no heading either, unlike the lists of teams, brands and courses, which
  // show an empty entry.
  if (all.length === 0) return [];
  const shown = expanded ? all : all.slice(0, NOT_STARTED_FIRST);
  // Rows loaded but not shown: of 12, the first 5 are shown and 7 are hidden. Once expanded this
  // is 0.
  const hidden = all.length - shown.length;
  const rows = listed(shown, (row, first, last): TeamItem => {
    const vm = notStartedRow(ctx, row, answer.teams, canOpenJourney);
    return { type: 'not_started', key: `n:${vm.key}`, vm, first, last };
  });
  const more = hidden > 0 ? moreItem(ctx, hidden, null) : null;
  const page = cursor === null ? null : moreItem(ctx, pageCount(all.length, answer.more, answer.total), cursor);
  // Revealing goes before paging, so the button for a further page appears only when all loaded
  // rows are on the screen.
  const end = more ?? page;
  return [
    { type: 'section', key: 'not_started', title: ctx.t('training.havent_started') },
    ...rows,
    ...(end ? [end] : []),
  ];
}

/**
 * The prefix goes before the key of each row, so that rows of different kinds cannot clash in the
 * list.
 */
const barItems = <Row>(prefix: string, rows: readonly Row[], toVM: (row: Row) => BarRowVM): TeamItem[] =>
  listed(rows, (row, first, last) => {
    const vm = toVM(row);
    return { type: 'bar_row', key: `${prefix}:${vm.key}`, vm, first, last };
  });

function teamsTabItems(ctx: ViewContext, answer: OverviewTeams, access: Access): TeamItems {
  const { t } = ctx;
  const { totals } = answer;
  const waiting = totals?.not_started ?? null;
  // An unknown share sorts as -1, below a real 0, so these teams come last.
  const shareOf = ({ completion_pct: share }: TeamRow) => share ?? -1;
  // toSorted gives a new array, so the answer that the caller holds keeps its order.
  const teams = answer.teams.toSorted((a, b) => shareOf(b) - shareOf(a));
  const rows = barItems('t', teams, (team) => teamRow(ctx, team));
  // The number of people who have not started turns red as soon as it is above zero. The aside
  // about the order is left out when there are no teams to order.
  return [
    ...kpisItem(
      ...kpi('completion', t('training.completion'), pct(ctx, totals?.completion_pct)),
      ...kpi('avg', t('training.avg_score'), pct(ctx, totals?.avg_score_pct)),
      ...kpi('not_started', t('training.not_started_people'), num(ctx, waiting), (waiting ?? 0) > 0),
    ),
    {
      type: 'section',
      key: 'teams',
      title: t('training.tab_teams'),
      aside: rows.length > 0 ? t('training.by_completion') : null,
    },
    ...rowsOr(rows, 'teams', t('inbox.nothing_here_yet')),
    ...notStartedItems(ctx, answer, access),
  ];
}

const brandsTabItems = (ctx: ViewContext, { brands }: OverviewBrands): TeamItems => [
  { type: 'section', key: 'brands', title: ctx.t('training.brand_knowledge') },
  ...rowsOr(
    barItems('b', brands, (brand) => brandRow(ctx, brand)),
    'brands',
    ctx.t('inbox.nothing_here_yet'),
  ),
];

function coursesTabItems(ctx: ViewContext, answer: OverviewCourses): TeamItems {
  const { courses, next_cursor: cursor, total } = answer;
  const rows = barItems('c', courses, (course) => courseRow(ctx, course));
  // A cursor without rows gives no button, so it never stands under the empty entry.
  const hasMore = rows.length > 0 && cursor !== null;
  return [
    { type: 'section', key: 'courses', title: ctx.t('training.tab_courses') },
    ...rowsOr(rows, 'courses', ctx.t('inbox.nothing_here_yet')),
    ...(hasMore ? [moreItem(ctx, pageCount(rows.length, null, total), cursor)] : []),
  ];
}

/**
 * 'as const' keeps the exact key strings, which lets ctx.t check them as text keys.
 */
const TAB_KEYS = {
  teams: 'training.tab_teams',
  brands: 'training.tab_brands',
  courses: 'training.tab_courses',
} as const;

export function overviewItems(
  ctx: ViewContext,
  { tab, overview, ...access }: Access & { readonly tab: OverviewTab; readonly overview: Section<OverviewBody> },
): TeamItems {
  // Built outside sectionItems, so the tabs are there whatever state the section is in and another
  // one can be chosen.
  const chips = OVERVIEW_TABS.map((key) => ({ key, label: ctx.t(TAB_KEYS[key]), selected: key === tab }));
  const rows = sectionItems<OverviewBody, TeamItem>(overview, 2, (body) => {
    // Asks the tab stored in the body and not the selected one: this narrows the type of the
    // answer, and an answer is always drawn by the builder that fits it.
    if (body.tab === 'teams') return teamsTabItems(ctx, body.answer, access);
    return body.tab === 'brands' ? brandsTabItems(ctx, body.answer) : coursesTabItems(ctx, body.answer);
  });
  return [{ type: 'tabs', key: 'tabs', chips }, ...rows];
}
