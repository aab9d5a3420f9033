import { createContext, use } from 'react';

import type { Span } from '@/core/feature/isStillOf';
import type { PathSource } from '@/core/feature/pathSource';
import { useCtx } from '@/core/feature/useCtx';
import { useHeld } from '@/core/feature/useHeld';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { type ReadState, usePathContext, usePathRead } from '@/core/feature/usePathRead';
import type { BilingualName } from '@/core/format/names';

import { DESIGN_PATH, STUDIO_PATH } from '../links';
import { NOTHING_SERVED, studioServed } from './designServed';
import { type DesignSource, realDesignSource, realStudioSource } from './designSource';

/** A designer files in somebody's name. */
export interface ActingEnv {
  readonly card: string;
  readonly name: BilingualName;
  readonly source: DesignSource;
  /** Back to the choice of a requester. */
  readonly change: () => void;
  readonly filed: (voiceFailed: boolean) => void;
}

export const ActingContext = createContext<ActingEnv | null>(null);

/** What every screen of a requester starts from. Behind the lock it keeps the rights, so that a form stays mounted. */
export function useBase(home = DESIGN_PATH) {
  const acting = use(ActingContext);
  const source = acting?.source ?? realDesignSource;
  const current = usePathContext(source);
  const context = useHeld(current);
  const served = context.gated ? NOTHING_SERVED : context.served;
  const nav = useNav(false, acting ? STUDIO_PATH : home);
  return {
    ctx: useCtx(useNow()),
    nav,
    source,
    acting,
    served,
    viewerId: context.gated ? null : context.owner,
    locked: current.gated,
    gated: context.gated,
    isServed: served.requests,
    /** Leaves a form for what it has made. A designer cannot open that page. */
    filed: (target: string, voiceFailed = false) => (acting ? acting.filed(voiceFailed) : nav.replace(target)),
  };
}

export type DesignBase = ReturnType<typeof useBase>;

export function useStudioBase(home = STUDIO_PATH) {
  const current = usePathContext(realStudioSource);
  const context = useHeld(current);
  const served = context.gated ? studioServed(null) : context.served;
  return {
    ctx: useCtx(useNow()),
    nav: useNav(false, home),
    source: realStudioSource,
    served,
    locked: current.gated,
    gated: context.gated,
    isServed: served.studio,
  };
}

export type StudioBase = ReturnType<typeof useStudioBase>;

/** Reads one path. Like the base, it keeps its data while the app is locked. */
export function useDesignRead<Data>(
  { source, isServed }: DesignBase | StudioBase,
  path: string | null,
  parse: (body: unknown) => Data | null,
  options?: { optional?: boolean; dim?: boolean; of?: Span },
): ReadState<Data> {
  return useHeld(usePathRead<Data>(source as PathSource, isServed ? path : null, null, { parse, ...options }));
}
