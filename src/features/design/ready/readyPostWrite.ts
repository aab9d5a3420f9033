import { isMadeSince, type OnlineWrite } from '@/core/feature/onlineWrite';
import { recordOf, textOrEmpty } from '@/core/feature/parse';
import { readNow } from '@/core/feature/readNow';

import { READY_POSTS, REQUESTS_READ } from '../desk/apiPaths';
import type { DesignSource } from '../desk/designSource';
import { parseRequests } from '../desk/requestSchemas';

/** `filer`: whose post it is. */
export const readyPostWrite = (source: DesignSource, body: object, filer: string | null): OnlineWrite => ({
  method: 'POST',
  path: READY_POSTS,
  body,
  repeat: {
    about: textOrEmpty(recordOf(body)['brand_id']),
    key: 'client_uuid',
    async look(sent, since) {
      const { items } = await readNow(source, REQUESTS_READ, parseRequests);
      const request = items.find(
        ({ is_ready_post: isReady, brand, requested_by: by, created_at: at }) =>
          isReady && by?.id === filer && brand?.id === recordOf(sent)['brand_id'] && isMadeSince(at, since),
      );
      return request ? { request } : null;
    },
  },
  via: source.write,
});
