/*
 * Joins two server reads of one request, its detail and its comments, with the comments still held
 * locally, and folds them into one message list and one count. Files and photos open through a
 * shared helper that carries its own way of reloading links and reports failure as a toast. An
 * effect marks the stored request list as out of date once the conversation has been fetched.
 */
import { useCallback, useEffect, useRef, useState } from 'react';

import { listOf, recordOf } from '@/core/feature/parse';

import { commentsRead, requestRead, REQUESTS_READ } from '../desk/apiPaths';
import { useLocalRows } from '../desk/designOutbox';
import { reload } from '../desk/designSource';
import { fileUrl, type FileVM, openFile } from '../desk/fileVM';
import { parseComments, parseDetail } from '../desk/requestSchemas';
import { linksUntil } from '../desk/signedLinks';
import { type DesignBase, useDesignRead } from '../desk/useBase';
import { COMMENT_MUTATION } from '../links';
import { reloadDetailFiles } from './detailFiles';
import { commentPhotos, threadMessages } from './threadMessages';

/** One request with its conversation, for its page and for the thread. */
export function useRequest(base: DesignBase, id: string) {
  const { ctx, source } = base;
  // An empty id gives null instead of a path, here and for the comments.
  const read = useDesignRead(base, id ? requestRead(id) : null, parseDetail);
  const comments = useDesignRead(base, id ? commentsRead(id) : null, parseComments);
  // The local rows cover the comments of other requests too, so the payload's request id picks out
  // this one's.
  const local = useLocalRows(COMMENT_MUTATION, comments.receivedAt).filter(
    ({ payload }) => payload['request_id'] === id,
  );
  const [toast, setToast] = useState<string | null>(null);
  const onToastDone = useCallback(() => setToast(null), [setToast]);

  // reading the conversation takes the mark "new reply" away at the server, so a list that shows it is out of date
  const hasLooked = useRef(false);
  // Runs its check once per mount, on the first fetched answer. The source is touched only if the
  // stored list has this id with `needs_you` equal to `reply`; a list that was never stored yields
  // no rows.
  useEffect(() => {
    if (!comments.fetched || hasLooked.current) return;
    hasLooked.current = true;
    const rows = listOf(recordOf(source.peek(REQUESTS_READ)?.body)['items'], recordOf);
    if (rows.some((row) => row['id'] === id && row['needs_you'] === 'reply')) source.touch();
  }, [comments.fetched, source, id]);

  // Reads the comments again and flattens their photos, each built with the new expiry; without an
  // answer the result is an empty list.
  async function reloadPhotos(): Promise<FileVM[]> {
    const fresh = await reload(source, commentsRead(id), parseComments);
    return fresh?.data.items.flatMap((comment) => commentPhotos(comment, fresh.until)) ?? [];
  }
  const reloadFiles = () => reloadDetailFiles(base, id);
  // `twins` is passed on uncalled, so `openFile` decides whether a reload is needed.
  const opener = (twins: () => Promise<FileVM[]>) => (file: FileVM) =>
    void openFile(file, twins).then((opened) => opened || setToast(ctx.t('design.file_not_opened')));

  const sent = comments.data?.items ?? [];
  return {
    read,
    comments,
    toast,
    setToast,
    onToastDone,
    messages: threadMessages(ctx, read.data, sent, local, linksUntil(comments)),
    count: sent.length + local.length,
    open: opener(reloadFiles),
    openPhoto: opener(reloadPhotos),
    urlOf: (file: FileVM) => fileUrl(file, reloadFiles),
  };
}
