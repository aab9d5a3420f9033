import type { Failure } from '@/core/feature/failureOf';
import { useWrite, type Write } from '@/core/feature/useWrite';
import type { TextKey } from '@/core/lang/i18n';

import { writeErrorKey } from '../data/collectWrites';
import { useCollect } from './useCollect';

/** A form's writes, with the area's words for their refusals; `own` has those that this form alone needs. */
export function useCollectWrite(own: (failure: Failure) => TextKey | null = () => null): Write {
  const { t } = useCollect();
  return useWrite({
    refusal(failure) {
      const key = own(failure) ?? writeErrorKey(failure);
      return key && t(key);
    },
  });
}
