/*
 * Gives sales screens their ways to the field area's pharmacies, with null as the path for those
 * who are not served them.
 */
import { useMemo } from 'react';

import { PHARMACIES_PATH, pharmacyTarget } from '@/features/field/links';
import { useFieldContext } from '@/features/field/useFieldContext';

import type { SalesLinks } from '../salesLinks';

export const withFieldPharmacies = (links: SalesLinks, pharmacies: string | null) => ({ ...links, pharmacies });

/** The ways to the field area's pharmacies, for those who are served them. */
export function useFieldPharmacies() {
  const field = useFieldContext();
  const isServed = !field.gated && field.served.pharmacies;
  // Rebuilt when `isServed` changes, so `pharmacy` keeps its identity between renders and can
  // stand among a caller's dependencies.
  return useMemo(
    () => ({
      pharmacies: isServed ? PHARMACIES_PATH : null,
      pharmacy: (id: string | null, via: string | null) => pharmacyTarget({ pharmacies: isServed }, id, via),
    }),
    [isServed],
  );
}
