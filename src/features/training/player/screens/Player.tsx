/*
 * Plays one loaded lesson from its cards through the questions to the results. `useLesson` owns
 * the state; the view models derived from it on each render decide which parts appear, and taps go
 * back as dispatched actions. `useCardHold` sits between the card controls and the reducer, so
 * that a video or page can keep the learner on a card. Times are read from `clock` at the moment
 * of the tap and travel inside the action.
 */
import { StatusBar } from 'expo-status-bar';
import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ask } from '@/core/feature/ask';
import { dataOf } from '@/core/feature/dataOf';
import { useIsLocked } from '@/core/feature/useIsLocked';
import type { Nav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import { useIsOnline } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';
import { useStepBack } from '@/ui/page/useStepBack';

import { coursePathRead, parseCourse } from '../../data/courses';
import type { LessonPackage } from '../../data/lessonPackage';
import { trainingSource } from '../../data/source';
import { lessonTheme } from '../../kit/theme';
import { VideoActionsContext } from '../media/VideoCard';
import { VideoFullscreen } from '../media/VideoFullscreen';
import { actionVM, feedbackVM, topBarVM } from '../model/barsVM';
import { cardsVM } from '../model/cardsVM';
import { currentQuestion } from '../model/playerReducer';
import { questionVM } from '../model/questionVM';
import { outOfTriesVM, resultsVM, subtitleOf } from '../model/resultsVM';
import { ActionBar } from '../parts/ActionBar';
import { BottomBar } from '../parts/BottomBar';
import { CardControls } from '../parts/CardControls';
import { DarkButton } from '../parts/DarkButton';
import { FeedbackSheet } from '../parts/FeedbackSheet';
import { FailedLine, Finishing, OutOfTries } from '../parts/LessonEnds';
import { PlayerFrame } from '../parts/PlayerFrame';
import { QuestionView } from '../parts/QuestionView';
import { Results } from '../parts/Results';
import { SwipeCards } from '../parts/SwipeCards';
import { TopBar } from '../parts/TopBar';
import { useCardHold } from './useCardHold';
import { useLesson } from './useLesson';

interface Props {
  pkg: LessonPackage;
  /**
   * Null when neither the address nor the package names a course; the lesson then gets no course
   * colours.
   */
  courseId: string | null;
  ctx: ViewContext;
  nav: Nav;
}

/** One lesson in progress. It lasts until the learner leaves, also behind the lock. */
export function Player({ pkg, courseId, ctx, nav }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  const online = useIsOnline();
  const { state, dispatch, on } = useLesson(pkg);
  const { phase, lessonId } = state;
  // read once, so that the look stays the same throughout. A course that was never opened gives a plain one
  const [course] = useState(() =>
    courseId ? dataOf(parseCourse, trainingSource.peek(coursePathRead(courseId))?.body) : null,
  );
  // Only the cards wear the course's colours. From the questions on this is null, which also drops
  // the light status bar and the segments in the top bar.
  const theme = phase === 'cards' ? lessonTheme(course, lessonId) : null;

  const { cards, cardIndex } = state;
  // Built from the cards and their index rather than the whole state, so a change to an answer
  // draft does not rebuild the deck.
  const deck = useMemo(
    () => cardsVM(ctx, { cards, cardIndex }, pkg.media, online),
    [ctx, cards, cardIndex, pkg.media, online],
  );
  const hold = useCardHold({
    lessonId,
    deck,
    // On the last card, forward starts the questions and stamps the time; before that it turns one
    // card.
    onForward: () => dispatch(deck.last ? { type: 'begin_questions', now: clock.now() } : { type: 'next_card' }),
    onWatched: () => dispatch({ type: 'next_card' }),
  });

  // Each of these may be null, and its part of the screen is then left out. They are worked out
  // afresh from the same state, so the body and the bar below it cannot belong to different
  // moments.
  const question = questionVM(ctx, state);
  const action = actionVM(ctx, state);
  const feedback = feedbackVM(ctx, state);
  const outOfTries = outOfTriesVM(ctx, state);
  const results = resultsVM(ctx, state, subtitleOf(ctx, course, lessonId));
  // Shared by skipping, by the feedback sheet and by the button shown while finishing; the reducer
  // decides from its state what continuing means.
  const goOn = () => dispatch({ type: 'continue', now: clock.now() });
  // Leaving asks first only while a question is open and something has been answered. On the first
  // question with 0 scored and 0 queued one leaves at once; with 1 scored and another question
  // open, the dialog comes up.
  const leave = useLeave(ctx, nav, currentQuestion(state) !== null && state.scored + state.queued > 0);

  // A card is named by its index, a question by its id and anything else by its phase. Checking an
  // answer keeps the question's id, so as long as that question is shown the view does not jump.
  const scroll = useTopOfEach(phase === 'cards' ? `card ${cardIndex}` : (question?.id ?? phase));

  // The video actions wrap the whole tree, so a video card deep in the deck can open the player
  // that is mounted at the end, outside the frame. Without a feedback sheet the scrolled content
  // gets 150 plus the safe area as room below, for example 184 with an inset of 34, so that its
  // end can be scrolled clear of the bar.
  return (
    <VideoActionsContext value={hold.actions}>
      <PlayerFrame top={top} theme={theme}>
        {theme && <StatusBar style="light" />}
        <TopBar
          vm={topBarVM(ctx, state)}
          onClose={leave}
          onColor={theme !== null}
          segments={theme && { count: cards.length, index: cardIndex }}
        />
        <ScrollView ref={scroll} contentContainerStyle={[styles.body, { paddingBottom: feedback ? 24 : bottom + 150 }]}>
          {phase === 'cards' && (
            <SwipeCards
              vm={deck}
              theme={theme}
              blockForward={hold.blocksForward}
              onBlocked={hold.blocked}
              onTo={(index) => dispatch({ type: 'to_card', index })}
              onCardDone={hold.pageDone}
              onCardFailed={hold.pageFailed}
            />
          )}
          {question && <QuestionView vm={question} on={on} solutionTitle={ctx.t('training.solution')} />}
          {phase === 'finishing' && <Finishing line={ctx.t('training.check_when_online')} />}
          {outOfTries && <OutOfTries vm={outOfTries} />}
          {results && 'line' in results && <FailedLine line={results.line} />}
          {results && 'tiles' in results && <Results vm={results} onCertificate={nav.replace} />}
        </ScrollView>
        {phase === 'cards' && (
          <CardControls
            vm={deck}
            theme={theme}
            bottom={bottom}
            forward={hold.forward}
            onBack={() => dispatch({ type: 'to_card', index: cardIndex - 1 })}
            onForward={hold.goForward}
            onBlocked={hold.blocked}
          />
        )}
        {action && <ActionBar vm={action} bottom={bottom} onCheck={() => dispatch({ type: 'check' })} onSkip={goOn} />}
        {feedback && <FeedbackSheet vm={feedback} bottom={bottom} onContinue={goOn} />}
        {phase === 'finishing' && (
          <BottomBar bottom={bottom}>
            <DarkButton busy label={ctx.t('training.carry_on')} onPress={goOn} />
          </BottomBar>
        )}
        {outOfTries && (
          <BottomBar bottom={bottom}>
            <DarkButton label={outOfTries.button} onPress={() => dispatch({ type: 'try_again', now: clock.now() })} />
          </BottomBar>
        )}
        {results && (
          <BottomBar bottom={bottom}>
            <DarkButton label={results.button} onPress={nav.back} />
          </BottomBar>
        )}
      </PlayerFrame>
      {hold.playing && <VideoFullscreen {...hold.playing} onClose={hold.closeVideo} />}
    </VideoActionsContext>
  );
}

/** Each card and question begins at its top. */
function useTopOfEach(page: string) {
  const scroll = useRef<ScrollView>(null);
  // Starts with the first page, so mounting causes no scroll.
  const shown = useRef(page);
  // A layout effect runs before the new page is painted; in a plain effect the old scroll position
  // could flash up first.
  useLayoutEffect(() => {
    if (shown.current === page) return;
    shown.current = page;
    scroll.current?.scrollTo({ y: 0, animated: false });
  }, [page]);
  return scroll;
}

/** The way out, by the cross or by the phone's own button. It asks when answers would be given up. */
function useLeave({ t }: ViewContext, nav: Nav, losesAnswers: boolean): () => void {
  const isLocked = useIsLocked();
  // Without answers to lose, `||` stops before `ask` and the screen closes at once. Otherwise only
  // the key `leave` closes it; whatever else the dialog resolves to keeps the learner in the
  // lesson.
  async function leave(): Promise<void> {
    const buttons = [
      { key: 'stay', label: t('training.stay'), style: 'cancel' },
      { key: 'leave', label: t('training.leave_lesson'), style: 'destructive' },
    ] as const;
    const question = { title: t('training.leave_lesson_title'), body: t('training.leave_lesson_body'), buttons };
    if (!losesAnswers || (await ask(question)) === 'leave') nav.back();
  }
  const onLeave = () => void leave();
  // While the lock is up no handler is given, so the phone's button does not raise this dialog
  // from behind it.
  useStepBack(isLocked ? null : onLeave);
  return onLeave;
}

const styles = StyleSheet.create({ body: { flexGrow: 1, paddingHorizontal: 18, paddingTop: 18 } });
