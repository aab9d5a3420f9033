import type { ReadState } from '@/core/feature/usePathRead';

import type { TargetsMatrix } from '../../matrix';

interface BrandState {
  readonly status: ReadState['status'];
  readonly body: TargetsMatrix | null;
  /** The brand that the board is on. */
  readonly chosen: string | null;
  readonly known: readonly { readonly id: string }[] | null;
  /** The server was already asked to name one. */
  readonly probed: boolean;
}

type BrandStep = { readonly kind: 'use'; readonly brandId: string } | { readonly kind: 'keep' | 'probe' };

/** What the answer to a board's read means for its brand. */
export function brandStep({ status, body, chosen, known, probed }: BrandState): BrandStep {
  if (status === 'ready' && body && chosen === null) {
    const { brands = [], brand_id: own } = body;
    const use = brands.find(({ id }) => id === own) ?? brands[0];
    return use ? { kind: 'use', brandId: use.id } : { kind: 'keep' };
  }
  if (status !== 'not_found' || chosen === null) return { kind: 'keep' };
  const first = known?.[0];
  if (first) return first.id === chosen ? { kind: 'keep' } : { kind: 'use', brandId: first.id };
  return { kind: probed ? 'keep' : 'probe' };
}
