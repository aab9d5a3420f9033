import { UnreadableError } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { pathOf } from '@/core/net/paths';

import { fetchReviewForm, fetchReviewList, FORMS_API } from './reviewCalls';

/** What the server has of one; null for nothing. */
const ifDone =
  <Data>(read: () => Promise<Data | null>, isDone: (data: Data) => boolean) =>
  async (): Promise<Data | null> => {
    const data = await read();
    if (!data) throw new UnreadableError();
    return isDone(data) ? data : null;
  };

/** The first one stands: another is refused, also a corrected one. */
export const reviewWrites = {
  submit: (id: string, submission: object): OnlineWrite => ({
    method: 'POST',
    path: pathOf(FORMS_API, id, 'submit'),
    body: submission,
    repeat: {
      about: id,
      isOnly: true,
      look: ifDone(
        () => fetchReviewForm(id),
        ({ status }) => status === 'done',
      ),
    },
  }),
  idea: (text: string): OnlineWrite => ({
    method: 'POST',
    path: '/review360/idea',
    body: { body: text },
    repeat: { about: 'idea', isOnly: true, look: ifDone(fetchReviewList, ({ idea_done: isDone }) => isDone) },
  }),
};
