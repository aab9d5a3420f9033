import { useMemo } from 'react';

import { lookUp } from '@/core/feature/lookUp';
import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { baghdadDay } from '@/core/format/days';
import { serverText } from '@/core/format/viewContext';
import { useAuthStore } from '@/core/session/sessionStore';
import type { CollectTone } from '@/ui/looks/collect/collectColors';

import { isolated, sayer, type Say } from '../data/sayer';

/** What every piece of the area draws with: its words, today, and the way to another page. */
export function useCollect() {
  const ctx = useCtx(useNow());
  const nav = useNav();
  return useMemo(
    () => ({
      ctx,
      nav,
      today: baghdadDay(ctx.now),
      t: sayer(ctx),
      /** The text of a server's word, or the word itself where this build has none. */
      word: (prefix: string, word: string, values?: Parameters<Say>[1]) =>
        serverText(ctx, prefix + word, isolated(values)) ?? word,
    }),
    [ctx, nav],
  );
}

export const toneIn = (tones: Readonly<Record<string, CollectTone>>, word: string): CollectTone =>
  lookUp(tones, word) ?? 'quiet';

/** The name that is printed on the papers. */
export const usePaperUser = (): string => useAuthStore(({ user }) => user?.username || user?.full_name || '');
