import type { PoHome } from '../data/account';
import type { PoPapers } from '../data/file';
import { ORDERS_KEY, TASKS_KEY } from '../data/keptReads';
import { poApi } from '../data/poApi';
import { poSession } from '../data/session';
import { usePoRead } from '../data/usePoRead';
import { liveOrderRows, type OrderRow } from '../model/orderStage';
import { permitCardVM } from '../model/permits';
import { poMay } from '../model/rights';
import { isMovingOrder, type TrackedShipment } from '../model/shipRoute';

/** For a read beside the main one: the screen opens without it. */
export const orNull = <Data>(request: Promise<Data>): Promise<Data | null> => request.catch(() => null);
export const orEmpty = <Row>(request: Promise<Row[]>): Promise<Row[]> => request.catch(() => []);

export async function loadTasks() {
  const { tasks } = poApi;
  const [mine, queue, following, all] = await Promise.all([
    tasks('mine'),
    tasks('queue'),
    tasks('following'),
    tasks('all'),
  ]);
  return { mine, queue, following, all };
}
export const useTasksRead = (enabled = true) => usePoRead(loadTasks, TASKS_KEY, { enabled });

export type PaperCounts = Readonly<Record<string, PoPapers['counts']>>;

async function loadOrders() {
  // the papers take a request an order, and come later; until then the last ones stay
  const before = poSession().state().memo.get<{ papers: PaperCounts }>(ORDERS_KEY).value;
  const [orders, chainTasks, approvals] = await Promise.all([
    poApi.orders(),
    orEmpty(poApi.tasks('all')),
    orEmpty(poApi.approvals()),
  ]);
  return { rows: liveOrderRows(orders), chainTasks, approvals, papers: before?.papers ?? {}, papersAt: 0 };
}
export type OrdersData = Awaited<ReturnType<typeof loadOrders>>;
export const useOrdersRead = (enabled = true) => usePoRead(loadOrders, ORDERS_KEY, { enabled });

export async function loadOrderPapers(rows: readonly OrderRow[]): Promise<PaperCounts> {
  const open = rows.filter(({ stage }) => stage.open);
  return Object.fromEntries(
    await Promise.all(open.map(async ({ row }) => [row.id, (await poApi.papers(row.id)).counts] as const)),
  );
}

const PERMITS_KEY = 'permits';
export const loadPermits = async () => (await poApi.permits()).map(permitCardVM).toSorted((a, b) => a.rank - b.rank);
export const usePermitsRead = (enabled = true) => usePoRead(loadPermits, PERMITS_KEY, { enabled });

const ARRIVALS_KEY = 'arrivals';
const MOST_TRACKED = 8;

async function loadTracked(): Promise<TrackedShipment[]> {
  const moving = (await poApi.orders()).filter(({ status }) => isMovingOrder(status)).slice(0, MOST_TRACKED);
  const orders = await Promise.all(moving.map(({ id }) => orNull(poApi.order(id))));
  return orders.flatMap((order) => order?.shipments.map((ship) => ({ order, ship })) ?? []);
}
export const useArrivals = (home: PoHome) =>
  usePoRead(loadTracked, ARRIVALS_KEY, { enabled: poMay(home, 'po.view'), freshMs: 300_000 });
