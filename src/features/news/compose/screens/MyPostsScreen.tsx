/*
 * Shows an author their own posts together with the queued changes to them, and lets them cancel a
 * post or see who has read it. MyPostsScreen settles first whether there is anything to show, so
 * the hooks of MyPosts run only with an ungated snapshot and a served bootstrap. From there the
 * snapshot, the read counts, the chosen segment and the online flag go into myPostsVM, and the
 * cards are drawn from its rows. A card can open one of two sheets; a confirmed cancellation goes
 * through cancelPost, and its result comes back as a toast.
 */
import { useCallback, useEffect, useState } from 'react';
import { View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { isLive } from '@/core/feature/writePorts';
import type { TextKey } from '@/core/lang/i18n';
import { PulseCta } from '@/ui/button/PulseCta';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { SegmentTrack } from '@/ui/form/Segmented';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { ConfirmSheet } from '@/ui/sheet/ConfirmSheet';
import { StateCard } from '@/ui/status/StateCard';

import { mayPost, type NewsBootstrap, newsServed } from '../../data/newsBootstrap';
import type { OpenSnapshot } from '../../data/newsSource';
import { cancelPost } from '../../data/newsWrites';
import { type News, useNews } from '../../data/useNews';
import { NEW_POST_PATH } from '../../links';
import { FootLine } from '../../parts/FootLine';
import { NewsFrame } from '../../parts/NewsFrame';
import { Toast } from '../../parts/Toast';
import {
  cancelSheetVM,
  type CancelTarget,
  type MyPostRow,
  myPostsVM,
  type ReadersRef,
  receiptIds,
  type Segment,
} from '../model/myPostsVM';
import { MyPostCard } from '../parts/MyPostCard';
import { Readers } from './Readers';

/** What the employee has posted, and what still waits. */
export function MyPostsScreen() {
  const news = useNews();
  const { snapshot } = news;
  if (snapshot.gated) return null;
  const { data: boot, posts, local } = snapshot;
  // Someone who may not post still keeps this screen while a post of theirs is known or a
  // `news.create` row is local; otherwise they would lose sight of what they have sent.
  const hasPosts = posts.some((post) => post.is_author) || local.some(({ type }) => type === 'news.create');
  if (!newsServed(boot) || !(mayPost(boot) || hasPosts)) return <LeaveHome />;
  return <MyPosts news={news} snapshot={snapshot} boot={boot} />;
}

/** Read counts and brand names: asked for again for other posts, at a return into view, and by a pull. */
function useCounts({ source, now }: News, { posts }: OpenSnapshot) {
  // One string instead of an array, because the dependencies of `load` are compared by identity: a
  // new array with the same ids would make a new `load` at each render. Without ids the string is
  // empty, and splitting that would give one empty id, hence the check before `split`.
  const ids = receiptIds(posts, now).join('\n');
  const load = useCallback(
    () => Promise.all([source.receipts(ids ? ids.split('\n') : []), source.audience()]),
    [source, ids],
  );
  const { data } = useScreenRead(load, { onFocus: true });
  // Until a read has answered, the source's last known values stand in, so the cards need not
  // start without counts.
  const [receipts, options] = data ?? [source.lastReceipts(), source.lastAudience()];
  return { receipts, brandNames: options?.brands ?? [] };
}

/** A change that came too late shows that the phone's copy is old, and the next one would come back as well. */
function usePullAfterConflict({ source, inert }: News, { local }: OpenSnapshot): void {
  // The effect hangs on the row's id and not on the row, so a new snapshot with the same conflict
  // in front does not pull again.
  const rowId = local.find(({ status }) => status === 'conflict')?.rowId;
  useEffect(() => {
    if (rowId && !inert) void source.pull('news');
  }, [source, inert, rowId]);
}

/** A sheet keeps its subject while it slides away. */
function useSheet<Subject>() {
  const [state, setState] = useState<{ subject: Subject | null; visible: boolean }>({ subject: null, visible: false });
  return {
    ...state,
    // The copy makes each opening a new object, even for the same post. Readers has `post` among
    // the dependencies of its read, so opening the sheet again asks for the readers again.
    open: (subject: Subject) => setState({ subject: { ...subject }, visible: true }),
    close: () => setState(({ subject }) => ({ subject, visible: false })),
  };
}

const NOTES = { gap: 8, marginBottom: 12 };

function MyPosts({ news, snapshot, boot }: { news: News; snapshot: OpenSnapshot; boot: NewsBootstrap }) {
  const { ctx, online, inert } = news;
  const { t } = ctx;
  const nav = useNav(inert);
  const [segment, setSegment] = useState<Segment>('current');
  const [toast, setToast] = useState<TextKey | null>(null);
  const cancel = useSheet<CancelTarget>();
  const readers = useSheet<ReadersRef>();
  const counts = useCounts(news, snapshot);
  usePullAfterConflict(news, snapshot);
  const vm = myPostsVM(ctx, { ...snapshot, ...counts, boot, segment, online });
  const cancels = snapshot.local.filter(({ type }) => type === 'news.cancel');
  const isCancelling = cancels.some(({ status }) => isLive(status));
  // it was refused, and people would come to a meeting that its author believes to be off
  const isStillOn = cancels.some(({ postId }) => vm.rows.some((row) => row.cancel?.id === postId));
  // While a cancellation is on its way, the toast of the last tap stands. Once none is, a success
  // text is no longer shown: after 'news.cancel_queued', a row that turns to 'conflict' while its
  // post still offers cancelling gives 'news.cancel_failed'. A failure of the tap itself is told
  // as well, though it may have left no row.
  const told = isCancelling ? toast : isStillOn || toast === 'news.cancel_failed' ? 'news.cancel_failed' : null;
  // Null takes away both ways to a new post, the plus in the frame and the button of the empty
  // state.
  const create = mayPost(boot) ? () => nav.open(NEW_POST_PATH) : null;

  // `cancel.subject` is this render's value, so it can still be read after `close`. It was copied
  // when the sheet opened, so the version sent is the one the author was looking at then, even if
  // a pull has changed the post since.
  function confirmCancel(): void {
    cancel.close();
    if (inert || !cancel.subject) return;
    const { id, version } = cancel.subject;
    const { ok } = cancelPost(
      news.outbox,
      id,
      version,
      cancels.find(({ postId }) => postId === id),
    );
    setToast(ok ? (online ? 'news.meeting_cancelled_toast' : 'news.cancel_queued') : 'news.cancel_failed');
  }
  // The toast is about an earlier tap and goes with the segment. A refusal may still be told
  // afterwards, since `told` also looks at the rows.
  function show(next: Segment): void {
    setToast(null);
    setSegment(next);
  }
  const drawCard = ({ item }: { item: MyPostRow }) => (
    <MyPostCard row={item} onOpen={nav.open} onCancel={cancel.open} onReaders={(post) => inert || readers.open(post)} />
  );

  return (
    <NewsFrame
      title={t('news.my_posts')}
      onBack={nav.back}
      trailing={create && <RoundIcon icon="plus" accessibilityLabel={t('news.new_post')} onPress={create} />}
      header={vm.segments && <SegmentTrack segments={vm.segments} onSelect={show} />}
    >
      <LongList
        data={vm.rows}
        renderItem={drawCard}
        refreshControl={<PullToRefresh />}
        ListHeaderComponent={
          <View style={(vm.offline ?? told) ? NOTES : null}>
            <Toast text={vm.offline} />
            <Toast text={told && t(told)} />
          </View>
        }
        ListEmptyComponent={
          <View style={NOTES}>
            <StateCard icon="mega" {...vm.empty}>
              {create && !vm.segments && <PulseCta label={t('news.new_post')} onPress={create} />}
            </StateCard>
          </View>
        }
        ListFooterComponent={vm.foot ? <FootLine text={vm.foot} /> : null}
      />
      {cancel.subject && (
        <ConfirmSheet
          {...cancelSheetVM(ctx, cancel.subject)}
          visible={cancel.visible}
          onConfirm={confirmCancel}
          onClose={cancel.close}
        />
      )}
      {readers.subject && (
        <Readers news={news} post={readers.subject} visible={readers.visible} onClose={readers.close} />
      )}
    </NewsFrame>
  );
}
