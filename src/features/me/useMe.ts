import { useEffect, useReducer } from 'react';

import { useGate } from '@/core/feature/useGate';
import { clock } from '@/platform/clock/clock';

import { useMeEnv } from './meEnv';
import { type MePorts, type MeSnapshot, readMe, realMePorts } from './readMe';

interface Me {
  readonly snapshot: MeSnapshot;
  readonly ports: MePorts;
  readonly now: number;
  readonly inert: boolean;
}

/** What the phone holds about the signed-in employee. Every screen of the Me area reads from here. */
export function useMe(): Me {
  const env = useMeEnv();
  const ports = env?.ports ?? realMePorts;
  useGate();
  const [, readAgain] = useReducer((count: number) => count + 1, 0);
  useEffect(() => ports.onBootstrapStored(readAgain), [ports]);
  return { snapshot: readMe(ports), ports, now: (env ?? clock).now(), inert: env?.inert === true };
}
