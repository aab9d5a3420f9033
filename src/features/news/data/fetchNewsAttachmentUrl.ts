import { recordOf, textOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { pathOf } from '@/core/net/paths';

/** Null for whatever goes wrong. */
export const fetchNewsAttachmentUrl = (postId: string, attachmentId: string): Promise<string | null> =>
  realReadPorts.request('GET', pathOf('/news', postId, 'attachments', attachmentId, 'url')).then(
    (body) => textOf(recordOf(body)['url']) || null,
    () => null,
  );
