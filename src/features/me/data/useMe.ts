import { useMemo } from 'react';

import { useSnapshot } from '@/core/feature/useSnapshot';

import { type MeBoard, useMeEnv } from './meEnv';
import { type MePorts, realMePorts } from './mePorts';
import { type MeSnapshot, meSource } from './readMe';

export interface Me {
  readonly snapshot: MeSnapshot;
  readonly ports: MePorts;
  readonly now: number;
  readonly online: boolean;
  readonly inert: boolean;
  readonly board: MeBoard;
  /** Reads anew, after a change that nobody else tells of. */
  bump(): void;
}

const NO_BOARD: MeBoard = {};

/**
 * What the phone holds about the signed-in employee. Every screen of the Me area reads from here. `isShown` is false where
 * nothing of it is drawn.
 */
export function useMe({ isShown = true }: { readonly isShown?: boolean } = {}): Me {
  const env = useMeEnv();
  const ports = env?.ports ?? realMePorts;
  const source = useMemo(() => meSource(ports), [ports]);
  const { snapshot, now, online, inert, readAgain } = useSnapshot('me', source, env, { isShown });
  return { snapshot, ports, now, online, inert, board: env?.board ?? NO_BOARD, bump: readAgain };
}
