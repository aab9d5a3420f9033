import { useState } from 'react';
import { View } from 'react-native';

import { recordOf } from '@/core/feature/parse';
import { joined } from '@/core/format/joined';
import { GhostButton } from '@/ui/button/GhostButton';
import { FieldError } from '@/ui/form/FieldError';
import { ConfirmSheet } from '@/ui/sheet/ConfirmSheet';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { Pill } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';

import { collectionRead } from '../data/apiPaths';
import { useSocialRead } from '../data/useSocialRead';
import { ButtonRow } from '../kit/ButtonRow';
import { Hint } from '../kit/Hint';
import { look } from '../kit/look';
import { PlatformMarks } from '../kit/PlatformMark';
import { SectionHead } from '../kit/SectionHead';
import { SocialPage } from '../kit/SocialPage';
import { useAction } from '../kit/useAction';
import { useLocalCopy } from '../kit/useLocalCopy';
import { useSocialBase } from '../kit/useSocialBase';
import { Waiting, waitOf } from '../kit/Waiting';
import { editCollectionPath, socialTabPath } from '../links';
import { MediaStrip } from '../media/MediaStrip';
import { useMediaChooser } from '../media/useMediaChooser';
import { collectionRefusal } from './collectionRefusal';
import { parseCollection, parseCollectionDetail } from './data/collection';
import { collectionWrites } from './data/collectionWrites';
import { collectionRowVM, storyCount } from './model/collectionVM';
import { RunHistory } from './parts/RunHistory';
import { StoryQueue } from './parts/StoryQueue';
import { useStoryUploads } from './useStoryUploads';

const PICK_LIMIT = 10;

export function CollectionScreen({ id }: { id: string }) {
  const base = useSocialBase(socialTabPath('collections'));
  const { ctx, nav, source } = base;
  const { t } = ctx;
  const read = useSocialRead(collectionRead(id), parseCollectionDetail);
  const [detail, put] = useLocalCopy(read);
  const { busy, message, run } = useAction({ refusal: (failure) => collectionRefusal(ctx, failure), shown: detail });
  const [isAsking, setAsking] = useState(false);
  const { media, uploads, error, retry } = useStoryUploads(base, id, detail?.collection.brand_id ?? null);
  const chooser = useMediaChooser(ctx, uploads.add);

  async function remove(): Promise<void> {
    const end = await run('delete', collectionWrites.remove(source, id));
    if (end?.kind === 'done') nav.back();
    else if (end) setAsking(false);
  }
  async function toggle(isActive: boolean): Promise<void> {
    const end = await run('toggle', collectionWrites.setActive(source, id, isActive));
    const collection = end?.kind === 'done' ? parseCollection(recordOf(end.answer)['collection']) : null;
    if (collection && detail) put({ ...detail, collection });
  }

  const wait = waitOf(read);
  const vm = detail && collectionRowVM(ctx, detail.collection);
  const disabled = busy !== null;
  return (
    <SocialPage base={base} title={vm?.name ?? t('social.tab_collections')} read={read} message={message}>
      {wait || !vm ? (
        <Waiting state={wait ?? 'loading'} gone={t('social.collection_unavailable')} onRetry={read.refresh} />
      ) : (
        <>
          <View style={look.stack}>
            <View style={look.wrap}>
              <Pill pill={vm.status} />
              <PlatformMarks marks={vm.platforms} />
              <Text variant="meta" style={look.secondary}>
                {vm.meta}
              </Text>
            </View>
            <OnceRead of={busy}>
              <ButtonRow>
                <GhostButton
                  label={vm.resume ?? t('social.pause')}
                  disabled={disabled}
                  onPress={() => void toggle(!detail.collection.is_active)}
                />
                <GhostButton
                  label={t(busy === 'run' ? 'social.status_publishing' : 'social.run_now')}
                  disabled={disabled}
                  onPress={() => void run('run', collectionWrites.runNow(source, id))}
                />
              </ButtonRow>
            </OnceRead>
            <ButtonRow>
              <GhostButton
                label={t('common.edit')}
                disabled={disabled}
                onPress={() => nav.open(editCollectionPath(id))}
              />
              <GhostButton danger label={t('social.delete')} disabled={disabled} onPress={() => setAsking(true)} />
            </ButtonRow>
          </View>
          <SectionHead quiet title={t('social.story_queue')} aside={storyCount(ctx, detail.stories.length)} />
          <OnceRead of={detail.stories.length}>
            <StoryQueue
              ctx={ctx}
              stories={detail.stories}
              busy={disabled}
              onRemove={(story) => void run(story, collectionWrites.removeStory(source, id, story))}
            />
          </OnceRead>
          <View style={look.stack}>
            {media.length > 0 && <MediaStrip ctx={ctx} media={media} onRemove={uploads.cancel} />}
            <FieldError text={error} />
            {retry && <GhostButton icon="refresh" label={t('login.try_again')} onPress={retry} />}
            <GhostButton
              icon="plus"
              label={t('social.upload_story')}
              onPress={() => chooser.start('image', PICK_LIMIT)}
            />
          </View>
          <Hint text={joined(t('social.images_only'), t('social.story_size_tip')) ?? ''} />
          <RunHistory ctx={ctx} runs={detail.runs} />
        </>
      )}
      {chooser.sheet}
      <ConfirmSheet
        visible={isAsking}
        title={t('social.delete_collection_q')}
        body={t('social.delete_collection_body')}
        icon="trash"
        confirm={t('social.delete')}
        cancel={t('news.keep_it')}
        busy={busy === 'delete'}
        onClose={() => setAsking(false)}
        onConfirm={() => void remove()}
      />
    </SocialPage>
  );
}
