import { expect, test, vi } from 'vitest';

import { BffError, isBffError } from '@/core/net/BffError';

import { createMemoryQueue } from '../testing/memoryQueue';

const announced = { status: 200, headers: {}, body: { file_id: 'f', upload_url: 'u' } };

function queueFile(bytes: number) {
  const bffFetch = vi.fn(async () => announced);
  const phone = createMemoryQueue({ bffFetch });
  phone.files.write('cache/scan', new Uint8Array(bytes));
  const uri = phone.files.uri('cache/scan');
  const [row] = phone.stageAndQueueUploads([{ uri, mime: 'application/pdf', purpose: 'document', name: 'scan.pdf' }]);
  return {
    phone,
    bffFetch,
    id: row?.id ?? '',
    send: () => phone.fileUploadHandler(null, { row: phone.getOutbox(row?.id ?? '')! }),
  };
}

test('a large file on a slow line gets its time, and is late rather than offline', async () => {
  const { phone, id, send } = queueFile(2_000_000);
  const port = vi.fn(() => Promise.reject(new BffError({ code: 'timeout', kind: 'timeout' })));
  phone.setUploadPort(port);
  await expect(send()).rejects.toMatchObject({ kind: 'timeout' });
  expect(port).toHaveBeenCalledWith('u', expect.any(String), 'application/pdf', { timeoutMs: 250_000 });
  expect(phone.getOutbox(id)?.payload).toMatchObject({ state: 'created', server_file_id: 'f', name: 'scan.pdf' });
  expect(phone.serverFileIdOfUpload(id)).toBe('f');
});

test('a phone without room for the plain copy is not taken for one without a network', async () => {
  const { phone, send } = queueFile(1);
  phone.files.write = () => {
    throw new Error('disk full');
  };
  const failure = await send().catch((error: unknown) => error);
  expect([isBffError(failure), String(failure)]).toEqual([false, 'Error: disk full']);
});

test.each([200, 403])(
  "a file that ends (%i) after the phone changed hands is not the next employee's",
  async (status) => {
    const { phone, bffFetch, send } = queueFile(1);
    phone.setUploadPort(async () => {
      phone.state.owner = '8';
      return { status };
    });
    await expect(send()).rejects.toMatchObject({ code: 'aborted' });
    expect(bffFetch).toHaveBeenCalledOnce();
  },
);

test('a row or a copy that is not there is no upload', async () => {
  const { phone, id, send } = queueFile(1);
  const other = phone.enqueueMutation({ type: 'news.create', payload: {}, dependsOn: [id, 'pruned'] });
  expect([phone.serverFileIdOfUpload(other.id), phone.serverFileIdOfUpload('pruned')]).toEqual([null, null]);
  expect(phone.resolveUploadDependencies({ ...other, depends_on: ['pruned'] })).toBeNull();
  phone.releaseUploadsFor(other);
  expect([phone.copies(), await send()]).toEqual([[], { ok: false, error: 'upload_file_missing', permanent: true }]);
  phone.state.owner = null;
  expect(await send()).toEqual({ ok: false, error: 'no_owner' });
  expect(() => phone.stageAndQueueUploads([])).toThrow('no_owner');
});
