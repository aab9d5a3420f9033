import { View } from 'react-native';

import { useHeld } from '@/core/feature/useHeld';
import { SegmentTrack } from '@/ui/form/Segmented';
import { StepBars } from '@/ui/list/StepBars';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { BRANDS_READ } from '../data/apiPaths';
import { composerBrands, parseBrands } from '../data/socialBrand';
import { useSocialRead } from '../data/useSocialRead';
import { defaultWhen } from '../kit/baghdadTime';
import { look } from '../kit/look';
import { SocialGate } from '../kit/SocialGate';
import { useSocialBase } from '../kit/useSocialBase';
import { Waiting, waitOf } from '../kit/Waiting';
import { CaptionField } from './CaptionField';
import { emptyDraft, type SocialDraft, stepsOf, toCollection } from './model/draft';
import { ContentStep } from './parts/ContentStep';
import { PlaceStep } from './parts/PlaceStep';
import { Preview } from './parts/Preview';
import { useComposer } from './useComposer';
import { useCover } from './useCover';
import { WhenFields } from './WhenFields';

const MODES = [
  ['schedule', 'social.mode_schedule'],
  ['now', 'social.mode_now'],
] as const;

function stepCta(draft: SocialDraft) {
  if (draft.step < stepsOf(draft) - 1) return 'design.next';
  if (toCollection(draft)) return 'social.add_to_collection';
  return draft.mode === 'now' ? 'social.post_now' : 'social.schedule_post';
}

export function ComposeScreen({ date, brandId }: { date: string | null; brandId: string | null }) {
  const base = useSocialBase();
  const { ctx } = base;
  const read = useSocialRead(BRANDS_READ, parseBrands);
  const reply = useHeld(read.data);
  const brands = composerBrands(reply);
  const composer = useComposer(base, () => emptyDraft(defaultWhen(base.now(), date), brandId), brands);
  const { draft, brand, errors, change, update, uploads, banner } = composer;
  const cover = useCover(base, draft.brandId, update);

  const step = { base, draft, errors, change };
  return (
    <SocialGate read={read}>
      <TaskFrame
        title={ctx.t('social.new_post')}
        onBack={base.nav.back}
        onStepBack={composer.stepBack}
        backLabel={ctx.t('common.back')}
        page={draft.step}
        top={
          <>
            <StepBars step={draft.step + 1} total={stepsOf(draft)} />
            {banner ? <ErrorBanner text={banner} /> : null}
          </>
        }
        bar={
          reply && (
            <StickyBar
              bottom={0}
              label={ctx.t(stepCta(draft))}
              note={composer.waitLine}
              busy={composer.busy}
              onPress={composer.next}
            />
          )
        }
      >
        {!reply && <Waiting state={waitOf(read) ?? 'loading'} onRetry={read.refresh} />}
        {reply && draft.step === 0 && <PlaceStep {...step} brands={brands} brand={brand} />}
        {draft.step === 1 && (
          <ContentStep
            {...step}
            uploads={uploads}
            update={update}
            cover={cover}
            caption={
              <CaptionField
                ctx={ctx}
                platforms={draft.platforms}
                value={draft.caption}
                error={errors.caption}
                onChange={(caption) => change(() => ({ caption }))}
              />
            }
          />
        )}
        {draft.step === 2 && (
          <View style={look.form}>
            <SegmentTrack
              segments={MODES.map(([value, key]) => ({ value, label: ctx.t(key), selected: value === draft.mode }))}
              onSelect={(mode) => change(() => ({ mode }))}
            />
            {draft.mode === 'schedule' && (
              <WhenFields ctx={ctx} value={draft} error={errors.when} onChange={(when) => change(() => when)} />
            )}
            <Preview ctx={ctx} draft={draft} brand={brand} />
          </View>
        )}
      </TaskFrame>
    </SocialGate>
  );
}
