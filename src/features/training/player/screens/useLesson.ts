/*
 * Keeps the state of a lesson and tells the server about it. Taps only dispatch; an effect after
 * each render looks at the state and sends what is due, and the outcome of a sending comes back as
 * another action. Because that effect runs so often, a ledger is asked before each message, with
 * the attempt as part of the key. The run and the ledger are made once per mount and must outlive
 * renders, or messages would go out again.
 */
import { useEffect, useMemo, useReducer, useState } from 'react';

import { useHaptic } from '@/core/feature/useHaptic';
import { useIsLookedAt } from '@/core/feature/useInView';
import { useIsLocked } from '@/core/feature/useIsLocked';
import { clock } from '@/platform/clock/clock';

import type { LessonPackage } from '../../data/lessonPackage';
import { realTrainingOutbox } from '../../data/send';
import { answerOf } from '../model/answerDraft';
import { createLessonRun } from '../model/lessonRun';
import { currentQuestion, initialPlayer, playerReducer } from '../model/playerReducer';
import { skipLedger } from '../model/skipLedger';
import type { QuestionActions } from '../parts/QuestionView';

/** A lesson in progress. What the server has to hear follows from the state, so two quick taps send one answer. */
export function useLesson(pkg: LessonPackage) {
  const [run] = useState(() => createLessonRun(realTrainingOutbox));
  const [once] = useState(skipLedger);
  const [state, dispatch] = useReducer(playerReducer, pkg, (from) => initialPlayer(from, clock.now()));
  const feel = useHaptic();
  const { phase, attempt, qIndex, questions, lessonId } = state;
  const isLocked = useIsLocked();
  const isSeen = useIsLookedAt() && !isLocked;
  // The cleanup does the counting: it runs when the lesson is seen again or goes away, and reports
  // the time in between. Away from 20,000 to 43,200,000 gives 43,180,000 ms unseen.
  useEffect(() => {
    if (isSeen) return undefined;
    const since = clock.now();
    return () => dispatch({ type: 'unseen', ms: clock.now() - since });
  }, [isSeen]);

  async function sendAnswer(): Promise<void> {
    const question = currentQuestion(state);
    const answer = answerOf(question, state.draft);
    // The ledger comes last in the condition, so a missing question or answer does not use up the
    // entry.
    if (!question || !answer || !once.take(attempt, `answer ${question.id}`)) return;
    // Time is measured before the wait, so a slow connection does not count as thinking.
    const outcome = await run.answer(question.id, answer, clock.now() - state.shownAt);
    if (outcome.kind === 'scored') feel(outcome.result.correct ? 'success' : 'warning');
    dispatch({ type: 'answered', outcome });
  }
  async function sendFinish(): Promise<void> {
    if (!once.take(attempt, 'finish')) return;
    // The clock runs in milliseconds; the finish is sent in seconds.
    const outcome = await run.finish((clock.now() - state.startedAt) / 1000);
    if (outcome.kind === 'done') feel('success');
    dispatch({ type: 'finished', outcome });
  }
  // after every render: the ledger lets each of them through once
  useEffect(() => {
    // Stands first so that the start is handed over before any answer or skip of the same attempt.
    if (once.take(attempt, 'start')) run.start(lessonId);
    // also a question that a double tap has passed before it was shown
    const passed = phase === 'finishing' ? questions : questions.slice(0, qIndex);
    for (const { kind, id } of passed) if (kind === 'unknown_question' && once.take(attempt, id)) run.skip(id);
    if (phase === 'checking') void sendAnswer();
    if (phase === 'finishing') void sendFinish();
  });

  // `dispatch` keeps its identity in React, so the empty list is enough and the question view gets
  // the same object on each render.
  const on = useMemo(
    (): QuestionActions => ({
      choose: (id) => dispatch({ type: 'choose', id }),
      setValue: (value) => dispatch({ type: 'set_value', value }),
      matchTap: (side, id) => dispatch({ type: 'match_tap', side, id }),
      orderTap: (id) => dispatch({ type: 'order_tap', id }),
      orderPlace: (id, to) => dispatch({ type: 'order_place', id, to }),
      orderMove: (id, by) => dispatch({ type: 'order_move', id, by }),
    }),
    [],
  );
  return { state, dispatch, on };
}
