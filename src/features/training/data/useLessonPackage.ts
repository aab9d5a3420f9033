import { useCallback, useEffect, useState } from 'react';

import { lastValue } from '@/core/feature/lastValue';
import { useGate } from '@/core/feature/useGate';
import { useIsLookedAt } from '@/core/feature/useInView';
import { useRecovery } from '@/core/feature/useRecovery';

import { intactPackage, type LessonPackage, packagePath } from './lessonPackage';
import { type TrainingSource, trainingSource } from './source';

export type PackageState =
  | { readonly kind: 'ready'; readonly pkg: LessonPackage }
  | { readonly kind: 'loading' | 'offline' | 'not_found' | 'hidden' | 'error' };

const LOADING: PackageState = { kind: 'loading' };

/** From the phone, whatever its age: a lesson that is changed gets another id. */
function peekPackage(source: TrainingSource, lessonId: string): LessonPackage | null {
  return intactPackage(source.peek(packagePath(lessonId))?.body, lessonId);
}

async function loadPackage(source: TrainingSource, lessonId: string): Promise<PackageState> {
  const kept = peekPackage(source, lessonId);
  if (kept) return { kind: 'ready', pkg: kept };
  const isReadable = (body: unknown) => intactPackage(body, lessonId) !== null;
  const outcome = await source.load(packagePath(lessonId), { isReadable });
  switch (outcome.kind) {
    case 'fresh': {
      const pkg = intactPackage(outcome.body, lessonId);
      return pkg ? { kind: 'ready', pkg } : { kind: 'error' };
    }
    case 'offline':
    case 'not_found':
      return { kind: outcome.kind };
    case 'not_served':
    case 'forbidden':
      return { kind: 'hidden' };
    case 'gated': // the phone was locked meanwhile, and asks again afterwards
      return LOADING;
    default:
      return { kind: 'error' };
  }
}

/** One lesson to play. Null asks for nothing. What is ready stays, also behind the lock. */
export function useLessonPackage(lessonId: string | null) {
  const isOpen = useGate() === 'open';
  const [peekOnce] = useState(() => lastValue((id: string) => peekPackage(trainingSource, id)));
  const [answer, setAnswer] = useState<{ readonly id: string; readonly state: PackageState } | null>(null);

  // with a lesson that lies on the phone, the first frame shows it. It is looked up once: behind the lock nothing is found
  let state = answer?.id === lessonId ? answer.state : LOADING;
  if (state === LOADING && lessonId) {
    const pkg = peekOnce(lessonId);
    if (pkg) state = { kind: 'ready', pkg };
  }
  const isReady = state.kind === 'ready';
  const load = useCallback(() => {
    if (!lessonId) return undefined;
    let isWanted = true;
    void loadPackage(trainingSource, lessonId).then((next) => isWanted && setAnswer({ id: lessonId, state: next }));
    return () => void (isWanted = false);
  }, [lessonId]);
  useEffect(() => (isOpen && !isReady ? load() : undefined), [isOpen, isReady, load]);
  const isDue = state.kind === 'offline' || state.kind === 'error';
  async function recover(): Promise<void> {
    if (!lessonId) return;
    const next = await loadPackage(trainingSource, lessonId);
    // meanwhile the employee may have asked too, and play it
    setAnswer((now) => (now?.state.kind === 'ready' ? now : { id: lessonId, state: next }));
  }
  useRecovery({ isDue, isBusy: state === LOADING, mayAsk: useIsLookedAt() && isOpen, recover });

  function retry(): void {
    setAnswer(null);
    load();
  }
  return { state, retry };
}
