import { ask } from '@/core/feature/ask';
import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import type { TextKey } from '@/core/lang/i18n';
import { useAuthStore } from '@/core/session/sessionStore';
import { useIsOnline } from '@/core/sync/syncStore';
import type { ReadFace } from '@/ui/read/ReadBody';

import { useLegacyEvents } from '../data/legacyEvents';

/** What each of the older pages stands on. Their rights are the session's flags. */
export function useLegacy() {
  const ctx = useCtx(useNow());
  const permissions = useAuthStore((session) => session.permissions);
  const tell = (title: TextKey, body?: TextKey): void =>
    void ask({ title: ctx.t(title), body: body && ctx.t(body), buttons: [{ key: 'ok', label: ctx.t('today.ok') }] });

  const [mayView, mayManage] = [permissions?.events_view === true, permissions?.events_manage === true];
  return { ctx, nav: useNav(false, '/services'), mayView, mayManage, tell };
}

export type Legacy = ReturnType<typeof useLegacy>;

/** The events, or the one with this id, in the form that the pages of the kit take. */
export function useLegacyRead({ mayView }: Legacy, id?: string) {
  const { data, failure, isFetching, dataUpdatedAt, refetch } = useLegacyEvents(mayView, id);
  const online = useIsOnline();
  const isGone = id !== undefined && data?.length === 0 && !isFetching;
  const without = !online ? 'offline_empty' : failure ? 'error' : 'loading';
  const read: ReadFace = {
    status: isGone ? 'not_found' : data ? 'ready' : without,
    body: null,
    dimmed: false,
    stale: failure !== null,
    receivedAt: data ? new Date(dataUpdatedAt).toISOString() : null,
    refreshing: isFetching,
    online,
    refresh: () => void refetch(),
  };
  return { read, events: data };
}
