/*
 * Shows a store as a pill, with its words from `storeCopy`.
 */
import { storeCopy } from '../copy/amounts';
import { useBoardCopy } from '../copy/useBoardCopy';
import type { Store } from '../data/readers';
import { Pill } from './Pill';

/**
 * `satisfies` turns a store without a tone into a type error.
 */
const STORE_TONE = { '10': 'stone', '20': 'info' } as const satisfies Readonly<Record<Store, string>>;

export function StorePill({ store }: { store: Store }) {
  const { r } = useBoardCopy();
  return <Pill label={r(storeCopy(store))} tone={STORE_TONE[store]} />;
}
