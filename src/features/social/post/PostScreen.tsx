import { useState } from 'react';
import { View } from 'react-native';

import { pick } from '@/core/format/names';
import { GhostButton } from '@/ui/button/GhostButton';
import { ConfirmSheet } from '@/ui/sheet/ConfirmSheet';
import { StateCard } from '@/ui/status/StateCard';

import type { Platform } from '../data/platforms';
import { deletePost, publishNow, retryPlatform } from '../data/postWrites';
import type { SocialPost } from '../data/socialPost';
import { isHidden } from '../data/writeResult';
import { actionFailureText } from '../kit/actionFailureText';
import { look } from '../kit/look';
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
  const [editing, setEditing] = useState<SocialPost | null>(null);
  const { read, detail, put, isSlow } = usePost(source, id, leftToDo !== null);
  const { busy, message, say, run } = useAction();

  // a refused write is followed by a new read too, so a conflict needs nothing here
  async function publish(platform?: Platform): Promise<void> {
    const result = await run(platform ?? 'publish', () =>
      platform ? retryPlatform(source, id, platform) : publishNow(source, id),
    );
    if (!result || result.kind === 'reread' || !detail) return;
    if (result.kind === 'publishing') put({ ...detail, post: result.post, allowed_actions: [] });
    else if (isHidden(result)) nav.back();
    else say(actionFailureText(ctx, result));
  }

  async function remove(): Promise<void> {
    const result = await run('delete', () => deletePost(source, id));
    if (!result) return;
    setAsking(false);
    if (result.kind !== 'done')
      return isHidden(result) || result.kind === 'not_found' ? nav.back() : say(actionFailureText(ctx, result));
    const line = manualLine(ctx, result.data.manual);
    if (!result.data.gone) say(line ?? t('social.err_unavailable'));
    else if (line) setLeftToDo(line);
    else nav.back();
  }

  const wait = waitOf(read);
  const vm = detail && detailVM(ctx, detail);
  const story = vm?.story;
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
