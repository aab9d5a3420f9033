import { messageOf } from '@/core/report/errorText';

import { connectivity } from './connectivity';
import { noteNetOk } from './netReset';
import { noteServerTime } from './serverTime';

/** A server has answered: the phone is online, whatever else it was told. */
export function noteAnswer({ headers }: Pick<Response, 'headers'>): void {
  noteNetOk();
  noteServerTime(headers);
  try {
    connectivity.noteRequestOk();
  } catch (error) {
    // somebody who follows the verdict failed; the answer is still good
    console.warn('[net] online verdict:', messageOf(error));
  }
}
