import type { Failure } from '@/core/feature/failureOf';
import { useWrite, type Write } from '@/core/feature/useWrite';
import type { TextKey } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';

/** A form's writes, with a buzz when one has worked. `refused` says what did not happen; `own` has better words for some. */
export function useFieldWrite(refused: TextKey, own?: (failure: Failure) => string | null): Write {
  const t = useT();
  const { send, ...write } = useWrite({
    refusal(failure) {
      const why = failure.kind === 'forbidden' ? ` ${t('clients.error.forbidden')}` : '';
      return own?.(failure) ?? t(refused) + why;
    },
  });
  return {
    ...write,
    async send(wanted) {
      const end = await send(wanted);
      if (end?.kind === 'done') haptics.play('success');
      return end;
    },
  };
}
