import { expect, test } from 'vitest';

import { BffError } from '@/core/net/BffError';

import { classifyBffOutcome } from './outcome';

const NOW = 1000;
const fields = [
  { field: 'from', code: 'required' },
  { field: 'to', code: 'past' },
];
const http = (status: number, code = 'x', details = {}, serverMessage?: string) =>
  new BffError({ kind: 'http', status, code, details, serverMessage });

test.each<[Error, object, string?]>([
  [new BffError({ kind: 'network', code: 'aborted' }), { action: 'offline', error: 'aborted' }],
  [new BffError({ kind: 'timeout', code: 'any' }), { action: 'transient', error: 'timeout' }],
  [new TypeError('a fault of our own'), { action: 'transient', error: 'unexpected' }],
  [http(401, 'session_revoked'), { action: 'terminal', error: 'session_revoked' }],
  [http(401, 'token_expired'), { action: 'transient', error: 'token_expired' }],
  [http(409, 'x', { current: 7, reason: 'r' }), { action: 'conflict', error: 'x', conflict: 7 }],
  [http(409, 'x', { reason: 'r' }), { action: 'conflict', error: 'x', conflict: { reason: 'r' } }],
  [http(422, 'x', { fields }), { action: 'conflict', error: 'x', conflict: { fields } }, 'leave.create'],
  [http(422, 'x', { fields }), { action: 'fail', error: 'x', details: { fields } }],
  [
    http(400, 'type_not_supported', { reason: 'client_uuid_reused' }),
    { action: 'fail', error: 'client_uuid_reused', breadcrumb: 'client_uuid_reused' },
  ],
  [http(400, 'type_not_supported', { type: 'other' }), { action: 'park', error: 'type_not_supported' }],
  [http(400, 'bad_request', { type: 'news.create' }), { action: 'park', error: 'type_not_supported' }],
  [http(400, 'bad_request', { type: 'news.create' }, 'unknown type'), { action: 'park', error: 'type_not_supported' }],
  [http(400, 'bad_request', { type: 'news.create' }, 'no title'), { action: 'fail', error: 'bad_request' }],
  [http(403, 'module_disabled', { reason: 'must_change_pw' }), { action: 'pause_drain', error: 'must_change_pw' }],
  [http(403, 'module_disabled'), { action: 'pause_row', error: 'module_disabled' }],
  [http(403), { action: 'fail', error: 'x', refetchBootstrap: true }],
  [http(404), { action: 'fail', error: 'x', removeLocal: true }],
  [
    new BffError({ kind: 'http', status: 404, code: 'http_404', isForeign: true }),
    { action: 'transient', error: 'http_404' },
  ],
  [http(429, 'x', { retry_after_s: '30' }), { action: 'retry_at', error: 'x', at: NOW + 30_000 }],
  [http(429, 'x', { retry_after_s: -1 }), { action: 'retry_at', error: 'x', at: NOW + 60_000 }],
  [http(429, 'x', { retry_after_s: 'soon' }), { action: 'retry_at', error: 'x', at: NOW + 60_000 }],
  [http(503), { action: 'transient', error: 'x' }],
  [http(0, 'storage_403'), { action: 'transient', error: 'storage_403' }],
  [http(418), { action: 'fail', error: 'x' }],
])('%o', (failure, outcome, type = 'news.create') => {
  expect(classifyBffOutcome(type, failure, NOW)).toEqual(outcome);
});
