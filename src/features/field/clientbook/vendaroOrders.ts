import { type JsonRecord, listOf, numberOf, recordOf, recordsOf, textOf } from '@/core/feature/parse';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { sumOf } from '@/core/format/sumOf';
import { pathOf } from '@/core/net/paths';

import { clientApi, crmBff } from '../base/crmBff';

const parseVendaroOrder = ({ date, brands, pieces, lines }: JsonRecord) => ({
  /** A day, which a time may follow. */
  date: textOf(date),
  brands: listOf(brands, textOf),
  pieces: numberOf(pieces) ?? 0,
  lines: recordsOf(lines, ({ item, brand, qty }) => ({
    item: textOf(item) ?? '',
    brand: textOf(brand),
    qty: numberOf(qty) ?? 0,
  })),
});
export type VendaroOrder = Readonly<ReturnType<typeof parseVendaroOrder>>;

function parseOrders(body: unknown): readonly VendaroOrder[] | null {
  const { orders } = recordOf(body);
  return Array.isArray(orders) ? recordsOf(orders, parseVendaroOrder) : null;
}

export const vendaroOrdersKey = (clientId: string | null | undefined) => ['field-vendaro-orders', clientId] as const;

/** What a client has ordered in the ordering channel, newest first. */
export const useVendaroOrders = (clientId: string | null | undefined, enabled = true) =>
  useCachedRead(vendaroOrdersKey(clientId), clientId ? pathOf('/field/clients', clientId, 'vendaro-orders') : null, {
    parse: parseOrders,
    get: async () => crmBff(clientApi(clientId ?? '', 'vendaro-orders')),
    enabled,
    staleTime: 300_000,
  });

export const totalPieces = (orders: readonly VendaroOrder[]): number => sumOf(orders, ({ pieces }) => pieces);

/** Runs in the server's order, so a month can come twice. */
export function ordersByMonth<Order extends Pick<VendaroOrder, 'date'>>(orders: readonly Order[]) {
  const groups: { month: string; orders: Order[] }[] = [];
  for (const order of orders) {
    const [month, last] = [order.date?.slice(0, 7) ?? '', groups.at(-1)];
    if (last?.month === month) last.orders.push(order);
    else groups.push({ month, orders: [order] });
  }
  return groups;
}
