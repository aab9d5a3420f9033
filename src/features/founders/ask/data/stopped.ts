import { useSyncExternalStore } from 'react';

// Questions that nobody wants to wait for any more. The server is not told, and may still answer them. The marks name
// no more than ids, and last as long as the app runs.

const stopped = new Set<string>();
const listeners = new Set<() => void>();

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

const isStopped = (id: string): boolean => stopped.has(id);

export function stopQuestion(id: string): void {
  if (isStopped(id)) return;
  stopped.add(id);
  for (const listener of listeners) listener();
}

export const useStopped = (id: string | null): boolean =>
  useSyncExternalStore(subscribe, () => id !== null && isStopped(id));
