import { afterEach, beforeEach, expect, test } from 'vitest';

import { type Server, startServer } from '../createServer';
import { idOf } from '../people';
import { testPhone } from '../testPhone';

const OWNER = idOf(1000);
const MANAGER = idOf(1001);
const HR = idOf(1030);
let server: Server;
beforeEach(async () => {
  server = await startServer();
});
afterEach(() => server.close());

/** Decides the newest version of the first request of a type that waits for the person. */
async function decide(person: string, type: string, payload: object, leaveType?: string) {
  const { ask, change } = testPhone(server, person);
  const { items } = (await ask('GET', '/sync/approvals')).body;
  const item = items.find(({ data }) => {
    const detail = data['detail'] as Record<string, unknown>;
    const isOpen = String(data['status']).startsWith('pending_');
    return isOpen && data['type'] === type && (!leaveType || detail['leave_type'] === leaveType);
  })!;
  const body = { entity_ref: `${type}:${item.id}`, ...payload };
  return { id: item.id, answer: await change('approval.decide', body, { version: item.version }) };
}

test.each([
  ['a taken document number', MANAGER, 'reimbursement', { document_no: '215' }, 'document_no', 'document_no_taken'],
  ['a long document number', MANAGER, 'reimbursement', { document_no: '2'.repeat(21) }, 'document_no', 'invalid'],
  ['a long leave', HR, 'leave', {}, 'decision', 'decide_on_web'],
])('%s is refused by its field', async (_, person, type, more, field, code) => {
  const leaveType = type === 'leave' ? 'long' : undefined;
  const { answer } = await decide(person, type, { decision: 'approve', ...more }, leaveType);
  expect([answer.status, answer.body.details]).toEqual([422, { fields: [{ field, code }] }]);
});

test('the owner needs a signature to approve, but no reason to reject', async () => {
  const { ask } = testPhone(server, OWNER);
  expect((await ask('GET', '/hr/signature')).text).toContain('image/svg+xml');
  const call = (name: string, body: object) => ask('POST', `/__control/${name}`, body);
  await call('requests/unsign', { employee: OWNER });
  const { answer } = await decide(OWNER, 'leave', { decision: 'approve' });
  expect(answer.body.details).toEqual({ fields: [{ field: 'decision', code: 'signature_not_set' }] });
  expect((await decide(OWNER, 'leave', { decision: 'reject' })).answer.body.result).toMatchObject({
    status: 'rejected',
  });
});

test('the last approval goes into the register, under the number that was proposed', async () => {
  const { ask } = testPhone(server, HR);
  const { document_no: next } = JSON.parse((await ask('GET', '/register/next')).text) as { document_no: string };
  const { id } = await decide(HR, 'hr_request', { decision: 'approve' });
  const { entries } = JSON.parse((await ask('GET', `/register?q=${next}`)).text) as { entries: object[] };
  expect(entries).toMatchObject([{ document_no: next, request_kind: 'hr_request', request_id: id }]);
  const opened = [OWNER, idOf(1003)].map((person) =>
    testPhone(server, person).ask('GET', `/approvals/hr_request/${id}`),
  );
  expect((await Promise.all(opened)).map(({ status }) => status)).toEqual([200, 404]);
});

test('what the owner has approved is a signed document, which no colleague can read', async () => {
  const { id } = await decide(OWNER, 'leave', { decision: 'approve', document_no: '300' });
  const read = (person: string, path: string) => testPhone(server, person).ask('GET', path);
  expect((await read(MANAGER, `/signed-documents/signed-${id}`)).body).toMatchObject({
    document: { document_no: '300' },
  });
  for (const path of [`/signed-documents/signed-${id}`, `/approval-records/leave/${id}`])
    expect((await read(idOf(1003), path)).status).toBe(404);
});
