import { useState } from 'react';

/** What a sheet showed when it was last visible: its words must not change while it slides away. */
export function useWhileLeaving<Value>(visible: boolean, value: Value): Value {
  const [kept, keep] = useState(value);
  if (visible && JSON.stringify(kept) !== JSON.stringify(value)) keep(value);
  return visible ? value : kept;
}
