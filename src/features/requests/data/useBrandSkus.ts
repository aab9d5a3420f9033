import { currentPeriod } from '@/core/format/periods';
import { salesPaths } from '@/features/sales/apiPaths';
import { useSalesContext } from '@/features/sales/useSalesContext';
import { useSalesRead } from '@/features/sales/useSalesRead';
import { parseMatrix } from '@/features/targets/matrix';

import type { BonusSku } from './bonusChange';

const NONE: readonly BonusSku[] = [];
const parse = (body: unknown) => parseMatrix(body);

/** The items of a brand, for those who set its targets. Everybody else types names. */
export function useBrandSkus(brandId: string | null, now: number): readonly BonusSku[] {
  const { served } = useSalesContext();
  const path =
    brandId && served['targets.edit'] ? salesPaths.matrix({ brand_id: brandId, period: currentPeriod(now) }) : null;
  const { data: matrix } = useSalesRead(path, { dim: false, optional: true, parse });
  if (!matrix || (matrix.brand_id && matrix.brand_id !== brandId)) return NONE;
  return matrix.skus.map(({ sku_code: id, name }) => ({ id, name }));
}
