import type { z } from 'zod';

import type { ReadState } from '@/core/feature/usePathRead';

import { biPaths, type ErpTab } from '../../biPaths';
import type { BiSlice } from '../../biStore';
import { useBiStore } from '../../useBi';
import { useSalesData } from '../../useSalesRead';
import { TAB_SCHEMAS, type TabBody } from './erpSchemas';

/** One tab of the BI for a slice; null reads nothing. `tab` stays the same while the hook lives. */
export const useErpTab = <Tab extends ErpTab>(tab: Tab, slice: BiSlice | null) =>
  useSalesData(slice && biPaths.tab(tab, slice), TAB_SCHEMAS[tab] as z.ZodType, {
    choice: useBiStore('alpha'),
  }) as ReadState<TabBody<Tab>>;
