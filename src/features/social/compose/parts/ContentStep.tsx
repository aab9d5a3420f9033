import type { ReactNode } from 'react';
import { View } from 'react-native';

import { SegmentTrack } from '@/ui/form/Segmented';
import { Card } from '@/ui/list/Card';

import { look } from '../../kit/look';
import { ToggleRow } from '../../kit/ToggleRow';
import type { UpdateMedia } from '../../media/draftMedia';
import { pickKindFor, pickRoom } from '../../media/limits';
import { MediaField } from '../../media/MediaField';
import type { Uploads } from '../../media/useUploads';
import { canAlsoStory, canCollaborate, hasCaption, toCollection } from '../model/draft';
import { CollaboratorsField } from './CollaboratorsField';
import { type Cover, CoverPicker } from './CoverPicker';
import { SavedFields } from './SavedFields';
import type { StepProps } from './stepProps';

interface Props extends StepProps {
  uploads: Uploads;
  update: UpdateMedia;
  cover: Cover;
  caption: ReactNode;
}

const FORMATS = [
  ['single', 'social.single_image'],
  ['carousel', 'design.carousel'],
] as const;

export function ContentStep({ uploads, update, cover, caption, ...step }: Props) {
  const { base, draft, errors, change } = step;
  const { ctx } = base;
  const { type, format, platforms, media, brandId } = draft;
  const video = media.find(({ kind }) => kind === 'video');
  return (
    <View style={look.form}>
      {type === 'feed' && (
        <SegmentTrack
          segments={FORMATS.map(([value, key]) => ({ value, label: ctx.t(key), selected: value === format }))}
          onSelect={(picked) => change(() => ({ format: picked }))}
        />
      )}
      <MediaField
        ctx={ctx}
        kind={pickKindFor(type)}
        room={pickRoom(type, format, platforms, media.length)}
        media={media}
        update={update}
        uploads={uploads}
        error={errors.media}
      />
      {video && <CoverPicker ctx={ctx} video={video} cover={cover} />}
      {hasCaption(draft) && caption}
      {brandId && !toCollection(draft) ? (
        <SavedFields base={base} brandId={brandId} draft={draft} change={change} />
      ) : null}
      {canCollaborate(draft) && <CollaboratorsField {...step} />}
      {canAlsoStory(draft) && (
        <Card>
          <ToggleRow
            label={ctx.t('social.also_story')}
            on={draft.alsoStory}
            onChange={() => change((old) => ({ alsoStory: !old.alsoStory }))}
          />
        </Card>
      )}
    </View>
  );
}
