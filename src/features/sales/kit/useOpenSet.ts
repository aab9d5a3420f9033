import { useCallback, useState } from 'react';

/** The rows that are unfolded. The screen keeps them, since a long list forgets a row that leaves it. */
export function useOpenSet(): readonly [ReadonlySet<string>, (key: string) => void] {
  const [opened, setOpened] = useState<ReadonlySet<string>>(new Set());
  const toggle = useCallback(
    (key: string) =>
      setOpened((before) => new Set(before.has(key) ? [...before].filter((each) => each !== key) : [...before, key])),
    [],
  );
  return [opened, toggle];
}
