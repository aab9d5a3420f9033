import { useEffect, useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import { counted } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { cryptoUuid } from '@/core/storage/randomValues';
import { useBeginPick } from '@/ui/pick/runningPicks';

import { READY_POSTS } from '../desk/apiPaths';
import { READY_POST_FILES_MAX } from '../desk/fileLimits';
import { putLargeFile } from '../desk/uploads';
import type { DesignBase } from '../desk/useBase';
import { type MediaSource, pickFrom } from '../form/pickMedia';
import { addReadyFiles, readyFileAfter, type ReadyFileItem, waitingItem } from './readyFiles';
import { createReadyUploadQueue } from './uploadQueue';

/** The files of a ready post, which go up while the form is filled. Without `many` a pick replaces the one file. */
export function useReadyFiles({ ctx, source }: DesignBase, many: boolean) {
  const [items, setItems] = useState<readonly ReadyFileItem[]>([]);
  const [notice, setNotice] = useState<string | null>(null);
  const picking = useSend();
  const beginPick = useBeginPick();
  const [queue] = useState(() =>
    createReadyUploadQueue((key, event) => {
      const after = (item: ReadyFileItem): ReadyFileItem =>
        event.kind === 'end'
          ? readyFileAfter(item, event.result)
          : { ...item, state: 'uploading', problem: null, progress: event.kind === 'progress' ? event.fraction : 0 };
      setItems((list) => list.map((item) => (item.key === key ? after(item) : item)));
    }),
  );
  useEffect(() => queue.stop, [queue]);

  function upload(brandId: string, some: readonly ReadyFileItem[]): void {
    for (const { key, file } of some.filter(({ state }) => state !== 'refused')) {
      const intent = { brand_id: brandId, file_name: file.name, mime_type: file.mime, size_bytes: file.size };
      queue.add(key, (options) => putLargeFile(source, READY_POSTS, intent, file, options));
    }
  }

  return {
    items,
    setItems,
    notice,
    async choose(brandId: string, from: MediaSource): Promise<void> {
      const end = beginPick();
      const picked = await picking
        .run(() => pickFrom(from, many ? READY_POST_FILES_MAX - items.length : 1))
        .catch(() => {
          setNotice(ctx.t('services.error_file_unreadable'));
          return null;
        })
        .finally(end);
      if (!picked?.length) return;
      if (!many) queue.stop();
      const { added, duplicates, overLimit } = addReadyFiles(many ? items : [], picked, cryptoUuid);
      setItems((list) => (many ? [...list, ...added] : added));
      setNotice(
        joined(
          duplicates > 0 && counted(ctx, 'design.ready_skipped_twins', duplicates),
          overLimit > 0 && ctx.t('design.ready_files_hint', { max: READY_POST_FILES_MAX }),
        ),
      );
      upload(brandId, added);
    },
    /** After a failure; and all of them for another brand, since an upload belongs to its brand. */
    again(brandId: string, some: readonly ReadyFileItem[]): void {
      const keys = new Set(some.filter(({ state }) => state !== 'refused').map(({ key }) => key));
      setItems((list) => list.map((item) => (keys.has(item.key) ? waitingItem(item.key, item.file) : item)));
      upload(brandId, some);
    },
    remove(key: string): void {
      queue.drop(key);
      setItems((list) => list.filter((item) => item.key !== key));
    },
  };
}
