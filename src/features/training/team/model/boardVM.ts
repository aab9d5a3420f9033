/*
 * Turns the team board into the flat list of items that the screen shows, and gives the screen its
 * title. teamItems puts the team chips before the items of the section, and boardItems lays out
 * the body: figures, assign button, people, weak topics, courses. People and courses each become a
 * row model first, with texts, tones, link and spoken label ready made. Nothing is stored, so the
 * same board, context and choice give the same list.
 */
import { isolate } from '@/core/format/bidi';
import { counted, num, pct } from '@/core/format/figures';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { joinA11y } from '@/ui/text/joinA11y';

import type { TrainingServed } from '../../data/served';
import { type TeamBoard, type TeamCourse, type TeamPerson, teamReadPath } from '../../data/team';
import { listed, type Section, sectionItems } from '../../kit/section';
import { daysUntil, fillOf, scoreTone, text } from '../../kit/words';
import { assignPath, journeyPath } from '../../links';
import {
  completionTone,
  doneOf,
  joined,
  kpi,
  kpisItem,
  overdueText,
  personName,
  rowsOr,
  scoreVM,
  weakItems,
} from './figures';
import type { PersonRowVM, RowVM, TabRecord, TeamItem, TeamItems } from './teamItem';

function personMeta(ctx: ViewContext, { last_active_day: day, overdue }: TeamPerson): string | null {
  // daysUntil is negative for a past day, so the sign is turned: three days ago gives -3 and shows
  // 3. A day ahead of today is held at 0. Without a day, idle is null and the next line says "not
  // started" instead.
  const idle = day && counted(ctx, 'training.last_active', Math.max(0, -daysUntil(ctx, day)));
  return joined(idle ?? ctx.t('training.not_started'), overdueText(ctx, overdue));
}

/**
 * The length of the bar is progress, but its colour follows the average score once there is one.
 * Only without a score does progress set the colour too, with null taken as 0.
 */
function barToneOf({ avg_score_pct: score, progress_pct: progress }: TeamPerson) {
  return score === null ? completionTone(progress ?? 0) : scoreTone(score);
}

function personVM(ctx: ViewContext, person: TeamPerson): PersonRowVM {
  const { employee, streak } = person;
  const who = personName(ctx, employee);
  const [score, meta] = [scoreVM(ctx, person.avg_score_pct), personMeta(ctx, person)];
  // The spoken label leaves out the bar and names the streak in words, since the bare number in
  // streak would mean little when heard.
  return {
    ...who,
    key: employee.employee_id,
    streak: num(ctx, streak),
    meta,
    fill: fillOf(person.progress_pct),
    barTone: barToneOf(person),
    score,
    target: journeyPath(employee.employee_id),
    a11y: joinA11y(who.name, score?.text, counted(ctx, 'training.streak_a11y', streak), meta),
  };
}

/** A course of the team. It leads to the board of that course, unless that is the one on show. */
function teamCourseRow(ctx: ViewContext, course: TeamCourse, courseId: string | null): RowVM {
  // late also decides the look: with an overdue text the tile is red with an alert icon, without
  // one it keeps the usual tone and the document icon.
  const [title, late] = [text(ctx, course.title), overdueText(ctx, course.overdue)];
  const meta = joined(doneOf(ctx, course.done, course.assigned), late);
  return {
    key: course.course_id,
    title,
    meta,
    tile: late ? 'red' : 'trust',
    icon: late ? 'alert' : 'doc',
    pills: [],
    score: null,
    target: course.course_id === courseId ? null : teamReadPath({ courseId: course.course_id }),
    a11y: joinA11y(title, meta),
  };
}

