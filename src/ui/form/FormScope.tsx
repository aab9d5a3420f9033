import { useState, type PropsWithChildren } from 'react';

import { clock } from '@/platform/clock/clock';

import { createFirstError, FirstError } from './firstError';

/** Around a form's scroll view and its button: a press on the button then brings the first error into view. */
export function FormScope({ children }: PropsWithChildren) {
  const [form] = useState(() => createFirstError(clock));
  return <FirstError value={form}>{children}</FirstError>;
}
