import { useEffect, useState } from 'react';

import { launchDone, whenTodayFirstFrame } from '@/core/nav/signals';
import { MYDAY_TAB } from '@/core/nav/tabs';
import { frames } from '@/platform/frames/frames';

import type { NavState } from './focusedRoute';
import { schedulePreload, type Waiter } from './schedulePreload';

export interface Preloading {
  preload(name: string): void;
}

const nothing = () => undefined;
const firstFrame: Waiter = (then) => {
  void whenTodayFirstFrame().then(then);
  return nothing;
};
const idle: Waiter = (then) => {
  frames.idle(then);
  return nothing;
};

/** Mounts the other tabs once the launch is over, one in each idle moment, so that they open at once. */
export function usePreloadedTabs(navigation: Preloading, { routes, index }: NavState): void {
  const [preload] = useState(() => (name: string) => navigation.preload(name));
  const [names] = useState(() =>
    routes.filter(({ name }, at) => at !== (index ?? 0) && name !== MYDAY_TAB.group).map(({ name }) => name),
  );
  useEffect(() => {
    const stops = names.map((name, at) =>
      schedulePreload([firstFrame, launchDone.on, ...Array.from({ length: at + 1 }, () => idle)], () => preload(name)),
    );
    return () => {
      for (const stop of stops) stop();
    };
  }, [names, preload]);
}
