import { failureOf, isWithdrawn } from '@/core/feature/failureOf';
import { clock } from '@/platform/clock/clock';

import type { PoHome } from '../data/account';
import { poReason, statusOf } from '../data/failure';
import { TODAY_KEY } from '../data/keptReads';
import { poApi } from '../data/poApi';
import { isFresh } from '../data/readMemo';
import { poSession } from '../data/session';
import type { PoTodayData } from '../data/today';
import { usePoRead } from '../data/usePoRead';
import { isBdOrOwner, poMay } from '../model/rights';
import { todayFromLegacy } from '../model/today';

const TODAY_FRESH_MS = 60_000;
const LEGACY_MS = 600_000;

/** Each list fails alone. When none answered it is a failure, and no empty day. */
async function legacyToday(home: PoHome): Promise<PoTodayData> {
  const seesTasks = poMay(home, 'tasks.view');
  const seesOrders = poMay(home, 'po.view') && isBdOrOwner(home);
  const errors: unknown[] = [];
  let asked = 0;
  async function list<Row>(wanted: boolean, load: () => Promise<Row[]>): Promise<Row[]> {
    if (!wanted) return [];
    asked++;
    return load().catch((error: unknown) => {
      errors.push(error);
      return [];
    });
  }
  const [mine, following, approvals, orders, chainTasks] = await Promise.all([
    list(seesTasks, () => poApi.tasks('mine', 'open', { locked: true })),
    list(seesTasks, () => poApi.tasks('following')),
    list(true, () => poApi.approvals()),
    list(seesOrders, poApi.orders),
    list(seesTasks && seesOrders, () => poApi.tasks('all')),
  ]);
  // refused on all of them is refused; with a lost answer among them nobody knows
  if (errors.length === asked) throw errors.find((error) => !isWithdrawn(failureOf(error))) ?? errors[0];
  return todayFromLegacy(home, { mine, following, approvals, orders, chainTasks }, clock.now());
}

export async function loadToday(home: PoHome): Promise<PoTodayData> {
  const session = poSession();
  if (isFresh(session.fellBackAt, clock.now(), LEGACY_MS)) return legacyToday(home);
  try {
    return await poApi.today();
  } catch (error) {
    const isMissing = (statusOf(error) === 404 || statusOf(error) === 403) && poReason(error) !== 'app_not_linked';
    if (!isMissing || !session.isCurrent()) throw error;
    session.fellBackAt = clock.now();
    return legacyToday(home);
  }
}

export const useTodayRead = (home: PoHome | null) =>
  usePoRead(async () => home && loadToday(home), TODAY_KEY, { enabled: home !== null, freshMs: TODAY_FRESH_MS });
