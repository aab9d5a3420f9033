import { useCallback, useState } from 'react';

import { salesPaths } from '@/features/sales/apiPaths';
import { useSalesContext } from '@/features/sales/useSalesContext';
import { useSalesRead } from '@/features/sales/useSalesRead';

import type { InvoiceDraft } from './invoice';
import { osiProductOptions, type ProductOption, withTyped } from './invoiceProducts';

const NOTHING = { offered: [] as readonly ProductOption[], known: new Map<string, ProductOption>() };

/** The products that the form shows for an invoice of that month. Until the month's own list is there, the last one stays. */
export function useInvoiceProducts(month: string, pieces: InvoiceDraft['pieces'], lang: string) {
  const isServed = useSalesContext().served['outside_invoice_products.view'];
  const parse = useCallback((body: unknown) => osiProductOptions(body, lang), [lang]);
  const path = isServed ? salesPaths.outsideInvoiceProducts(month) : null;
  const { data, status, refresh } = useSalesRead(path, { dim: false, optional: true, parse });
  const [last, setLast] = useState(NOTHING);
  if (data && data !== last.offered) {
    const named = data.map((option) => [option.key, option] as const);
    setLast({ offered: data, known: new Map([...last.known, ...named]) });
  }
  const { offered, known } = last;
  return {
    products: withTyped(offered, pieces, known),
    /** While the month's list is on its way nothing is said against a product. */
    isOffered: (key: string) => data === null || data.some((option) => option.key === key),
    isLoading: isServed && status === 'loading',
    isMissing: offered.length === 0,
    refresh,
  };
}

export type InvoiceProducts = ReturnType<typeof useInvoiceProducts>;
