import { isolateNumber } from '@/core/format/bidi';

import { tell } from '../../kit/tell';

/** An English sentence keeps its full stop at its end, also in an Arabic alert. */
export const english = isolateNumber;

export const notice = (title: string, body: string): void => tell(english(title), english(body), 'OK');
