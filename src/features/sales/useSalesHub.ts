import { useMemo } from 'react';

import { type EntryLinks, type HubOffer, item } from '@/core/feature/area';
import type { ViewContext } from '@/core/format/viewContext';

import { useSalesEntryLinks } from './useSalesEntryLinks';

export function useSalesHub(ctx: ViewContext): HubOffer {
  const links = useSalesEntryLinks();
  return useMemo(() => {
    const sales = (
      [
        { key: 'my_sales', title: 'services.vendaro', icon: 'chart', tone: 'trust', target: links.mySales },
        { key: 'erp', title: 'services.alpha', icon: 'receipt', tone: 'blue', target: links.erp },
        { key: 'sales_compare', title: 'sales.hub_compare', icon: 'swap', tone: 'green', target: links.reportsCompare },
        {
          key: 'supplier_stock',
          title: 'sales.hub_supplier_stock',
          icon: 'box',
          tone: 'amber',
          target: links.supplierStock,
        },
        {
          key: 'outside_invoices',
          title: 'sales.hub_outside_invoices',
          icon: 'doc',
          tone: 'stone',
          target: links.outsideInvoices,
        },
      ] as const
    ).flatMap((service) => item(ctx, service));
    return { rows: { sales } };
  }, [ctx, links]);
}

export function useSalesTodayLinks(): EntryLinks {
  const sales = useSalesEntryLinks();
  return useMemo(() => ({ sales }), [sales]);
}
