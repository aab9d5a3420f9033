import { afterAll, beforeEach, describe, expect, test } from 'vitest';

import { startServer } from '../createServer';
import { idOf } from '../people';
import { testPhone } from '../testPhone';

const server = await startServer();
const { controls } = server;
beforeEach(() => controls.reset());
afterAll(() => server.close());

describe('changes', () => {
  const letter = { kind: 'salary_certificate', addressed_to: 'مصرف الرافدين', letter_language: 'ar' };

  test('a change whose answer was lost is applied once, and the repeat gets its result', async () => {
    const phone = testPhone(server, 1003);
    controls.fail({ path: '/mutations', drop: 'after' });
    await expect(phone.change('hr_request.create', letter, { uuid: 'u-1' })).rejects.toThrow('fetch failed');
    const repeat = await phone.change('hr_request.create', letter, { uuid: 'u-1' });
    expect(repeat.body.result).toMatchObject({ status: 'pending_hr', version: 1 });
    expect(controls.writes()).toHaveLength(1);

    const other = await phone.change('hr_request.create', { ...letter, addressed_to: 'السفارة' }, { uuid: 'u-1' });
    expect([other.status, other.body.details]).toEqual([400, { reason: 'client_uuid_reused' }]);
  });

  test('a decision meets the current version, and the requester hears of it', async () => {
    const leader = testPhone(server, 1002);
    const waiting = (await leader.ask('GET', '/sync/approvals')).body.items.find(
      ({ data }) => data['type'] === 'leave',
    );
    const { id = '', version = 0 } = waiting ?? {};
    const decide = (decision: string, seen = version) =>
      leader.change('approval.decide', { entity_ref: `leave:${id}`, decision }, { version: seen });

    expect((await decide('approve', version - 1)).body).toMatchObject({
      error: 'conflict',
      details: { current: { status: 'pending_manager', version } },
    });
    expect((await decide('reject')).body.details).toEqual({ fields: [{ field: 'reason', code: 'required' }] });
    expect((await decide('approve')).body.result).toMatchObject({ id, version: version + 1, status: 'pending_hr' });

    // HR is faster than the leader's second thought
    await testPhone(server, 1030).change(
      'approval.decide',
      { entity_ref: `leave:${id}`, decision: 'approve' },
      { version: version + 1 },
    );
    expect((await decide('reject')).body).toMatchObject({
      error: 'already_decided',
      details: { current: { status: 'approved', decided_by: { employee_id: idOf(1030) } } },
    });
    const [newest] = (await testPhone(server, 1003).ask('GET', '/sync/inbox')).body.items;
    expect(newest?.data).toMatchObject({ kind: 'request.decided', params: { status: 'approved' } });
  });

  test('a type that is switched off is refused by name and no longer offered', async () => {
    const phone = testPhone(server, 1003);
    controls.serve({ name: 'prefs.update', served: false });
    const refused = await phone.change('prefs.update', { language: 'en' });
    expect([refused.status, refused.body.error]).toEqual([400, 'type_not_supported']);
    expect((await phone.ask('GET', '/bootstrap')).text).not.toContain('prefs.update');
  });
});

test('the bootstrap is unchanged while only time passes, and new after a change', async () => {
  const toNight = 86_400_000 - (Date.now() % 86_400_000); // by day somebody may buy meanwhile
  controls.setClock({ offsetMs: toNight });
  const phone = testPhone(server, 1003);
  const etag = (await phone.ask('GET', '/bootstrap')).headers.get('etag') ?? '';
  const again = () => phone.ask('GET', '/bootstrap', undefined, { 'if-none-match': etag });
  controls.setClock({ offsetMs: toNight + 60_000 });
  const unchanged = await again();
  expect([unchanged.status, unchanged.text]).toEqual([304, '']);
  expect(Date.parse(unchanged.headers.get('x-server-time') ?? '')).toBeGreaterThan(Date.now() + toNight + 50_000);
  await phone.change('prefs.update', { categories: { events: false } });
  expect((await again()).status).toBe(200);
});

describe('collections', () => {
  const put = (id: string) => controls.putItem({ collection: 'directory', id, data: { employee_id: id } });

  test('the newest come first, then every change and deletion exactly once', async () => {
    const phone = testPhone(server, 1003);
    const pull = async (since: string) => (await phone.ask('GET', `/sync/directory?limit=6&since=${since}`)).body;
    put('newest');
    const seen: string[] = [];
    let page = await pull('');
    expect(page.items[0]?.id).toBe('newest');
    put('meanwhile');
    for (seen.push(...page.items.map(({ id }) => id)); page.has_more; seen.push(...page.items.map(({ id }) => id)))
      page = await pull(page.next_cursor);
    expect(seen.at(-1)).toBe('meanwhile');
    expect(seen.toSorted()).toEqual(
      server.state.collections
        .list('directory', idOf(1003))
        .map(({ id }) => id)
        .toSorted(),
    );

    controls.removeItem({ collection: 'directory', id: 'newest' });
    page = await pull(page.next_cursor);
    expect(page).toMatchObject({ items: [], tombstones: [{ id: 'newest' }], has_more: false });
    expect(await pull(page.next_cursor)).toMatchObject({ items: [], tombstones: [] });
  });

  test('an epoch that changes in the middle of a pull starts the list again', async () => {
    const phone = testPhone(server, 1003);
    const pull = async (since: string) => (await phone.ask('GET', `/sync/directory?limit=6&since=${since}`)).body;
    controls.changeEpoch({ collection: 'directory', afterPages: 1 });
    const first = await pull('');
    const second = await pull(first.next_cursor);
    expect(second.epoch).toBe(first.epoch + 1);
    expect(second.items).toEqual(first.items);
  });
});

test('a file goes up by a link that expires, and comes down in parts', async () => {
  const phone = testPhone(server, 1003);
  const announce = () =>
    phone.ask('POST', '/files', { client_uuid: 'f-1', purpose: 'receipt', mime: 'text/plain', size: 10 });
  const late = (await announce()).body;
  controls.setClock({ offsetMs: 60 * 60_000 });
  phone.useToken(controls.signIn({ employee: 1003 }).access_token);
  expect((await phone.ask('PUT', late.upload_url, '0123456789')).status).toBe(403);

  const { file_id: id, upload_url: link } = (await announce()).body;
  expect(id).toBe(late.file_id);
  expect((await phone.ask('POST', `/files/${id}/complete`, {})).body.details).toEqual({ reason: 'not_uploaded' });
  expect((await phone.ask('PUT', link, '0123456789')).status).toBe(200);
  expect((await phone.ask('POST', `/files/${id}/complete`, {})).body.file_id).toBe(id);

  const { url } = (await phone.ask('GET', `/files/${id}/url`)).body;
  const part = await phone.ask('GET', url, undefined, { range: 'bytes=4-99' });
  expect([part.status, part.text, part.headers.get('content-range')]).toEqual([206, '456789', 'bytes 4-9/10']);
});
