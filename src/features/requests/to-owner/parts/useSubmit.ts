import type { OnlineWrite, SendEnd } from '@/core/feature/onlineWrite';
import { useHaptic } from '@/core/feature/useHaptic';
import { useWrite } from '@/core/feature/useWrite';
import { useT } from '@/core/lang/useT';

import { fieldErrors, rqErrorKey } from '../data/rqError';

/** Sends a change of a request, with the family's words for a refusal. */
export function useSubmit() {
  const t = useT();
  const haptic = useHaptic();
  const write = useWrite({
    refusal({ status, code, details }) {
      const key = rqErrorKey(status, code, fieldErrors(details));
      return key === 'err_generic' ? null : t(`requests.${key}`);
    },
  });
  return {
    ...write,
    async send<Body extends object>(change: OnlineWrite<Body>): Promise<SendEnd | null> {
      const end = await write.send(change);
      if (end) haptic(end.kind === 'done' ? 'success' : 'warning');
      return end;
    },
  };
}
