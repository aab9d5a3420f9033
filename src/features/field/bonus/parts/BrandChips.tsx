import { isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import type { UserBrand } from '@/core/session/cardUser';

import { ChoiceChips } from '../../kit/ChoiceChips';
import { Notice } from '../../kit/Notice';

interface Props {
  brands: readonly UserBrand[];
  value: string | null;
  onPick: (brandId: string) => void;
}

export function BrandChips({ brands, value, onPick }: Props) {
  const t = useT();
  if (brands.length === 0) return <Notice text={t('bonusApp.noBrands')} />;
  return (
    <ChoiceChips
      label={t('bonusApp.brand')}
      choices={brands.map(({ id, name }) => [id, isolateText(name)])}
      value={value}
      onPick={onPick}
    />
  );
}
