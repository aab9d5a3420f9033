import { useMemo } from 'react';

import { salesLinks } from './salesLinks';
import { useSalesContext } from './useSalesContext';

/** For Services and Today. It runs in Today's first frame, so it must not lead to a schema or a view-model. */
export function useSalesEntryLinks() {
  const { served } = useSalesContext();
  return useMemo(() => {
    const links = salesLinks(served);
    const { targets, erp, reports, supplierStock, teamSettings, targetsOverview, outsideInvoices } = links;
    const renamed = { mySales: links.sales, reportsCompare: links.compare };
    return { ...renamed, targets, erp, reports, supplierStock, teamSettings, targetsOverview, outsideInvoices };
  }, [served]);
}
