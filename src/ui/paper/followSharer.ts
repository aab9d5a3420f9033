import { employeeTurn } from '@/core/feature/perOwner';
import { lockState } from '@/core/lock/lockStore';

/**
 * Asked at the tap, it answers later whether that employee still has the app open: a paper that is ready late must not
 * open its share sheet above the lock, or for the next one.
 */
export function followSharer(): () => boolean {
  const turn = employeeTurn();
  return () => !lockState().appLocked && turn === employeeTurn();
}
