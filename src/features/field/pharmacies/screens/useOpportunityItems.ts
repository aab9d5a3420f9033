import { useMemo } from 'react';

import { isManager } from '../../reading/fieldViewer';
import type { Base } from '../../reading/useBase';
import type { useOpportunities } from '../data/useOpportunities';
import { opportunitiesVM, quietOpportunitiesVM, taggedOpportunitiesVM } from '../model/opportunitiesVM';
import type { PharmacyItem } from '../model/pharmacyItem';
import { usePharmacyTarget } from './handlers';

type Answers = Pick<ReturnType<typeof useOpportunities>, 'direct' | 'quiet' | 'tagged'>;

export function useOpportunityItems(
  base: Base,
  { direct, quiet, tagged }: Answers,
  { brand, company }: { brand: string | null; company: boolean },
): readonly PharmacyItem[] {
  const { ctx, boot, viewer } = base;
  const target = usePharmacyTarget(base);
  return useMemo(() => {
    const { money, employeeId: self } = viewer;
    const shared = { brands: boot?.employee.brands ?? [], brand, manager: isManager(viewer), target };
    if (direct) return opportunitiesVM(ctx, { ...shared, body: direct, money, company });
    if (quiet) return quietOpportunitiesVM(ctx, { ...shared, body: quiet });
    return tagged ? taggedOpportunitiesVM(ctx, { ...shared, body: tagged, self }) : [];
  }, [ctx, boot, viewer, direct, quiet, tagged, brand, company, target]);
}
