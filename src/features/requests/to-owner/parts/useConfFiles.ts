import { useRef, useState } from 'react';

import { clock } from '@/platform/clock/clock';
import type { PickKind } from '@/ui/pick/pickAttachment';

import { confRoom } from '../conference';
import { type ConfFile, pickConfFile, uploadConfFile } from '../data/confFiles';

/** A file of the form, and how far its upload has come. */
export interface ConfUpload extends ConfFile {
  readonly key: string;
  readonly state: 'uploading' | 'done' | 'failed';
  readonly fileId: string | null;
}

interface Ports {
  readonly pick: typeof pickConfFile;
  readonly upload: typeof uploadConfFile;
}

const PHONE: Ports = { pick: pickConfFile, upload: uploadConfFile };

/** The files of a new request. Each is sent as soon as it is chosen, and settles by itself. */
export function useConfFiles(max: number, { pick, upload }: Ports = PHONE) {
  const [uploads, setUploads] = useState<readonly ConfUpload[]>([]);
  const [isBad, setIsBad] = useState(false);
  const count = useRef(0);

  const settle = (key: string, change: Pick<ConfUpload, 'state' | 'fileId'>) =>
    setUploads((all) => all.map((each) => (each.key === key ? Object.assign({}, each, change) : each)));

  async function send(file: ConfUpload): Promise<void> {
    settle(file.key, { state: 'uploading', fileId: null });
    try {
      settle(file.key, { state: 'done', fileId: await upload(file) });
    } catch {
      settle(file.key, { state: 'failed', fileId: null });
    }
  }

  async function add(kind: PickKind): Promise<void> {
    if (confRoom(uploads, max) === 0) return;
    setIsBad(false);
    try {
      const picked = await pick(kind);
      if (picked === 'cancelled') return;
      if (picked === 'bad_file') return setIsBad(true);
      const file: ConfUpload = {
        ...picked,
        key: `c${clock.now()}-${++count.current}`,
        state: 'uploading',
        fileId: null,
      };
      setUploads((all) => [...all, file].slice(0, max));
      void send(file);
    } catch {
      setIsBad(true);
    }
  }
  return {
    uploads,
    /** The last choice could not be taken. */
    isBad,
    add,
    retry: (file: ConfUpload) => void send(file),
    remove: ({ key }: ConfUpload) => setUploads((all) => all.filter((each) => each.key !== key)),
  };
}
