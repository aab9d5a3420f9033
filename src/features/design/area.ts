import type { Area } from '@/core/feature/area';
import { onRowDone } from '@/core/sync/outbox/rowDone';

import { realDesignSource, realStudioSource } from './desk/designSource';
import { COMMENT_MUTATION, designPushLinks, REQUEST_MUTATION } from './links';
import { ar } from './texts.ar';
import { en } from './texts.en';
import { useDesignHub } from './useDesignHub';

export const designArea: Area = {
  texts: [{ ar: () => ar, en: () => en }],
  pushLinks: designPushLinks,
  install() {
    // a row that was sent leaves the queue, and must show from the server's list in its place
    onRowDone([REQUEST_MUTATION, COMMENT_MUTATION], () => {
      realDesignSource.touch();
      realStudioSource.touch();
    });
  },
  useHub: (ctx) => useDesignHub(ctx),
};
