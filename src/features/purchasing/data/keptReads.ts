import { isRecord, recordOf } from '@/core/feature/parse';
import { parseJson } from '@/core/storage/vault';

import { readToday } from './today';

export const TODAY_KEY = 'today';
export const TASKS_KEY = 'tasks:open';
export const ORDERS_KEY = 'orders';

/** The reads that outlast a restart: where each lies, and the lists that its copy must have. */
const KEPT = new Map<string, { readonly slot: string; readonly lists: readonly string[] }>([
  [TODAY_KEY, { slot: 'po_today_v1', lists: [] }],
  [TASKS_KEY, { slot: 'po_tasks_v1', lists: ['mine', 'queue', 'following', 'all'] }],
  [ORDERS_KEY, { slot: 'po_orders_v1', lists: ['rows', 'chainTasks', 'approvals'] }],
]);
export const KEPT_KEYS = [...KEPT.keys()];

export function persistKeyFor(key: string, owner: string | null): string | null {
  const kept = KEPT.get(key);
  return kept && owner ? `${kept.slot}:${owner}` : null;
}

export const encodeRead = (key: string, data: unknown, at: number): string =>
  JSON.stringify(key === TODAY_KEY ? { at, today: data } : { v: 1, key, at, data });

export function decodeRead(key: string, text: string | undefined): { value: unknown; at: number } | null {
  const { v, key: written, at, data, today } = recordOf(parseJson(text));
  if (typeof at !== 'number') return null;
  if (key === TODAY_KEY) return isRecord(today) ? { value: readToday(today), at } : null;
  if (v !== 1 || written !== key || !isRecord(data)) return null;
  if (!KEPT.get(key)?.lists.every((name) => Array.isArray(data[name]))) return null;
  const papers = { papers: recordOf(data['papers']), papersAt: Number(data['papersAt']) || 0 };
  return { value: key === ORDERS_KEY ? { ...data, ...papers } : data, at };
}
