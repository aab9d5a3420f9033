import { useState } from 'react';

/** For a sheet that null closes: it keeps its words while it slides away. */
export function useLastShown<Value extends object | string>(value: Value | null): Value | null {
  const [last, setLast] = useState(value);
  if (value !== null && value !== last) setLast(value);
  return value ?? last;
}
