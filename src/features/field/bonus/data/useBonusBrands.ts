import { useMemo, useState } from 'react';

import { useHeld } from '@/core/feature/useHeld';
import { pick } from '@/core/format/names';
import { useLanguage } from '@/core/lang/useT';
import type { UserBrand } from '@/core/session/cardUser';
import { useAuthStore } from '@/core/session/sessionStore';

import { useFieldContext } from '../../useFieldContext';

/** The employee's brands. Only older sessions carry them; the others have them in the bootstrap. */
export function useBonusBrands(): readonly UserBrand[] {
  const own = useAuthStore(({ brands }) => brands);
  const context = useHeld(useFieldContext());
  const served = context.gated ? undefined : context.boot?.employee.brands;
  const language = useLanguage();
  return useMemo(
    () => (own.length > 0 ? own : (served ?? []).map(({ id, name }) => ({ id, name: pick(name, language) || id }))),
    [own, served, language],
  );
}

/** One of them: the first, until another is chosen. */
export function useBrandChoice() {
  const brands = useBonusBrands();
  const [chosen, setChosen] = useState<string | null>(null);
  return { brands, brandId: chosen ?? brands[0]?.id ?? null, setBrandId: setChosen };
}
