import { useState } from 'react';

/** What is ticked in a sample, and the way to tick or untick one. */
export function useTicks(first: readonly string[]) {
  const [ticked, setTicked] = useState(first);
  const toggle = (key: string) =>
    setTicked((held) => (held.includes(key) ? held.filter((each) => each !== key) : [...held, key]));
  return [ticked, toggle] as const;
}
