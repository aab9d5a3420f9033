import { useCallback, useState } from 'react';

const NONE: ReadonlySet<string> = new Set();

/**
 * The rows that are unfolded. The screen keeps them, since a long list forgets a row that leaves it. With another `subject`
 * all are folded.
 */
export function useOpenSet(subject?: string): readonly [ReadonlySet<string>, (key: string) => void] {
  const [held, setHeld] = useState({ subject, opened: NONE });
  const toggle = useCallback(
    (key: string) =>
      setHeld((before) => {
        const opened = new Set(before.subject === subject ? before.opened : NONE);
        if (!opened.delete(key)) opened.add(key);
        return { subject, opened };
      }),
    [subject],
  );
  return [held.subject === subject ? held.opened : NONE, toggle];
}
