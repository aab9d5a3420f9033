/*
 * Decides what a lesson's address shows: nothing while the gate is closed, the way home without
 * the right to play, the player once the package is there, and otherwise a skeleton or a card with
 * a retry. The rights come first, because the package is asked for only when they allow it. The
 * hooks all run before the first early return, as React needs the same hooks in the same order on
 * each render.
 */
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useHeld } from '@/core/feature/useHeld';
import { PulseCta } from '@/ui/button/PulseCta';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { lostWords } from '@/ui/status/lostWords';
import { StateCard } from '@/ui/status/StateCard';

import { useLessonPackage } from '../../data/useLessonPackage';
import { useTrainingBase } from '../../kit/useTrainingPage';
import { coursePath, TRAINING_PATH } from '../../links';
import { topBarVM } from '../model/barsVM';
import { PlayerSkeleton } from '../parts/LessonEnds';
import { PlayerFrame } from '../parts/PlayerFrame';
import { TopBar } from '../parts/TopBar';
import { Player } from './Player';

interface Props {
  lessonId: string;
  courseId: string | null;
}

export function PlayerScreen({ lessonId, courseId }: Props) {
  const { ctx, nav, ...base } = useTrainingBase(courseId ? coursePath(courseId) : TRAINING_PATH);
  // behind the lock an open lesson stays where it is
  const { gated, served } = useHeld(base);
  const mayPlay = !gated && served.learn && served.play;
  // An empty id is turned into null here as well, so that no package is requested for it.
  const { state, retry } = useLessonPackage(mayPlay ? lessonId || null : null);
  const { top } = useSafeAreaInsets();
  const { t } = ctx;

  // An effect event sees the latest `nav.back` without being a dependency, so a new function does
  // not run the effect below again.
  const leave = useEffectEvent(nav.back);
  const isMissing = mayPlay && (state.kind === 'not_found' || !lessonId);
  // Going back is a side effect and has to wait until after the render. It runs when `isMissing`
  // turns true, not on later renders while it stays so.
  useEffect(() => {
    if (isMissing) leave();
  }, [isMissing]);

  if (gated) return null;
  if (!mayPlay || state.kind === 'hidden') return <LeaveHome />;
  if (state.kind === 'ready') {
    const { pkg } = state;
    // The key gives another lesson a fresh player; without it the reducer and the once-read course
    // would carry over from the last one. The course in the address wins over the one in the
    // package.
    return <Player key={pkg.lesson_id} pkg={pkg} courseId={courseId ?? pkg.course_id} ctx={ctx} nav={nav} />;
  }
  const hasFailed = state.kind === 'offline' || state.kind === 'error';
  const lost = lostWords(state.kind !== 'offline');
  return (
    <PlayerFrame top={top}>
      {hasFailed ? (
        <>
          <TopBar vm={topBarVM(ctx, null)} onClose={nav.back} />
          <View style={{ marginTop: 40, paddingHorizontal: 18 }}>
            <StateCard icon={lost.icon} title={t(lost.title)} body={t(lost.body)}>
              <PulseCta label={t('today.retry')} onPress={retry} />
            </StateCard>
          </View>
        </>
      ) : (
        <View style={{ paddingHorizontal: 18 }}>
          <PlayerSkeleton />
        </View>
      )}
    </PlayerFrame>
  );
}
