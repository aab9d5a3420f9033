import { useMemo } from 'react';

import type { Parser } from '@/core/feature/dataOf';
import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { usePathContext, usePathRead } from '@/core/feature/usePathRead';
import { useViewAs } from '@/core/session/view-as/viewAs';

import { NOTHING_SERVED, type TrainingServed } from '../data/served';
import { trainingSource } from '../data/source';
import { TRAINING_PATH } from '../links';
import { sectionOf } from './section';

/** What every screen of training stands on. `home`: where back leads when it was opened from outside. */
export function useTrainingBase(home: string = TRAINING_PATH) {
  const context = usePathContext(trainingSource);
  const ctx = useCtx(useNow());
  const nav = useNav(false, home);
  const isViewing = useViewAs(({ active }) => active);
  const granted = context.gated ? NOTHING_SERVED : context.served;
  // a lesson is played into the queue, which takes nothing from who looks at the app as somebody else
  const served = useMemo(() => (isViewing ? { ...granted, play: false } : granted), [isViewing, granted]);
  return { ctx, nav, gated: context.gated, served };
}

interface Options<Body> {
  /** Null reads nothing. */
  readonly path: string | null;
  readonly parse: Parser<Body>;
  readonly needs?: keyof TrainingServed;
  readonly home?: string;
}

/** A screen on one read. Until the answer to another path is there, the old one stays, dimmed. */
export function useTrainingPage<Body>({ path, parse, needs = 'learn', home }: Options<Body>) {
  const base = useTrainingBase(home);
  const isAllowed = base.served.learn && base.served[needs];
  const read = usePathRead(trainingSource, isAllowed ? path : null, null, { parse, dim: true });
  const { status, data } = read;
  const section = useMemo(() => sectionOf({ status, data }), [status, data]);
  return { ...base, isAllowed, read, section };
}

export type TrainingPageBase = Omit<ReturnType<typeof useTrainingPage<unknown>>, 'section'>;
