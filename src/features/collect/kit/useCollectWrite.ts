import type { Failure } from '@/core/feature/failureOf';
import { useRecordWrite } from '@/core/feature/useRecordWrite';
import { useWrite, type Write } from '@/core/feature/useWrite';
import type { TextKey } from '@/core/lang/i18n';

import { writeErrorKey } from '../data/collectWrites';
import { useCollect } from './useCollect';

type OwnWords = (failure: Failure) => TextKey | null;

function useRefusal(own?: OwnWords) {
  const { t } = useCollect();
  return (failure: Failure): string | null => {
    const key = own?.(failure) ?? writeErrorKey(failure);
    return key && t(key);
  };
}

/** A form's writes, with the area's words for their refusals; `own` has those that this form alone needs. */
export const useCollectWrite = (own?: OwnWords): Write => useWrite({ refusal: useRefusal(own) });

/** For what ends a request. `shown` changes with it, which also tells that only the answer was lost. */
export const useRequestWrite = (shown: unknown, onMoved?: () => void): Write =>
  useRecordWrite({ refusal: useRefusal(), shown, onMoved });
