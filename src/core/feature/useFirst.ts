import { useState } from 'react';

function createKeeper<Value>() {
  let kept: Value | null = null;
  return (take: () => Value | null): Value | null => (kept ??= take());
}

/** The first thing that `take` gives other than null. A form is filled from it once, and no refresh fills it again. */
export function useFirst<Value>(take: () => Value | null): Value | null {
  const [keep] = useState(createKeeper<Value>);
  return keep(take);
}
