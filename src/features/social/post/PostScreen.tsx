/*
 * Shows one post with its facts and carries out publishing, retrying, editing and deleting.
 * Actions run one way, through `run`, whose busy key tells which of them is under way; their
 * answers are put into the held detail or lead back to the previous screen. The edit sheet and the
 * delete question are drawn beside the page's content, so they do not depend on which state it
 * shows.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { pick } from '@/core/format/names';
import { GhostButton } from '@/ui/button/GhostButton';
import { ConfirmSheet } from '@/ui/sheet/ConfirmSheet';
import { StateCard } from '@/ui/status/StateCard';

import { isHidden } from '../data/isHidden';
import type { Platform } from '../data/platforms';
import { deleteOutcome, postWrites } from '../data/postWrites';
import { parsePost, type SocialPost } from '../data/socialPost';
import { look } from '../kit/look';
import { refusalText } from '../kit/refusalText';
import { SocialPage } from '../kit/SocialPage';
import { useAction } from '../kit/useAction';
import { useSocialBase } from '../kit/useSocialBase';
import { Waiting, waitOf } from '../kit/Waiting';
import { socialPostPath } from '../links';
import { EditSheet } from './EditSheet';
import { detailVM, manualLine } from './model/detailVM';
import { PostFacts } from './parts/PostFacts';
import { PostHead } from './parts/PostHead';
import { usePost } from './usePost';

export function PostScreen({ id }: { id: string }) {
  const base = useSocialBase();
  const { ctx, nav, source } = base;
  const { t } = ctx;
  /** What is left to do by hand after a delete. It wins over the read, which no longer finds the post. */
  const [leftToDo, setLeftToDo] = useState<string | null>(null);
  const [isAsking, setAsking] = useState(false);
  // The post as it was when editing began, so a refresh in the meantime does not change what the
  // sheet compares its form with.
  const [editing, setEditing] = useState<SocialPost | null>(null);
  const { read, detail, put, isSlow } = usePost(source, id, leftToDo !== null);
  const { busy, message, say, run } = useAction({
    refusal: (failure) => refusalText(ctx, failure),
    shown: detail,
  });

  // With a platform this retries that one alone; without one it publishes the post.
  async function publish(platform?: Platform): Promise<void> {
    const end = await run(
      platform ?? 'publish',
      platform ? postWrites.retry(source, id, platform) : postWrites.publishNow(source, id),
    );
    if (end && isHidden(end)) return nav.back();
    const post = end?.kind === 'done' ? parsePost(end.answer) : null;
    // The answer replaces only the post. The allowed actions were given for its earlier state, so
    // they are emptied, and detailVM then offers no posting, retry, edit or delete until a detail
    // with a new list arrives.
    if (post && detail) put({ ...detail, post, allowed_actions: [] });
  }

  async function remove(): Promise<void> {
    const end = await run('delete', postWrites.remove(source, id));
    // Without a result the question stays open.
    if (!end) return;
    setAsking(false);
    // A post that cannot be found is already gone, so this refusal leaves the screen just as a
    // finished delete does.
    const isGone = end.kind === 'refused' && end.failure.kind === 'not_found';
    if (isGone || isHidden(end)) return nav.back();
    if (end.kind !== 'done') return;
    const outcome = deleteOutcome(end.answer);
    // Gone with a manual line shows the card, gone without one goes back. If the post is not gone,
    // the line is shown as a message, or the general error when there is none; an outcome of null
    // counts as not gone.
    const line = manualLine(ctx, outcome?.manual ?? null);
    if (!outcome?.gone) say(line ?? t('social.err_unavailable'));
    else if (line) setLeftToDo(line);
    else nav.back();
  }

  const wait = waitOf(read);
  const vm = detail && detailVM(ctx, detail);
  const story = vm?.story;
  // What is left to do is tested first, then waiting, then the post itself. EditSheet stays
  // mounted while `editing` is set and clears it through onClosed. Its saved post keeps the
  // allowed actions, unlike the one from publish.
  return (
    <SocialPage
      base={base}
      title={pick(detail?.post.brand, ctx.lang) || t('design.post')}
      read={read}
      message={message}
    >
      {leftToDo ? (
        <StateCard icon="trash" title={t('social.deleted')} body={leftToDo}>
          <GhostButton label={t('design.close')} onPress={nav.back} />
        </StateCard>
      ) : wait || !vm ? (
        <Waiting state={wait ?? 'loading'} gone={t('news.post_unavailable')} onRetry={read.refresh} />
      ) : (
        <View style={look.stack}>
          <PostHead
            vm={vm}
            busy={busy}
            isSlow={isSlow}
            onRefresh={read.refresh}
            onPublish={(platform) => void publish(platform)}
            onEdit={() => setEditing(detail.post)}
            onDelete={() => setAsking(true)}
          />
          <PostFacts vm={vm} />
          {story ? (
            <GhostButton label={t('social.type_story')} onPress={() => nav.open(socialPostPath(story))} />
          ) : null}
        </View>
      )}
      {editing && (
        <EditSheet
          base={base}
          post={editing}
          onSaved={(post) => detail && put({ ...detail, post })}
          onClosed={() => setEditing(null)}
        />
      )}
      <ConfirmSheet
        visible={isAsking}
        title={t('social.delete_post_q')}
        body={t('social.delete_facebook_only')}
        icon="trash"
        confirm={t('social.delete')}
        cancel={t('news.keep_it')}
        busy={busy === 'delete'}
        onConfirm={() => void remove()}
        onClose={() => setAsking(false)}
      />
    </SocialPage>
  );
}
