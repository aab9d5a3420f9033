import { useQueryRead } from '@/core/feature/useQueryRead';
import { bffFetch } from '@/core/net/bff';
import { isBffError } from '@/core/net/BffError';
import { servers } from '@/core/net/servers';
import { useAuthStore } from '@/core/session/sessionStore';

const UNREAD_COUNT_KEY = ['notifications-unread-count'] as const;
const FRESH_MS = 60_000;
const AGAIN_MS = 30 * 60_000;

/** How many rows there are behind `0-0/17`; a refusal has no such header, and counts as none. */
function totalIn(range = '0-0/0'): number {
  const total = Number(range.split('/')[1]);
  return Number.isFinite(total) ? total : 0;
}

/** Asks the backend to count, not to send. */
export async function fetchUnreadCount(): Promise<number> {
  const url = `${servers.backend}/rest/v1/tg_notifications?select=id&is_read=eq.false`;
  const token = useAuthStore.getState().accessToken ?? servers.publicKey;
  const headers = { apikey: servers.publicKey, Authorization: `Bearer ${token}`, Prefer: 'count=exact', Range: '0-0' };
  try {
    return totalIn((await bffFetch(url, { absolute: true, headers })).headers['content-range']);
  } catch (error) {
    if (isBffError(error) && error.kind === 'http') return totalIn(error.headers['content-range']);
    throw error;
  }
}

/** The unread notifications of the older app's own list; undefined before the first answer. */
export const useUnreadCount = (): number | undefined =>
  useQueryRead({
    queryKey: UNREAD_COUNT_KEY,
    queryFn: fetchUnreadCount,
    staleTime: FRESH_MS,
    refetchInterval: AGAIN_MS,
  }).data;
