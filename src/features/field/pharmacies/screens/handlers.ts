import { useCallback, useMemo } from 'react';

import type { ItemHandlers } from '@/ui/read/cells/readItem';

import { pharmacyTarget } from '../../links';
import type { Base } from '../../reading/useBase';
import type { PharmacyTarget } from '../model/pharmacyItem';

/** The same function until what is served changes: the rows are kept by it. */
export const usePharmacyTarget = ({ served }: Pick<Base, 'served'>): PharmacyTarget =>
  useCallback((id, employeeId) => pharmacyTarget(served, id, employeeId), [served]);

const nothing = () => undefined;

export const useOpenHandlers = (open: ItemHandlers['open'], chip: ItemHandlers['chip'] = nothing): ItemHandlers =>
  useMemo(() => ({ open, chip, action: nothing, toggle: nothing }), [open, chip]);
