import { dataOf, type Parser } from '@/core/feature/dataOf';
import { localFailure } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import type { Repeat } from '@/core/feature/repeat';
import { appApi, type Road } from '@/core/feature/roads';
import { useWrite, type Write } from '@/core/feature/useWrite';
import { useT } from '@/core/lang/useT';

import { refreshBoard } from './get';

/** An answer that nobody can read is none: the change may have been saved. */
export const readableBy =
  <Data>(parse: Parser<Data>): Road =>
  async (...write) => {
    const outcome = await appApi(...write);
    const isReadable = outcome.kind !== 'ok' || dataOf(parse, outcome.body) !== null;
    return isReadable ? outcome : localFailure('error', 'unreadable', true);
  };

/** A change of an alert, a task or a reminder: whatever comes of it, the board is read again. */
export const boardWrite = <Body extends object, Data>(
  path: string,
  body: Body,
  repeat: Repeat<Body>,
  parse: Parser<Data>,
): OnlineWrite<Body> => ({ method: 'POST', path, body, repeat, via: readableBy(parse), after: refreshBoard });

export function useFoundersWrite(): Write {
  const t = useT();
  return useWrite({ refusal: () => t('founders.act_error') });
}
