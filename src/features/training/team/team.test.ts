/*
 * Tests the models behind the team pages without drawing them: tones, board, journey, toast and
 * paging. Raw bodies go through the real parsers, then through the item builders, and the result
 * is compared as readable lines. The clock is fixed at 5 March 2026 and the language is English,
 * so words such as "Today" come out the same on any day.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parseOverviewTeams } from '../data/overview';
import { NOTHING_SERVED } from '../data/served';
import { parseJourney, parseTeam } from '../data/team';
import { assignedToast } from './model/assignedMessage';
import { teamItems } from './model/boardVM';
import { completionTone, scoreVM } from './model/figures';
import { journeyItems, type NudgeState } from './model/journeyVM';
import { overviewItems, pageCount } from './model/overviewVM';
import { addPage, withTeamsPages } from './model/pageChain';
import type { TeamItems } from './model/teamItem';

beforeAll(() => lendTexts());
const ctx = viewContext(Date.parse('2026-03-05T09:00:00Z'), 'en');
/**
 * The Arabic side is left empty, since the tests read only English.
 */
const words = (en: string) => ({ ar: '', en });
const person = (id: string) => ({ employee_id: id, name: words(id), first_name: words(id) });
/**
 * The cast lets a parser's possible null through; a test that uses it relies on its body being
 * readable.
 */
const ready = <Body>(body: Body | null) => ({ state: 'ready', body: body as Body }) as const;

/** What can be read of each item, and where it leads. */
const lines = (items: TeamItems): string[] =>
  items.map((item) => {
    // Items without a view model, such as headings and buttons, appear by their key alone.
    if (!('vm' in item)) return item.key;
    const target = 'target' in item.vm && item.vm.target ? ` → ${item.vm.target}` : '';
    return stripIsolates(`${item.vm.a11y}${target}`);
  });

test('a score and a share have scales of their own, by the exact figure', () => {
  // 79.6 would round to 80 but stays "mid": the tone follows the exact figure, and 80 itself is
  // the first good score.
  expect([79.6, 80, 64.9].map((score) => scoreVM(ctx, score)?.tone)).toEqual(['mid', 'good', 'low']);
  // Shares have lower limits than scores: 75 is already good and 60 is still mid.
  expect([75, 74.9, 60, 59.9].map(completionTone)).toEqual(['good', 'mid', 'mid', 'low']);
});

test('the board tells 0 from nothing, and keeps its filter while a part of the team cannot be read', () => {
  // Gaps are deliberate. One team has no name, Ali has real zeros and a last day two days after
  // the fixed clock, and Sara's day is not a date. The zeros must be shown as figures, the later
  // day reads as "Today", and the unreadable day counts as not started.
  const body = parseTeam({
    teams: [{ key: '', name: words('Nobody') }, { key: 'karkh' }],
    people: [
      { employee: person('Ali'), avg_score_pct: 0, streak: 0, last_active_day: '2026-03-07', overdue: 2 },
      { employee: person('Sara'), last_active_day: 'soon' },
    ],
    courses: ['a', 'b'].map((id) => ({ course_id: id, title: words(id), done: 1 })),
  });
  // The teams are passed apart from the body, so the filter can outlive it. With 'a' as the chosen
  // course, row 'a' gets no link while 'b' gets one.
  const place = { teams: body!.teams, served: { ...NOTHING_SERVED, assign: true }, courseId: 'a', teamKey: null };
  expect(lines(teamItems(ctx, { ...place, team: ready(body) }))).toEqual([
    'teams',
    'assign',
    'people',
    'Ali, 0%, Learning 0 days in a row, Today · 2 overdue → /training/team/Ali',
    'Sara, Not started → /training/team/Sara',
    'courses',
    'a',
    'b → /training/team?course_id=b',
  ]);
  // After an error the filter is still the first item, so another part can be chosen.
  expect(lines(teamItems(ctx, { ...place, team: { state: 'error' } }))).toEqual(['teams', 'error']);
});

test('a course that everybody got meanwhile is not called assigned', () => {
  // Zero people means that nobody was newly given the course, which needs a sentence of its own.
  expect(assignedToast(ctx, { people: 0, dueOn: '2026-03-05' })).toBe('They have the course already');
});

