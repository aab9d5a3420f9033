import { counted, num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';

import { text } from '../../kit/words';
import { canCheck, currentQuestion, type PlayerState, progress } from './playerReducer';

export interface TopBarVM {
  readonly closeA11y: string;
  readonly progressA11y: string;
  /** 0 to 1. */
  readonly progress: number;
  readonly tries: string | null;
  readonly triesA11y: string | null;
}

export function topBarVM(ctx: ViewContext, state: PlayerState | null): TopBarVM {
  const left = state?.phase === 'results' ? null : (state?.triesLeft ?? null);
  return {
    closeA11y: ctx.t('training.close_lesson_a11y'),
    progressA11y: ctx.t('training.lesson_progress_a11y'),
    progress: state ? Math.max(0, Math.min(1, progress(state))) : 0,
    tries: num(ctx, left),
    triesA11y: counted(ctx, 'training.tries_left_a11y', left),
  };
}

export interface ActionVM {
  readonly label: string;
  readonly enabled: boolean;
  readonly busy: boolean;
  readonly does: 'check' | 'skip';
}

export function actionVM({ t }: ViewContext, state: PlayerState): ActionVM | null {
  const question = currentQuestion(state);
  if (!question || state.phase === 'feedback') return null;
  if (question.kind === 'unknown_question') {
    return { label: t('training.next'), enabled: state.phase === 'question', busy: false, does: 'skip' };
  }
  return { label: t('training.check'), enabled: canCheck(state), busy: state.phase === 'checking', does: 'check' };
}

export interface FeedbackVM {
  readonly tone: 'ok' | 'bad' | 'neutral';
  readonly title: string | null;
  readonly points: string | null;
  readonly body: string | null;
  readonly button: string;
}

export function feedbackVM(ctx: ViewContext, state: PlayerState): FeedbackVM | null {
  const { phase, feedback } = state;
  const { t } = ctx;
  if (phase !== 'feedback' || !feedback) return null;
  if (feedback.kind !== 'scored') {
    const isQueued = feedback.kind === 'queued';
    return {
      tone: 'neutral',
      title: isQueued ? null : t('today.couldnt_reach_tarvo'),
      points: null,
      body: isQueued ? t('training.check_when_online') : null,
      button: t('training.carry_on'),
    };
  }
  const { correct, points, reason, feedback: reply } = feedback.result;
  if (correct) {
    return {
      tone: 'ok',
      title: t('training.well_done'),
      points: points !== null && points > 0 ? t('training.plus_xp', { xp: num(ctx, points) }) : null,
      body: text(ctx, reason) || null,
      button: t('training.carry_on'),
    };
  }
  const said = currentQuestion(state)?.kind === 'scenario' ? text(ctx, reply) : '';
  return {
    tone: 'bad',
    title: t('training.not_quite'),
    points: null,
    body: said || text(ctx, reason) || null,
    button: t('training.got_it'),
  };
}
