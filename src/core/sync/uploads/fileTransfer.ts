import { bffFetch } from '@/core/net/bff';
import { BffError, isBffError } from '@/core/net/BffError';
import { messageOf } from '@/core/report/errorText';

import { postToBff } from '../outbox/postToBff';
import {
  defaultUploadPort,
  MediaPutError,
  type MediaPutOptions,
  putMediaWithProgress,
  type UploadPort,
} from './mediaPut';
import type { UploadPurpose } from './uploadedFiles';

interface FileFacts {
  readonly clientUuid: string;
  readonly purpose: UploadPurpose;
  readonly mime: string;
  readonly size: number;
}

/** What the server makes of a file that it hears of: the same id for the same `clientUuid`, and a link that runs out. */
interface AnnouncedFile {
  readonly file_id: string;
  readonly upload_url: string;
}

interface ConfirmedFile {
  readonly file_id?: string;
  readonly sha256?: string;
}

interface OnlineUpload extends FileFacts {
  readonly uri: string;
  /** For a file whose way is shown. */
  readonly stream?: Pick<MediaPutOptions, 'onProgress'>;
  readonly timeoutMs?: number;
}

interface Ports {
  bffFetch: typeof bffFetch;
  defaultUploadPort: UploadPort;
  putMediaWithProgress: typeof putMediaWithProgress;
}

const isRefusal = (status: number) => status >= 400 && status < 500;
const isGood = (status: number) => status >= 200 && status < 300;

/** The status of a PUT, or a BffError when no answer came. */
async function statusOf(put: Promise<number>): Promise<number> {
  try {
    return await put;
  } catch (error) {
    if (isBffError(error)) throw error;
    const isLate = error instanceof MediaPutError && error.kind === 'timeout';
    if (isLate) throw new BffError({ code: 'timeout', kind: 'timeout' });
    const message = messageOf(error);
    throw new BffError({ code: 'network', kind: 'network', details: { message } });
  }
}

/** How the app API takes a file: it is told of it, gets the bytes at a signed link, and hears that they are complete. */
export function createFileTransfer(ports: Ports) {
  let uploadPort = ports.defaultUploadPort;

  async function announce({ clientUuid, purpose, mime, size }: FileFacts): Promise<AnnouncedFile> {
    const file = { client_uuid: clientUuid, purpose, mime, size };
    const { file_id: id, upload_url: url } = await postToBff<AnnouncedFile>(ports.bffFetch, '/files', file);
    if (!id || !url) throw new BffError({ code: 'bad_answer', kind: 'http' });
    return { file_id: id, upload_url: url };
  }

  const confirm = (fileId: string): Promise<ConfirmedFile> =>
    postToBff<ConfirmedFile>(ports.bffFetch, `/files/${encodeURIComponent(fileId)}/complete`, {});

  /** Answers the announcement whose link took the bytes: one that was refused is made anew, once. */
  async function deliver<Announced>(
    announced: Announced,
    put: (to: Announced) => Promise<number>,
    announceAgain: () => Promise<Announced>,
  ): Promise<Announced> {
    let taken = announced;
    let status = await put(taken);
    if (isRefusal(status)) {
      taken = await announceAgain();
      status = await put(taken);
    }
    if (!isGood(status)) throw new BffError({ code: `storage_${status}`, kind: 'http' });
    return taken;
  }

  const putWhole = (...file: Parameters<UploadPort>): Promise<number> =>
    statusOf(uploadPort(...file).then(({ status }) => status));

  return {
    announce,
    deliver,
    confirm,
    putWhole,
    /** Null brings the phone's own way back. */
    setUploadPort(port: UploadPort | null): void {
      uploadPort = port ?? ports.defaultUploadPort;
    },
    /** For a screen that needs the file on the server now. Answers its id there; throws a BffError. */
    async uploadFileOnline({ uri, stream, timeoutMs, ...file }: OnlineUpload): Promise<string> {
      const { mime } = file;
      const put = ({ upload_url: url }: AnnouncedFile) =>
        stream
          ? statusOf(ports.putMediaWithProgress(url, { uri, mime }, { ...stream, timeoutMs }))
          : putWhole(url, uri, mime, { timeoutMs, isAwaited: true });
      const { file_id: id } = await deliver(await announce(file), put, () => announce(file));
      return (await confirm(id)).file_id ?? id;
    },
  };
}

export const fileTransfer = createFileTransfer({ bffFetch, defaultUploadPort, putMediaWithProgress });
export const { setUploadPort, uploadFileOnline } = fileTransfer;