test('a journey lists what was tried, warns only in whole sentences, and offers one reminder a day', () => {
  const lesson = (course: string, key: string, figures: object) => ({
    course_id: course,
    lesson_key: key,
    title: words(key),
    ...figures,
  });
  // Lesson 'never' has no attempts and must drop out. 'gone' belongs to a course named nowhere
  // else in the body, yet keeps its own group. A best result of 0 is shown as 0%.
  const body = {
    employee: { name: words('Ali'), job_title: words('Rep'), team: words('Karkh') },
    stopped: true,
    days_since_learning: 6,
    next_due: { course_id: 'c', title: words('Cardeva'), due_on: '2026-03-09', lessons_done: 0, lessons_total: 3 },
    lessons: [
      lesson('c', 'one', { best_pct: 0, tries_used: 1, time_min: 4 }),
      lesson('gone', 'two', { attempts: 1 }),
      lesson('c', 'never', { attempts: 0 }),
    ],
    courses: [
      { course_id: 'p', title: words('Passed'), status: 'passed', course_score_pct: 90 },
      { course_id: 'l', title: words('Late'), status: 'not_started', due_on: '2026-03-01', overdue: true },
    ],
    nudge: { sent_today: false, can_send: true },
  };
  // Each case overrides single fields of the body, so a check differs from the base only in what
  // it names.
  const items = (change: object = {}, nudge: NudgeState = 'idle') =>
    journeyItems(ctx, { journey: ready(parseJourney({ ...body, ...change })), mayNudge: true, nudge });
  expect(lines(items())).toEqual([
    'head',
    'warn',
    'lessons:c',
    'one, 0%, 1 try, 4 min',
    'lessons:gone',
    'two',
    'courses',
    'Passed, 90%',
    'Late, Not started, Overdue',
    'nudge',
  ]);
  // Without a due day the warning would have a hole in its sentence, so the whole item goes.
  expect(items({ next_due: { ...body.next_due, due_on: null } }).some(({ key }) => key === 'warn')).toBe(false);
  // Finds the reminder block for a pair of server answers: sent today, and may send.
  const block = (sent: boolean, may: boolean, nudge?: NudgeState) =>
    items({ nudge: { sent_today: sent, can_send: may } }, nudge).find(({ type }) => type === 'nudge');
  expect(block(true, false)).toMatchObject({ state: 'sent' });
  // Neither sent nor allowed leaves no block at all, not a disabled one.
  expect(block(false, false)).toBeUndefined();
  // A failed send keeps the button usable and adds an error text.
  expect(block(false, true, 'failed')).toMatchObject({ state: 'can', error: expect.any(String) as string });
});

test('further pages add only new rows, and none to a newer first answer', () => {
  const rows = (...ids: string[]) => ids.map((id) => ({ employee: person(id), course_id: 'c' }));
  const page = (ids: string[], next: string | null, more: number | null = null) =>
    parseOverviewTeams({ teams: [], not_started: rows(...ids), next_cursor: next, more, total: 47 })!;
  // Seven rows are here and 40 more are announced under cursor 'a'.
  const first = page(['1', '2', '3', '4', '5', '6', '7'], 'a', 40);
  const chainOf = ({ not_started, next_cursor, more }: typeof first) =>
    ({ from: 'a', rows: not_started, next: next_cursor, more }) as const;
  // The pages overlap on purpose: 7 is also in the first answer, and 8 is in both pages. Each may
  // appear once, so the merged ids read 1 to 9.
  const chain = addPage(addPage(null, chainOf(page(['7', '8'], 'b', 1))), chainOf(page(['8', '9'], null, 0)));
  const all = withTeamsPages(first, chain);
  expect(all.not_started.map(({ employee }) => employee.employee_id).join('')).toBe('123456789');
  expect(all.next_cursor).toBeNull();
  const newer = page(['1'], 'z');
  // The newer answer has cursor 'z' while the chain began at 'a'. `toBe` asks for the very same
  // object, so nothing may be merged or copied.
  expect(withTeamsPages(newer, chain)).toBe(newer);

  // The last item is the "more" button. Folded, it offers the 2 of 7 rows still hidden; unfolded,
  // it offers the next page.
  const more = (expanded: boolean) =>
    overviewItems(ctx, {
      tab: 'teams',
      overview: ready({ tab: 'teams', answer: first } as const),
      expanded,
      canOpenJourney: false,
    }).at(-1);
  expect([more(false), more(true)]).toMatchObject([
    { label: 'Show 2 more', action: 'expand' },
    { label: 'Show 20 more', action: 'page', cursor: 'a' },
  ]);
  // Arguments are rows shown, rows left and total. A known rest of 3 is used as it is; otherwise
  // the total decides, where 47 minus 5 is cut to 20 and 8 minus 5 gives 3. With neither known the
  // answer is 20.
  expect([pageCount(5, 3, 47), pageCount(5, null, 47), pageCount(5, null, 8), pageCount(5, null, null)]).toEqual([
    3, 20, 3, 20,
  ]);
});
