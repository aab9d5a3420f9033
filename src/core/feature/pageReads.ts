// not from `expo-router/react-navigation`: that loads every navigator, and tests of screens cannot
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';

import { createEmitter } from '@/core/async/emitter';
import { baghdadDay } from '@/core/format/days';

import { type Recovery, useRecovery } from './useRecovery';

/** One of the reads that a page is drawn from. */
export interface JoinedRead extends Recovery {
  /** When the server gave what is on show. Null: nothing is, or it is young by its own rule. */
  readonly at: string | null;
  /** The last try has failed for a reason that may pass. */
  readonly hasFailed: boolean;
  /** Data is on show, and newer data on its way. */
  readonly isRefreshing: boolean;
  /** Asks the server anew. A pull leaves out what may not ask. */
  refresh(): unknown;
}

interface PageState {
  /** When the server gave the oldest data on the page. */
  readonly oldest: string | null;
  /** The page prints that day itself. */
  readonly isSaid: boolean;
  /** One of its reads could not be refreshed. */
  readonly hasFailed: boolean;
  readonly isRefreshing: boolean;
}

type Member = Pick<JoinedRead, 'at' | 'hasFailed' | 'isRefreshing' | 'refresh'>;

function createPage() {
  const changes = createEmitter();
  const members = new Map<object, Member>();
  const said = new Map<object, string>();
  let state: PageState = { oldest: null, isSaid: false, hasFailed: false, isRefreshing: false };

  function count(): void {
    const all = [...members.values()];
    const [oldest = null] = all.flatMap(({ at }) => at ?? []).toSorted((a, b) => Date.parse(a) - Date.parse(b));
    const next = {
      oldest,
      isSaid: oldest !== null && [...said.values()].some((at) => baghdadDay(at) <= baghdadDay(oldest)),
      hasFailed: all.some(({ hasFailed }) => hasFailed),
      isRefreshing: all.some(({ isRefreshing }) => isRefreshing),
    };
    const isSame = (Object.keys(next) as (keyof PageState)[]).every((key) => next[key] === state[key]);
    if (isSame) return;
    state = next;
    changes.emit();
  }

  return {
    subscribe: changes.on,
    state: () => state,
    put(key: object, member: Member): void {
      members.set(key, member);
      count();
    },
    say(key: object, at: string): void {
      said.set(key, at);
      count();
    },
    leave(key: object): void {
      members.delete(key);
      said.delete(key);
      count();
    },
    refresh: () => members.forEach((member) => void member.refresh()),
  };
}

/** By the screen's own navigation: a page can forget nothing, and no layout has to know of it. */
const pages = new WeakMap<object, ReturnType<typeof createPage>>();
/** Where there is no navigation: a test, a preview. */
const ALONE = {};

function usePage() {
  const screen = use(NavigationContext) ?? ALONE;
  if (!pages.has(screen)) pages.set(screen, createPage());
  return pages.get(screen) as ReturnType<typeof createPage>;
}

/**
 * The read becomes one of its page: it is pulled with the others, its age is told, and what has failed for a passing
 * reason is read again. For the hooks of this folder, which do it for every area.
 */
export function useJoinPage(read: JoinedRead): void {
  const { at, hasFailed, isRefreshing } = read;
  const page = usePage();
  const [key] = useState(() => ({}));
  const refresh = useEffectEvent(() => (read.mayAsk ? read.refresh() : undefined));
  useEffect(() => page.put(key, { at, hasFailed, isRefreshing, refresh }), [page, key, at, hasFailed, isRefreshing]);
  useEffect(() => () => page.leave(key), [page, key]);
  useRecovery(read);
}

/** For what prints when its data came: the page need not say it again. */
export function useSaysAge(at: string | null): void {
  const page = usePage();
  const [key] = useState(() => ({}));
  useEffect(() => {
    if (at) page.say(key, at);
    return () => page.leave(key);
  }, [page, key, at]);
}

/** All reads of the page together. `refresh` is what a pull does. */
export function usePageReads(): PageState & { refresh(): void } {
  const { subscribe, state, refresh } = usePage();
  return { ...useSyncExternalStore(subscribe, state, state), refresh };
}
