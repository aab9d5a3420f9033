/*
 * Gives the news screens their snapshot together with the ports through which they change it.
 * `useNews` takes each port from the context if one is provided there and from the running app
 * otherwise. It also keeps a mark reader, which queues read marks through the outbox and asks the
 * source what is served and already read.
 */
import { createContext, use, useEffect, useMemo } from 'react';

import type { FeatureEnv } from '@/core/feature/FeatureEnv';
import { createMarkReader, type MarkReader } from '@/core/feature/markReader';
import { useCtx } from '@/core/feature/useCtx';
import { useSnapshot } from '@/core/feature/useSnapshot';
import { realWritePorts } from '@/core/feature/writePorts';
import { isViewingAs } from '@/core/session/view-as/viewAs';
import { clock } from '@/platform/clock/clock';

import { type NewsCalendarPorts, realCalendarPorts } from './calendarPorts';
import { locallyRead, MARK_READ } from './localPosts';
import { markReadServed } from './newsBootstrap';
import { type NewsSource, realNewsSource } from './newsSource';
import type { NewsWritePorts } from './newsWrites';

/**
 * `outbox` and `calendar` may be left out; the real ports then take their place one by one.
 */
interface NewsEnv extends FeatureEnv<NewsSource> {
  readonly outbox?: NewsWritePorts;
  readonly calendar?: NewsCalendarPorts;
}

/** Null in the running app. */
export const NewsEnvContext = createContext<NewsEnv | null>(null);

const createNewsMarkReader = ({ read }: NewsSource, { enqueue }: NewsWritePorts, inert: boolean): MarkReader =>
  createMarkReader(
    {
      enqueue,
      served() {
        if (inert || isViewingAs()) return false; // looking at a colleague's news reads nothing there
        const snapshot = read();
        return !snapshot.gated && markReadServed(snapshot.data);
      },
      alreadyRead() {
        const snapshot = read();
        if (snapshot.gated) return new Set();
        const known = snapshot.posts.filter((post) => post.read_at !== null).map(({ id }) => id);
        // Joins the marks still in the outbox with the posts the server reports as read, so
        // neither is marked again.
        return new Set([...locallyRead(snapshot.outbox), ...known]);
      },
      setTimer: clock.after,
    },
    MARK_READ,
  );

/** What the screens of the news read, and how they change it. */
export function useNews() {
  const env = use(NewsEnvContext);
  const source = env?.source ?? realNewsSource();
  const outbox = env?.outbox ?? realWritePorts;
  const news = useSnapshot('news', source, env);
  // A new reader is made only when the source, the outbox or `inert` changes, since `inert` is
  // fixed into it at creation.
  const markReader = useMemo(() => createNewsMarkReader(source, outbox, news.inert), [source, outbox, news.inert]);
  // `flush` is the cleanup of the effect, so it also runs when the reader is replaced, not only on
  // unmount.
  useEffect(() => markReader.flush, [markReader]); // the screen goes, and what it has marked must not
  return { ...news, ctx: useCtx(news.now), source, outbox, markReader, calendar: env?.calendar ?? realCalendarPorts };
}

export type News = ReturnType<typeof useNews>;
