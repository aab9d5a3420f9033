import { useMemo } from 'react';

import { type HubOffer, item } from '@/core/feature/area';
import { numberOf, recordOf } from '@/core/feature/parse';
import { useInView } from '@/core/feature/useInView';
import { usePathContext } from '@/core/feature/usePathRead';
import { counted } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';

import { OVERVIEW_READ } from './desk/apiPaths';
import { realDesignSource, realStudioSource } from './desk/designSource';
import { DESIGN_PATH, STUDIO_POST_PATH } from './links';

/** From the stored overview: the Services tab fetches nothing for it. */
function servicesMeta(ctx: ViewContext, overview: unknown): string | null {
  const mine = recordOf(recordOf(overview)['mine']);
  const [needYou, open] = [
    counted(ctx, 'design.need_you_count', numberOf(mine['needs_you'])),
    counted(ctx, 'design.open_count', numberOf(mine['open'])),
  ];
  return needYou && open && ctx.t('design.services_row_meta_requests', { need_you: needYou, open });
}

export function useDesignHub(ctx: ViewContext): HubOffer {
  const desk = usePathContext(realDesignSource);
  const studio = usePathContext(realStudioSource);
  useInView(); // coming back from the design pages, the stored overview is a newer one
  const [asks, draws] = [!desk.gated && desk.served.requests, !studio.gated && studio.served.studio];
  const meta = asks ? servicesMeta(ctx, realDesignSource.peek(OVERVIEW_READ)?.body) : null;
  return useMemo(() => {
    const work = [
      ...item(ctx, {
        key: 'design',
        title: 'design.design_requests',
        meta,
        icon: 'brush',
        tone: 'trust',
        target: asks ? DESIGN_PATH : null,
      }),
      ...item(ctx, {
        key: 'design_post',
        title: 'design.post_a_design',
        icon: 'brush',
        tone: 'trust',
        target: draws ? STUDIO_POST_PATH : null,
      }),
    ];
    return { rows: { work } };
  }, [ctx, meta, asks, draws]);
}
