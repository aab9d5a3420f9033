import type { Collection } from '@/core/storage/collections';
import { listVaultItems, type VaultItem } from '@/core/storage/vaultItems';

import { recordOf, textOf } from '../record';

type LibraryClass = 'document' | 'directory_photo' | 'event_image' | 'payslip_pdf';

/** A file that the phone should have without a network. */
export interface LibraryEntry {
  readonly collection: Extract<Collection, 'documents' | 'directory' | 'events' | 'payslips'>;
  readonly itemId: string;
  readonly cls: LibraryClass;
  /** The server gives a link to it. */
  readonly fileId?: string;
  /** Opens for anybody: the app says nothing of itself there. */
  readonly url?: string;
  /** 0 when unknown. */
  readonly size: number;
  readonly sha256: string | null;
  readonly mime: string | null;
  readonly updatedAt: string | null;
}

function documentEntry({ id, data, updated_at: updatedAt }: VaultItem): LibraryEntry {
  const { file_id: fileId, size, sha256, mime, updated_at: changedAt } = recordOf(data);
  return {
    collection: 'documents',
    itemId: id,
    cls: 'document',
    fileId: textOf(fileId) ?? id,
    size: Math.max(0, Number(size) || 0),
    sha256: textOf(sha256),
    mime: textOf(mime),
    updatedAt: textOf(changedAt) ?? updatedAt,
  };
}

/** None for an item without a picture. */
function pictureEntries(
  { id, data, updated_at: updatedAt }: VaultItem,
  of: Pick<LibraryEntry, 'collection' | 'cls'>,
  member: string,
): readonly LibraryEntry[] {
  const url = textOf(recordOf(data)[member]);
  return url ? [{ ...of, itemId: id, url, size: 0, sha256: null, mime: 'image/jpeg', updatedAt }] : [];
}

/** What is fetched in the background, in this order. Payslips only come when they are asked for. */
export function buildManifest(ownerId: string | null, list = listVaultItems): readonly LibraryEntry[] {
  const photo = { collection: 'directory', cls: 'directory_photo' } as const;
  const image = { collection: 'events', cls: 'event_image' } as const;
  return [
    ...list('documents', ownerId).map(documentEntry),
    ...list('directory', ownerId).flatMap((item) => pictureEntries(item, photo, 'photo_url')),
    ...list('events', ownerId).flatMap((item) => pictureEntries(item, image, 'image_url')),
  ];
}

/** `body` is the whole payslip. Null when it has no PDF. */
export function payslipPdfEntry({ id }: { readonly id?: string }, body: unknown): LibraryEntry | null {
  const { pdf_file_id: fileId, pdf_sha256: sha256 } = recordOf(body);
  if (!id || typeof fileId !== 'string' || !fileId) return null;
  return {
    collection: 'payslips',
    itemId: id,
    cls: 'payslip_pdf',
    fileId,
    size: 0,
    sha256: textOf(sha256)?.toLowerCase() ?? null,
    mime: 'application/pdf',
    updatedAt: null,
  };
}
