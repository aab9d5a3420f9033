import { useMemo } from 'react';

import { type HubOffer, item } from '@/core/feature/area';
import { grants, useBootstrapBody } from '@/core/feature/useBootstrapBody';
import type { ViewContext } from '@/core/format/viewContext';
import { REPORTS_PATH } from '@/features/sales/links';
import { salesLinks } from '@/features/sales/salesLinks';
import { useSalesContext } from '@/features/sales/useSalesContext';
import { viewerOf } from '@/features/sales/viewer';

import { hubKinds } from './exports/reportOffer';
import { EGO_CAPABILITY, EGO_PATH } from './links';

export function useReportsHub(ctx: ViewContext): HubOffer {
  const { served, boot } = useSalesContext();
  const body = useBootstrapBody();
  return useMemo(() => {
    // a representative is served exports too, and would find an empty page
    const hasReports = Boolean(salesLinks(served).compare) || hubKinds(served, viewerOf(boot)).length > 0;
    const hasFeed = grants(body, 'served_capabilities', EGO_CAPABILITY);
    const sales = [
      ...item(ctx, {
        key: 'reports',
        title: 'reports.title',
        icon: 'doc',
        tone: 'green',
        target: hasReports ? REPORTS_PATH : null,
      }),
      ...item(ctx, {
        key: 'ego',
        title: 'ego.title',
        icon: 'send',
        tone: 'trust',
        target: hasFeed ? EGO_PATH : null,
      }),
    ];
    return { rows: { sales } };
  }, [ctx, served, boot, body]);
}
