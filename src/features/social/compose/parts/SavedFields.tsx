import { useState } from 'react';
import { View } from 'react-native';

import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { toggled } from '@/core/feature/toggled';
import { useHeld } from '@/core/feature/useHeld';
import { GhostButton } from '@/ui/button/GhostButton';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { MultiChips } from '@/ui/form/MultiChips';

import { libraryRead } from '../../data/apiPaths';
import type { Platform } from '../../data/platforms';
import { useSocialRead } from '../../data/useSocialRead';
import { ButtonRow } from '../../kit/ButtonRow';
import { look } from '../../kit/look';
import { refusalText } from '../../kit/refusalText';
import { useAction } from '../../kit/useAction';
import type { SocialBase } from '../../kit/useSocialBase';
import { captionText, handleRun, hashtagRun, platformName } from '../../kit/words';
import { appendHashtags, appendMention, captionHashtags, hasMention, validHashtag } from '../data/hashtags';
import { libraryWrites, parseLibrary, type Saved, savedIn } from '../data/library';
import { type ChangeDraft, hasCaption, type SocialDraft } from '../model/draft';
import { AddLine } from './AddLine';
import { SavedSheet } from './SavedSheet';

interface Props {
  base: SocialBase;
  brandId: string;
  draft: SocialDraft;
  change: ChangeDraft;
}

/** The brand's saved hashtags, mentions and tags. */
export function SavedFields({ base: { ctx, source }, brandId, draft, change }: Props) {
  const { t } = ctx;
  const read = useSocialRead(libraryRead(brandId), parseLibrary);
  const { tags = [], hashtags = [], mentions = [] } = useHeld(read.data) ?? {};
  const { message, say, run } = useAction({ refusal: (failure) => refusalText(ctx, failure), shown: read.data });
  const [sheet, setSheet] = useState<'hashtags' | 'mentions' | null>(null);
  const [platform, setPlatform] = useState<Platform>(draft.platforms.at(-1) ?? 'facebook');

  async function add(write: OnlineWrite, put: (saved: Saved) => void): Promise<boolean> {
    const end = await run('save', write);
    const saved = end?.kind === 'done' ? savedIn(end.answer) : null;
    if (saved) put(saved);
    return end?.kind === 'done';
  }
  function show(next: typeof sheet): void {
    say(null);
    setSheet(next);
  }
  const putHashtag = ({ text }: Saved) => change(({ caption }) => ({ caption: appendHashtags(caption, [text]) }));
  const putMention = ({ text }: Saved) => change(({ caption }) => ({ caption: appendMention(caption, text) }));
  const putTag = ({ text }: Saved) => change((old) => ({ tags: [...new Set([...old.tags, text])] }));
  async function newHashtag(text: string): Promise<boolean> {
    if (validHashtag(text)) return add(libraryWrites.addHashtag(source, brandId, text), putHashtag);
    say(t('social.err_hashtag'));
    return false;
  }

  const error =
    message ?? (read.status === 'error' || read.status === 'offline_empty' ? t('social.saved_not_loaded') : null);
  const used = captionHashtags(draft.caption);
  const names = [...new Set([...tags.map(({ text }) => text), ...draft.tags])];
  return (
    <>
      {hasCaption(draft) && (
        <ButtonRow>
          <GhostButton label={t('social.hashtags')} onPress={() => show('hashtags')} />
          <GhostButton label={t('social.mentions')} onPress={() => show('mentions')} />
        </ButtonRow>
      )}
      <FormField label={t('social.tags')} optional={t('common.optional')} error={sheet ? null : error}>
        <View style={look.stack}>
          <MultiChips
            chips={names.map((name) => ({
              value: name,
              label: captionText(ctx, name),
              selected: draft.tags.includes(name),
            }))}
            onToggle={(name) => change((old) => ({ tags: toggled(old.tags, name) }))}
          />
          <AddLine
            label={t('social.new_tag')}
            onAdd={(name) => add(libraryWrites.addTag(source, brandId, name), putTag)}
          />
        </View>
      </FormField>
      <SavedSheet
        visible={sheet === 'hashtags'}
        title={t('social.hashtags')}
        error={error}
        onClose={() => show(null)}
        rows={hashtags.map((saved) => ({
          id: saved.id,
          label: hashtagRun(saved.text),
          isUsed: used.has(saved.text.toLowerCase()),
          onUse: () => putHashtag(saved),
        }))}
        onRemove={(id) => void run('save', libraryWrites.removeHashtag(source, id))}
      >
        <AddLine label={t('social.new_hashtag')} onAdd={newHashtag} />
      </SavedSheet>
      <SavedSheet
        visible={sheet === 'mentions'}
        title={t('social.mentions')}
        error={error}
        onClose={() => show(null)}
        rows={mentions
          .filter((saved) => saved.platform === platform)
          .map((saved) => ({
            id: saved.id,
            label: handleRun(saved.text),
            isUsed: hasMention(draft.caption, saved.text),
            onUse: () => putMention(saved),
          }))}
        onRemove={(id) => void run('save', libraryWrites.removeMention(source, id))}
      >
        <Chips
          a11yLabel={t('social.platform')}
          onSelect={setPlatform}
          chips={draft.platforms.map((value) => ({
            value,
            label: platformName(ctx, value),
            selected: value === platform,
          }))}
        />
        <AddLine
          label={t('social.new_mention')}
          onAdd={(handle) => add(libraryWrites.addMention(source, brandId, platform, handle), putMention)}
        />
      </SavedSheet>
    </>
  );
}
