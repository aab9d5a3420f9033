import { type Send, useSend } from '@/core/feature/useSend';

interface Ends<Result> {
  onSuccess?: (result: Result) => void;
  onError?: (error: Error) => void;
}

export interface Action<Variables, Result> {
  /** A tap while the same action is on its way does nothing. Neither end comes once the screen is gone. */
  mutate(variables: Variables, ends?: Ends<Result>): void;
  readonly isPending: boolean;
}

const asError = (error: unknown): Error => (error instanceof Error ? error : new Error(String(error)));

async function settle<Result>(run: Send['run'], work: () => Promise<Result>, { onSuccess, onError }: Ends<Result>) {
  const end = await run(() =>
    work().then(
      (result) => () => onSuccess?.(result),
      (error: unknown) => () => onError?.(asError(error)),
    ),
  );
  end?.();
}

/**
 * A change that is sent at once or fails. Its answer is kept nowhere, as the query cache would: it may hold a password.
 */
export function useAction<Variables, Result>(
  act: (variables: Variables) => Promise<Result>,
): Action<Variables, Result> {
  const { busy, run } = useSend();
  return {
    mutate: (variables, ends = {}) => void settle(run, () => act(variables), ends),
    isPending: busy,
  };
}
