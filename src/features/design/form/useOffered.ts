import { useMemo } from 'react';

import type { Named } from '../desk/members';

/** The chosen products that the brand still offers. One that it has dropped has no row by which to take it out. */
export const useOffered = (chosen: readonly string[], products: readonly Named[] | undefined): readonly string[] =>
  useMemo(
    () => (products ? chosen.filter((id) => products.some((product) => product.id === id)) : chosen),
    [chosen, products],
  );
