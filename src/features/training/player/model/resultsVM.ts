/*
 * Builds the texts for the end of a lesson, either when the tries have run out or when the results
 * are in. For the results, the kind of finish decides the source: a failed one gives a single
 * line, a queued one is told from the counts in the player's state, and a finished one from the
 * server's result. The last two share the tiles and the heading. A view is null while its phase
 * has not come.
 */
import { num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';

import type { CourseDetail } from '../../data/courses';
import type { FinishResult } from '../../data/results';
import { badgeName, levelLabel, text } from '../../kit/words';
import { certificatePath } from '../../links';
import type { PlayerState } from './playerReducer';

export interface EndVM {
  readonly title: string;
  readonly body: string;
  readonly button: string;
}

export const outOfTriesVM = ({ t }: ViewContext, { phase }: Pick<PlayerState, 'phase'>): EndVM | null =>
  phase === 'out_of_tries'
    ? {
        title: t('training.out_of_tries_title'),
        body: t('training.out_of_tries_body'),
        button: t('training.review_cards'),
      }
    : null;

export interface ResultTileVM {
  readonly key: 'xp' | 'accuracy' | 'streak';
  readonly label: string;
  readonly value: string;
}
export interface BadgeVM {
  readonly code: string;
  readonly title: string;
  readonly desc: string | null;
}
export interface ResultsVM {
  readonly kind: 'queued' | 'done';
  readonly button: string;
  readonly title: string;
  readonly subtitle: string | null;
  readonly tiles: readonly ResultTileVM[];
  readonly note: string | null;
  readonly badges: readonly BadgeVM[];
  /**
   * Set only when this result raised the level.
   */
  readonly level: string | null;
  /** The lesson has passed the course. */
  readonly course: { readonly title: string; readonly button: string; readonly target: string } | null;
}
export interface FailedVM {
  readonly kind: 'failed' | 'unsupported';
  readonly button: string;
  readonly line: string;
}

/** The lesson's title and its course's, of those that are known. */
export function subtitleOf(ctx: ViewContext, course: CourseDetail | null, lessonId: string): string | null {
  const lesson = course?.units.flatMap(({ lessons }) => lessons).find(({ lesson_id: id }) => id === lessonId);
  // Empty parts are dropped before joining, so a lone title has no stray dot beside it. With
  // neither title known, the empty string turns into null.
  return [text(ctx, lesson?.title), text(ctx, course?.title)].filter(Boolean).join(' · ') || null;
}

interface Score {
  readonly points: number;
  readonly correct: number | null;
  readonly questions: number | null;
  readonly streak?: number | null;
}

function tilesOf(ctx: ViewContext, { points, correct, questions, streak = null }: Score): ResultTileVM[] {
  const { t } = ctx;
  // Zero questions are passed on as null, the same as an unknown number, so that no score out of 0
  // is built.
  const [right, total, days] = [num(ctx, correct), num(ctx, questions || null), num(ctx, streak)];
  const tiles: ResultTileVM[] = [
    { key: 'xp', label: t('training.points'), value: t('training.plus_xp', { xp: num(ctx, points) }) },
  ];
  if (right && total) {
    const value = t('training.score_of', { score: right, total });
    tiles.push({ key: 'accuracy', label: t('training.accuracy'), value });
  }
  if (days) tiles.push({ key: 'streak', label: t('training.day_streak'), value: days });
  return tiles;
}

/**
 * A code without a name gives null, and the caller filters it out, so such a badge is not shown.
 */
function badgeVM(ctx: ViewContext, code: string): BadgeVM | null {
  const name = badgeName(ctx, code);
  const desc = code === 'streak_7' ? ctx.t('training.badge_streak_7_desc') : null;
  return name ? { code, title: ctx.t('training.new_badge', { badge: name }), desc } : null;
}

function passedCourse({ t }: ViewContext, course: FinishResult['course']): ResultsVM['course'] {
  // Both the pass and a certificate's id are needed, because the button has nowhere to lead
  // without one.
  const id = course?.passed ? course.certificate?.id : null;
  if (!id) return null;
  return { title: t('training.course_complete'), button: t('training.certificate'), target: certificatePath(id) };
}

/** How the lesson ended. What the server has not scored yet is told from the answers that it has. */
export function resultsVM(ctx: ViewContext, state: PlayerState, subtitle: string | null): ResultsVM | FailedVM | null {
  const { phase, finish, points, correct, scored } = state;
  const { t } = ctx;
  // The phase alone is not enough: until the finish is known there is nothing to tell.
  if (phase !== 'results' || !finish) return null;
  const button = t('training.carry_on');
  if (finish.kind === 'failed') {
    return finish.unsupported
      ? { kind: 'unsupported', button, line: t('training.update_app_to_answer') }
      : { kind: 'failed', button, line: t('today.couldnt_reach_tarvo') };
  }
  const head = { button, title: t('training.lesson_complete'), subtitle };
  if (finish.kind === 'queued') {
    // The total is the number of answers scored so far, not the length of the lesson: 3 right of 4
    // scored reads as 3 of 4. The streak is left out here and falls back to null.
    const tiles = tilesOf(ctx, { points, correct, questions: scored });
    const note = t('training.check_when_online');
    return { ...head, kind: 'queued', tiles, note, badges: [], level: null, course: null };
  }
  const { result } = finish;
  // Awards come as a list and are shown as one sum: 10 and 5 give 15, and an empty list gives 0.
  const sum = result.points_awarded.reduce((total, each) => total + each.points, 0);
  const score = { points: sum, correct: result.correct, questions: result.questions };
  return {
    ...head,
    kind: 'done',
    tiles: tilesOf(ctx, { ...score, streak: result.streak?.current ?? null }),
    note: null,
    badges: result.badges_new.map((code) => badgeVM(ctx, code)).filter((badge) => badge !== null),
    level: result.level?.up ? levelLabel(ctx, result.level.n) : null,
    course: passedCourse(ctx, result.course),
  };
}
