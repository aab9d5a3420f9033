import { useState } from 'react';

import { useBrandSkus } from '../data/useBrandSkus';

/** The sheet with a brand's items, and how many items there are in the brands that it has shown. */
export function useBonusItems(now: number) {
  const [brandId, setBrandId] = useState<string | null>(null);
  const [visible, setVisible] = useState(false);
  const [totals, setTotals] = useState<Readonly<Record<string, number>>>({});
  const skus = useBrandSkus(brandId, now);
  if (brandId && skus.length > 0 && totals[brandId] !== skus.length) setTotals({ ...totals, [brandId]: skus.length });
  return {
    /** It stays while the sheet goes away. */
    brandId,
    visible,
    skus,
    totals,
    open(id: string): void {
      setBrandId(id);
      setVisible(true);
    },
    close: () => setVisible(false),
  };
}
