import { randomUUID } from 'node:crypto';

import { listOf, recordOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { approversWrite, parseSampleApprovers } from '@/features/me/data/sampleApprovers';
import { feedbackWrite, loadMyFeedback } from '@/features/me/feedback/sendFeedback';

import type { State } from '../area';
import { filesOf } from '../core/files';
import { idOf } from '../people';
import type { AreaWrites } from './sample';

const [LAYLA, SARA] = [1001, 1003];

/** A picture of Sara's that has arrived, under another path each time. */
function pictureIn(state: State) {
  const path = `feedback/${idOf(SARA)}/${randomUUID()}`;
  const file = { id: path, owner: idOf(SARA), purpose: 'feedback', mime: 'image/jpeg', size: 1, readers: [] };
  filesOf(state).set(path, { ...file, bytes: Buffer.from('x'), complete: true });
  return { kind: 'image', path, uri: 'file:///map.jpg' } as const;
}

export const me: AreaWrites = {
  samples: {
    'POST /feedback': {
      who: SARA,
      make(n, state) {
        const words = [`The map is slow ${n}`, `The map is very slow ${n}`] as const;
        const write = (text: string) => feedbackWrite('problem', text, [pictureIn(state)]);
        const again = () => write(words[0]);
        const shown = async () => (await loadMyFeedback()).map(({ body }) => body);
        return { first: write(words[0]), corrected: write(words[1]), again, shown, words };
      },
    },
    'POST /sample-approvers': {
      who: LAYLA,
      async make() {
        const read = async () => parseSampleApprovers(await realReadPorts.request('GET', '/sample-approvers'));
        const [id = ''] = listOf((await read())?.candidates, (each) => String(recordOf(each)['id']));
        const write = approversWrite({ add: [id], remove: [] });
        const shown = async () => (await read())?.approvers.map((each) => each.id) ?? [];
        return { first: write, corrected: write, shown, words: [id, id] };
      },
    },
  },
  others: { 'POST /feedback/intent': 'a file that something else is made of' },
};
