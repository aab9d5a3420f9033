/*
 * Gathers the screens of the older sign-in under short keys, so that one dynamic import brings
 * them all and a key picks the one to render.
 */
import { LegacyErpScreen, ProductDetailScreen } from './screens/LegacyErpScreen';
import { AlphaDetailScreen, MySalesScreen } from './screens/MySalesScreen';
import { ReportsHub } from './screens/ReportsHub';
import { DelegateDetailScreen, RegionDetailScreen, SalesIndex } from './screens/SalesIndex';

/**
 * The keys are a contract: onFirstUse accepts only these names, so renaming one means changing its
 * call too.
 */
export const SCREENS = {
  erp: LegacyErpScreen,
  index: SalesIndex,
  product: ProductDetailScreen,
  region: RegionDetailScreen,
  delegate: DelegateDetailScreen,
  reports: ReportsHub,
  mySales: MySalesScreen,
  alphaDetail: AlphaDetailScreen,
};
