/*
 * Shows one post by its id, within the news frame. `PostScreen` first rules out a gated or
 * unserved reader, then finds the post and lays local changes over it. `Post` marks it as read and
 * carries out calendar and link actions, while `Missing` asks the server for a post that is not
 * here. Outcomes come back as text keys and are translated only when drawn.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { useNav } from '@/core/feature/useNav';
import { pick } from '@/core/format/names';
import type { TextKey } from '@/core/lang/i18n';
import { openAppSettings } from '@/platform/links/openAppSettings';
import { openLink } from '@/platform/links/openLink';
import { GhostButton } from '@/ui/button/GhostButton';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { SkeletonCard } from '@/ui/read/SkeletonCard';
import { StateCard } from '@/ui/status/StateCard';

import { withLocal } from '../data/localPosts';
import { type NewsBootstrap, newsServed } from '../data/newsBootstrap';
import type { NewsPost } from '../data/post';
import { type News, useNews } from '../data/useNews';
import { addToCalendar, type CalendarOutcome, openInCalendar } from '../model/calendar';
import { detailVM } from '../model/detailVM';
import { hiddenWithdrawn } from '../model/feedVM';
import { NewsFrame } from '../parts/NewsFrame';
import { PostBody } from '../parts/PostBody';

/**
 * An outcome without an entry, such as 'cancelled', clears the toast: somebody who backed out
 * needs no message.
 */
const TOASTS: Partial<Record<CalendarOutcome, TextKey>> = {
  added: 'news.added_to_calendar',
  failed: 'news.calendar_couldnt_be_updated',
  permission: 'news.calendar_permission_body',
};
const COLUMN = { gap: 14 };

export function PostScreen({ id }: { id: string }) {
  const news = useNews();
  const { snapshot, ctx } = news;
  const nav = useNav(news.inert);
  // The gate is checked before `data` and `posts` are read. Both returns come after the hooks,
  // which must run in the same order on every render.
  if (snapshot.gated) return null;
  if (!newsServed(snapshot.data)) return <LeaveHome />;
  const found = snapshot.posts.find((post) => post.id === id);
  // Local changes go on first, so that a cancellation still waiting to be sent already counts when
  // `hiddenWithdrawn` decides.
  const post = found && withLocal(found, snapshot.local).post;
  return (
    <NewsFrame title={ctx.t('common.company_news')} onBack={nav.back}>
      <DockScrollView contentContainerStyle={COLUMN} refreshControl={<PullToRefresh />}>
        {post && !hiddenWithdrawn(post) ? (
          <Post news={news} post={post} boot={snapshot.data} onOpen={nav.open} />
        ) : (
          <Missing {...news} />
        )}
      </DockScrollView>
    </NewsFrame>
  );
}

/**
 * A notification can come before its post, so the server is asked once before anything is said; and once more when a sync
 * has come after a failure, which need not have brought the news.
 */
function Missing({ ctx: { t }, fetch, refresh, inert }: News) {
  // An inert screen never asks; while idle it goes straight to the 'unavailable' card.
  const isUnasked = fetch === 'idle' && !inert;
  // Calls the latest `refresh` without making it a dependency, so a new function identity does not
  // set off another request.
  const ask = useEffectEvent(refresh);
  // Runs again only when `isUnasked` turns true once more, which is how a return to 'idle' leads
  // to a second request.
  useEffect(() => {
    if (isUnasked) ask();
  }, [isUnasked]);
  // The effect runs after the first render, so `isUnasked` has to show the skeleton too, or
  // 'unavailable' would flash up before the question was even asked.
  if (fetch === 'in_flight' || isUnasked) return <SkeletonCard lines={2} />;
  // Only an error leaves it open whether the post exists; any other end of the request means that
  // it is not to be had.
  if (fetch !== 'error') return <StateCard icon="mega" title={t('news.post_unavailable')} />;
  return (
    <StateCard icon="wifioff" title={t('news.post_not_here_yet')}>
      <GhostButton icon="refresh" label={t('today.try_again')} onPress={refresh} />
    </StateCard>
  );
}

interface PostProps {
  news: News;
  post: NewsPost;
  boot: NewsBootstrap;
  onOpen: (path: string) => void;
}

function Post({ news: { ctx, calendar, markReader, inert }, post, boot, onOpen }: PostProps) {
  // Read from the store once, on the first render; after that `toCalendar` keeps it up to date.
  const [inCalendar, setInCalendar] = useState(() => calendar.get(post.id) !== null);
  const [toast, setToast] = useState<TextKey | undefined>();
  useEffect(() => markReader.mark([post.id]), [markReader, post.id]);
  const vm = detailVM(ctx, post, { boot, inCalendar });

  // Adds the event if there is none yet. In the other states, 'remove' included, it opens the
  // event that was kept, and the reader does the rest in the calendar.
  async function toCalendar(): Promise<void> {
    const outcome = await (vm.calendar === 'add'
      ? addToCalendar(calendar, post, pick(post.title, ctx.lang), vm.body?.text ?? null)
      : openInCalendar(calendar, post.id));
    // Read back from the store and not inferred from the outcome: an event that could not be
    // opened is forgotten there, and the button then has to offer to add it again.
    setInCalendar(calendar.get(post.id) !== null);
    setToast(TOASTS[outcome]);
    // The toast is set beforehand, so the reason is on the page when the reader returns from the
    // settings.
    if (outcome === 'permission') await openAppSettings();
  }
  // A link that opens clears whatever the toast said before.
  const leaveFor = async (url: string) => setToast((await openLink(url)) ? undefined : 'news.link_not_opened');

  // While inert, taps on links and the calendar do nothing.
  return (
    <PostBody
      vm={vm}
      toast={toast ? ctx.t(toast) : null}
      onOpen={onOpen}
      onLink={(url) => inert || void leaveFor(url)}
      onCalendar={() => inert || void toCalendar()}
    />
  );
}