/** The first one, with an empty key, stands for all. */
function teamChips(ctx: ViewContext, teams: TeamBoard['teams'], teamKey: string | null): readonly TabRecord[] {
  // A team without a key cannot be chosen and is dropped. One without a name shows its key.
  // isolate keeps a name in the other writing direction from reordering the text around it.
  const chips = teams.flatMap(({ key, name }) =>
    key ? [{ key, label: isolate(pick(name, ctx.lang) || key), selected: key === teamKey }] : [],
  );
  // Without a single usable team there are no chips at all, not a lone "all teams". "All" is
  // marked only for a null teamKey, so a key that matches no team leaves every chip unmarked.
  return chips.length > 0
    ? [{ key: '', label: ctx.t('field.all_teams'), selected: teamKey === null }, ...chips]
    : chips;
}

export function teamTitle(ctx: ViewContext, team: Section<TeamBoard>, courseId: string | null): string {
  // Looks only in a board that is ready. While it loads, after an error, or when the course is not
  // on it or has no title, the general title is used.
  const course = team.state === 'ready' && team.body.courses.find(({ course_id: id }) => id === courseId);
  return (course && text(ctx, course.title)) || ctx.t('training.team_learning');
}

interface Board {
  readonly team: Section<TeamBoard>;
  /** Also while a part of the team cannot be read, so that another one can be chosen. */
  readonly teams: TeamBoard['teams'];
  readonly served: TrainingServed;
  readonly courseId: string | null;
  readonly teamKey: string | null;
}

/**
 * The chips are made from teams and not from the section, so they stay above the list whatever
 * state the section is in.
 */
export function teamItems(ctx: ViewContext, { team, teams, served, courseId, teamKey }: Board): TeamItems {
  const chips = teamChips(ctx, teams, teamKey);
  const board = sectionItems<TeamBoard, TeamItem>(team, 2, (body) => boardItems(ctx, body, served.assign, courseId));
  return chips.length > 0 ? [{ type: 'chips', key: 'teams', chips }, ...board] : board;
}

function boardItems(ctx: ViewContext, body: TeamBoard, mayAssign: boolean, courseId: string | null): TeamItems {
  const { t } = ctx;
  const { summary, people, courses } = body;
  // Null means that there is no summary, which differs from 0. The comparison below treats both as
  // nothing overdue.
  const late = summary?.overdue ?? null;
  // People and courses end up in one list, so their keys get the prefixes p: and c:. A person and
  // a course with the same id would otherwise clash.
  const rows = listed(people, (person, first, last): TeamItem => {
    const vm = personVM(ctx, person);
    return { type: 'person', key: `p:${vm.key}`, vm, first, last };
  });
  const courseRows = listed(courses, (course, first, last): TeamItem => {
    const vm = teamCourseRow(ctx, course, courseId);
    return { type: 'row', key: `c:${vm.key}`, vm, first, last };
  });
  // as const keeps type as the literal 'cta', which the union of items needs. courseId goes into
  // the target, so a flow opened from the board of a course can start with that course.
  const assign = {
    type: 'cta',
    key: 'assign',
    label: t('training.assign_course'),
    target: assignPath(courseId),
  } as const;
  // The order here is the order on screen. The people section keeps its title when empty and shows
  // a line of text instead of rows, while the courses section vanishes with its title.
  return [
    ...kpisItem(
      ...kpi('completion', t('training.completion'), pct(ctx, summary?.completion_pct)),
      ...kpi('avg', t('training.avg_score'), pct(ctx, summary?.avg_score_pct)),
      ...kpi('overdue', t('training.overdue_people'), num(ctx, late), (late ?? 0) > 0),
    ),
    ...(mayAssign ? [assign] : []),
    {
      type: 'section',
      key: 'people',
      title: t('training.people'),
      aside: people.length > 0 ? t('training.by_score') : null,
    },
    ...rowsOr(rows, 'people', t('news.no_one_reports_to_you_yet')),
    ...weakItems(ctx, 'training.team_weak_topics', body.weak_topics),
    ...(courseRows.length > 0
      ? [{ type: 'section', key: 'courses', title: t('training.courses') } as const, ...courseRows]
      : []),
  ];
}
