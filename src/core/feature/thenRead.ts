import { failureOf } from './failureOf';
import { recordOf } from './parse';
import { appApi, type Road } from './roads';

/**
 * For a server that answers the id of a new record and no more: what it has under it may be the one from before a
 * correction, so that is read, and is the answer.
 */
export const thenRead =
  (read: (id: string) => Promise<unknown>): Road =>
  async (...write) => {
    const reply = await appApi(...write);
    if (reply.kind !== 'ok') return reply;
    try {
      return { kind: 'ok', body: await read(String(recordOf(reply.body)['id'])) };
    } catch (error) {
      return { ...failureOf(error), unanswered: true };
    }
  };
