/** Lights up only the months that have reached their target, or only those that have not. */
export type Isolate = 'hit' | 'below' | null;

interface MonthState {
  /** Null while no achievement is shown. */
  readonly hit: boolean | null;
  /** Still to come. */
  readonly ghost: boolean;
}

export function barLit({ hit, ghost }: MonthState, isolate: Isolate): boolean {
  if (isolate === null) return true;
  return !ghost && hit === (isolate === 'hit');
}

/** The same key again takes the filter away. */
export function toggleIsolate(current: Isolate, key: string): Isolate {
  if (key !== 'hit' && key !== 'below') return current;
  return key === current ? null : key;
}
