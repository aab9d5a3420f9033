import { alphaScreen } from '../../biScreens';
import { useSalesContext } from '../../useSalesContext';
import { AlphaBiScreen } from './AlphaBiScreen';
import { ErpScreen } from './ErpScreen';

/** The ERP's sales, on the screen that the employee is served. */
export function AlphaGate({ tab }: { tab: string | null }) {
  const { gated, served } = useSalesContext();
  if (gated) return null;
  return alphaScreen(served) === 'bi' ? <AlphaBiScreen key={tab} initialTab={tab} /> : <ErpScreen />;
}
