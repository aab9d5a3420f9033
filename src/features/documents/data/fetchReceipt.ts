import { deadline } from '@/core/async/deadline';
import { createFifo } from '@/core/async/fifo';
import { recordOf } from '@/core/feature/parse';
import { RequestTimeoutError } from '@/core/net/RequestTimeoutError';
import { isSafeLink } from '@/core/net/safeLinks';
import { files } from '@/platform/files/files';
import type { FilePath } from '@/platform/files/port';
import { images } from '@/platform/images/images';
import { PAPERS_FOLDER } from '@/platform/share/paperFolders';

import type { ReceiptFile } from '../model/appendReceipts';

/** A download of the phone has no end of its own. */
const TIMEOUT_MS = 30_000;
/** More than a page shows. */
const LONG_EDGE = 2048;
const SMALL_PNG = 250_000;
/** A photo takes 48 MB while it is turned, so there is one at a time. */
const inTurn = createFifo();

/** The pixels of a PNG, from its header. */
function pixelsOf(bytes: Uint8Array): number {
  const header = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  return bytes.byteLength > 24 ? header.getUint32(16) * header.getUint32(20) : 0;
}

/**
 * A camera's JPEG may lie on its side, and unpacking a large PNG in JavaScript takes seconds: the phone turns both into
 * an upright JPEG of a page's size.
 */
async function readPicture(file: FilePath, mime: string): Promise<ReceiptFile> {
  const bytes = files.read(file);
  if (mime === 'image/png' && pixelsOf(bytes) <= SMALL_PNG) return { bytes, mime };
  const { uri } = await images.toJpeg(files.uri(file), LONG_EDGE, 0.8);
  try {
    return { bytes: await files.readUri(uri), mime: 'image/jpeg' };
  } finally {
    files.removeUri(uri);
  }
}

async function load(url: string, mime: string, file: FilePath): Promise<ReceiptFile> {
  try {
    await deadline(files.download(url, file), TIMEOUT_MS, () => {
      throw new RequestTimeoutError(TIMEOUT_MS);
    });
    return /^image\/(jpeg|png)$/.test(mime)
      ? await inTurn(() => readPicture(file, mime))
      : { bytes: files.read(file), mime };
  } finally {
    files.remove(file);
  }
}

/** One entry of a document's list of receipts. Null when it cannot be had. */
export async function fetchReceipt(entry: unknown, position: number): Promise<ReceiptFile | null> {
  const { url, mime } = recordOf(entry);
  if (!isSafeLink(url) || typeof mime !== 'string') return null;
  return load(url, mime, `${PAPERS_FOLDER}/receipt-${Date.now()}-${position}`).catch(() => null);
}
