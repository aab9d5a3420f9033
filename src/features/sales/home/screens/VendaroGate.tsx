/*
 * Picks the BI screen or the plain sales home by what is served, and draws nothing while the
 * context is gated.
 */
import { vendaroScreen } from '../../biScreens';
import { VendaroBiScreen } from '../../channel/VendaroBiScreen';
import { useSalesContext } from '../../useSalesContext';
import { SalesHomeScreen } from './SalesHomeScreen';

/** The channel's sales, on the screen that the employee is served. */
export function VendaroGate({ tab, status }: { tab: string | null; status: string | null }) {
  const { gated, served } = useSalesContext();
  if (gated) return null;
  // The key holds the tab and the status, so another value of either mounts the screen afresh with
  // its new initial values.
  return vendaroScreen(served) === 'bi' ? (
    <VendaroBiScreen key={`${tab}:${status}`} initialTab={tab} initialStatus={status} />
  ) : (
    <SalesHomeScreen />
  );
}
