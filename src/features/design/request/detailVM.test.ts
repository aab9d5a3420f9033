import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { DetailSchema } from '../desk/requestSchemas';
import { detailVM } from './detailVM';
import { threadMessages } from './threadMessages';

beforeAll(() => lendTexts());

const english = () => viewContext(Date.parse('2026-03-10T09:00:00Z'), 'en');
function shown(request: object, { online = true, readOnly = false } = {}) {
  const detail = DetailSchema.parse({ request: { id: '7', status: 'delivered', ...request }, read_only: readOnly });
  return detailVM(english(), { detail, until: null, online, mayCreate: true, viewerId: null });
}

test.each([
  [{ revision_rounds_used: 1 }, ['approve', 'change']],
  [{ revision_rounds_left: 0 }, ['approve', '/design/new?from=7']],
  [{ status: 'completed' }, ['change']],
  [{ status: 'submitted' }, ['/design/edit/7', 'cancel']],
  [{ status: 'needs_new_date' }, ['pickDate', 'cancel']],
  [{ status: 'submitted', is_ready_post: true }, undefined],
  [{ status: 'constructor' }, undefined],
])('%j offers %j', (request, offered) => {
  expect(shown(request).actions?.buttons.map((button) => ('sheet' in button ? button.sheet : button.target))).toEqual(
    offered,
  );
});

test('without a network the actions say so; who only reads has neither', () => {
  expect(shown({}, { online: false })).toMatchObject({ actions: null, onlineOnly: 'This needs the internet.' });
  expect(shown({}, { readOnly: true })).toMatchObject({ actions: null, onlineOnly: null, voiceEditable: false });
});

test('an acceptance at one in the night is on the day of Baghdad', () => {
  const accepted = {
    status: 'accepted',
    requested_by_date: '2026-03-11',
    confirmed_by_date: '2026-03-12',
    confirmed_at: '2026-03-04T22:00:00Z',
  };
  expect(shown(accepted).timeline[1]?.meta).toBe('On Thu 5 Mar · asked for Wed 11 Mar');
});

test('a comment that came back, may have arrived, or was sent after the list had come, does not read as waiting', () => {
  const row = {
    refused: false,
    unsure: false,
    sent: false,
    sentId: null,
    payload: { body: 'hi' },
    fields: [],
    uploads: [],
  };
  const rows = [{}, { unsure: true }, { refused: true }, { sent: true }].map((change, at) =>
    Object.assign({}, row, change, { id: `${at}` }),
  );
  expect(threadMessages(english(), null, [], rows, null).map(({ receipt }) => receipt)).toEqual([
    'Waiting to send',
    'No answer yet',
    'Not sent',
    'Sent',
  ]);
});
