import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { listOf, recordOf, textOrEmpty } from '@/core/feature/parse';
import { readNow } from '@/core/feature/readNow';

import { READY_POSTS, requestRead } from '../desk/apiPaths';
import type { DesignSource } from '../desk/designSource';

/** Of the files the size counts: each upload has a new path. The form for one file has no list. */
function postSaid({ caption, files, links }: Readonly<Record<string, unknown>>) {
  const sizes = listOf(files, (file) => ({ size_bytes: recordOf(file)['size_bytes'] }));
  return { caption, links: listOf(links, (url) => ({ url })), ...(Array.isArray(files) && { files: sizes }) };
}

export function readyPostWrite(source: DesignSource, body: object): OnlineWrite {
  const sent = recordOf(body);
  return {
    method: 'POST',
    path: READY_POSTS,
    body,
    repeat: {
      about: textOrEmpty(sent['brand_id']),
      key: 'client_uuid',
      says: { description: sent['description'], ready_post: postSaid(sent) },
      async read(answer) {
        const { id } = recordOf(recordOf(answer)['request']);
        return recordOf(await readNow(source, requestRead(String(id)), recordOf))['request'];
      },
    },
    via: source.write,
  };
}
