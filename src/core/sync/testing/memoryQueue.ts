import { createMemoryVault } from '@/core/storage/memoryVault';
import { createVaultFiles } from '@/core/storage/vaultFiles';

import { createMutationQueue } from '../outbox/mutationQueue';
import { createOutbox } from '../outbox/outbox';
import { createOutboxUpkeep } from '../outbox/outboxUpkeep';
import { createFileTransfer } from '../uploads/fileTransfer';
import { createUploadQueue } from '../uploads/uploadQueue';

const offline = () => Promise.reject(new TypeError('network request failed'));

interface Options extends Partial<Pick<Parameters<typeof createFileTransfer>[0], 'bffFetch'>> {
  phone?: ReturnType<typeof createMemoryVault>;
}

/** Tests: the outbox of a phone of their own. Nothing leaves it unless `bffFetch` is given. */
export function createMemoryQueue({ bffFetch = offline, phone = createMemoryVault() }: Options = {}) {
  const files = createVaultFiles(phone.vault, phone.files);
  const outbox = createOutbox(phone.vault);
  const upkeep = createOutboxUpkeep({
    ...phone.vault,
    kv: () => null,
    deleteFiles: () => undefined,
    outboxChanged: outbox.outboxChanged,
  });
  const transfer = createFileTransfer({ bffFetch, defaultUploadPort: offline, putMediaWithProgress: offline });
  const uploads = createUploadQueue({ ...phone.vault, outbox, files, transfer });
  const queue = createMutationQueue({ ...phone.vault, ...upkeep, outbox, uploads, bffFetch });
  return {
    ...phone,
    ...outbox,
    ...upkeep,
    ...uploads,
    setUploadPort: transfer.setUploadPort,
    ...queue,
    /** A file as a camera leaves it. */
    photo(name: string): string {
      phone.files.write(`cache/${name}`, new TextEncoder().encode(name));
      return phone.files.uri(`cache/${name}`);
    },
    /** The names of the photos that the vault holds for the server. */
    copies: (): string[] =>
      phone.db
        .all<{ id: string }>('SELECT id FROM vault_files ORDER BY rowid')
        .map(({ id }) => new TextDecoder().decode(files.readAllBytes(id))),
  };
}
