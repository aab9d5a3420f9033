import { useT } from '@/core/lang/useT';

import { useBonusStockBalance } from '../data/bonusReads';
import { useBrandChoice } from '../data/useBonusBrands';
import { BalancePage } from '../parts/BalancePage';
import { BrandChips } from '../parts/BrandChips';

const COLUMNS = [
  ['total_entered', 'bonusApp.entered'],
  ['total_allocated', 'bonusApp.allocated'],
  ['available', 'bonusApp.available'],
] as const;

export function BonusStockScreen() {
  const t = useT();
  const { brands, brandId, setBrandId } = useBrandChoice();
  const read = useBonusStockBalance(brandId);
  return (
    <BalancePage title={t('bonusApp.go_stock')} columns={COLUMNS} read={read} waits={brandId === null}>
      <BrandChips brands={brands} value={brandId} onPick={setBrandId} />
    </BalancePage>
  );
}
