import { useLocalSearchParams } from 'expo-router';

import { lookUp } from '@/core/feature/lookUp';
import { textOf } from '@/core/feature/parse';
import * as legacy from '@/features/sales/legacyScreens';
import { LegacyMyTargets } from '@/features/targets/LegacyMyTargets';

import { DockedPage } from './DockedPage';

const SCREENS = {
  index: <legacy.LegacySalesIndex />,
  erp: <legacy.LegacyErp />,
  product: <legacy.LegacyProduct />,
  region: <legacy.LegacyRegion />,
  delegate: <legacy.LegacyDelegate />,
  reports: <legacy.LegacyReportsHub />,
  mine: <legacy.LegacyMySales />,
  alpha: <legacy.LegacyAlphaDetail />,
  targets: <LegacyMyTargets />,
};

/**
 * The sales pages of the older sign-in, which no session reaches while the start-up sends those to the new one. Sign in as
 * the country manager, then open `/dev/legacy-sales?show=delegate&name=Sara Hassan`.
 */
export function LegacySalesPage() {
  const screen = lookUp(SCREENS, textOf(useLocalSearchParams()['show'])) ?? SCREENS.index;
  return <DockedPage>{screen}</DockedPage>;
}
