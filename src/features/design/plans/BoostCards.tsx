/*
 * Draws the parts of the boost form that depend on its target: a card for each post, or one card
 * for a whole campaign, and the fields for how long posts run. The draft is owned by the parent;
 * these components read it and send back partial changes, which the parent merges. Problems are
 * worked out again from the draft at each render by the shared rules and appear only once sending
 * has been tried. The one thing remembered here is whether the last picture picked for a card
 * could not be read.
 */
import { useState } from 'react';

import { baghdadDay } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { GhostButton } from '@/ui/button/GhostButton';
import { Chips } from '@/ui/form/Chips';
import { FieldError } from '@/ui/form/FieldError';
import { FormField } from '@/ui/form/FormField';
import { KindList } from '@/ui/form/KindList';
import { TextLine } from '@/ui/form/TextLine';
import { Text } from '@/ui/text/Text';

import { Line, Panel, Rest } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { READY_POST_MAX_MB } from '../desk/fileLimits';
import { DayField } from '../form/DayField';
import { FileButton, PickedFiles } from '../form/PickedFiles';
import { pickMedia } from '../form/pickMedia';
import { AmountInput } from './AmountInput';
import {
  BOOST_SOURCES,
  boostBrandId,
  type BoostDraft,
  type BoostItem,
  boostProblems,
  DURATIONS,
  itemProblems,
} from './boostRules';
import { campaignChoices, postChoices } from './boostTexts';
import type { BoostsBody } from './planSchemas';

interface Props {
  readonly ctx: ViewContext;
  readonly data: BoostsBody;
  readonly draft: BoostDraft;
  /**
   * False until the first attempt to send; while it is false no rule violations are shown.
   */
  readonly tried: boolean;
}

interface CardProps extends Props {
  readonly item: BoostItem;
  /**
   * What the server said about this card, shown under its amount apart from the local problems.
   */
  readonly serverLine: string | null;
  readonly onChange: (change: Partial<BoostItem>) => void;
  /**
   * Null takes the remove button away, which is how the parent keeps at least one card in the
   * form.
   */
  readonly onRemove: (() => void) | null;
}

/**
 * One post to promote, from one of three sources. Switching the source changes only that field, so
 * a chosen post, a typed link and a picked image all survive switching back and forth. The rules
 * and the request body look only at the source that is selected.
 */
export function PostCard({ ctx, data, draft, tried, item, serverLine, onChange, onRemove }: CardProps) {
  const { t } = ctx;
  const problems = tried ? itemProblems(draft, data, item) : [];
  // The problem's name is part of the text key: 'url' is shown with 'design.boost_err_url'. A new
  // name in the item rules therefore needs a text of its own.
  const error = (name: (typeof problems)[number]) => (problems.includes(name) ? t(`design.boost_err_${name}`) : null);
  // Posts are offered only once a brand is settled. Without one the list stays empty, and the
  // caption asks for a brand instead of saying that there are no posts.
  const hasBrand = boostBrandId(draft, data) !== null;
  const posts = hasBrand ? postChoices(ctx, data, draft, item) : [];
  // Numbered by its place in the draft, so the second card is 2 and becomes 1 when the first is
  // removed.
  const title = t('design.boost_card_n', { n: draft.items.indexOf(item) + 1 });
  const [isUnreadable, setUnreadable] = useState(false);
  async function pickImage(): Promise<void> {
    // A failed pick is turned into null, which sets the unreadable message. An empty list is a
    // different case: it clears the message and leaves the image of the card as it was.
    const picked = await pickMedia(['image'], 1, READY_POST_MAX_MB).catch(() => null);
    setUnreadable(picked === null);
    if (picked?.[0]) onChange({ image: picked[0] });
  }
  return (
    <Panel>
      <Line>
        <Rest>
          <Text variant="label" weight="semibold">
            {title}
          </Text>
        </Rest>
        {onRemove && <FileButton label={t('services.remove')} name={title} onPress={onRemove} />}
      </Line>
      <Chips
        a11yLabel={title}
        onSelect={(source) => onChange({ source })}
        chips={BOOST_SOURCES.map((value) => ({
          value,
          label: t(`design.boost_source_${value}`),
          selected: value === item.source,
        }))}
      />
      <FormField
        error={isUnreadable ? t('services.error_file_unreadable') : (error('post') ?? error('url') ?? error('image'))}
      >
        {item.source === 'post' &&
          (posts.length > 0 ? (
            <KindList
              a11yLabel={t('design.boost_source_post')}
              rows={posts}
              invalid={problems.includes('post')}
              onSelect={(postId) => onChange({ postId })}
            />
          ) : (
            <Caption text={t(hasBrand ? 'design.boost_no_posts' : 'design.boost_err_brand')} />
          ))}
        {item.source === 'link' && (
          <TextLine
            label={t('design.boost_link')}
            placeholder="https://"
            keyboardType="url"
            maxLength={2000}
            value={item.url}
            invalid={problems.includes('url')}
            onChange={(url) => onChange({ url })}
          />
        )}
        {item.source === 'image' &&
          (item.image ? (
            <PickedFiles files={[item.image]} onRemove={() => onChange({ image: null })} />
          ) : (
            <GhostButton icon="image" label={t('services.choose_a_photo')} onPress={() => void pickImage()} />
          ))}
      </FormField>
      <AmountInput
        label={t('design.boost_amount')}
        value={item.amount}
        error={error('amount')}
        onChange={(amount) => onChange({ amount })}
      />
      <FieldError text={serverLine} />
    </Panel>
  );
}

interface WholeProps extends Props {
  readonly onChange: (change: Partial<BoostDraft>) => void;
}

/**
 * Shared by the campaign card and the duration fields, which each show just the names that concern
 * them. The day is taken in Baghdad time from the context, because the start day is checked
 * against it.
 */
const shownProblems = ({ ctx, data, draft, tried }: Props) =>
  tried ? boostProblems(draft, data, baghdadDay(ctx.now)) : [];

/**
 * Boosts a whole campaign with one amount. That amount lives in a field of its own in the draft,
 * so changing the target does not mix it with the amounts of the post cards.
 */
export function CampaignCard({ onChange, ...props }: WholeProps) {
  const { ctx, data, draft } = props;
  const { t } = ctx;
  const problems = shownProblems(props);
  const choices = campaignChoices(ctx, data, draft);
  return (
    <Panel>
      <FormField error={problems.includes('campaign') ? t('design.boost_err_campaign') : null}>
        {choices.length > 0 ? (
          <KindList
            a11yLabel={t('design.boost_target_campaign')}
            rows={choices}
            invalid={problems.includes('campaign')}
            onSelect={(campaignId) => onChange({ campaignId })}
          />
        ) : (
          <Caption text={t('design.boost_no_campaigns')} />
        )}
      </FormField>
      <AmountInput
        label={t('design.boost_amount')}
        value={draft.campaignAmount}
        error={problems.includes('amount') ? t('design.boost_err_amount') : null}
        onChange={(campaignAmount) => onChange({ campaignAmount })}
      />
      <Caption text={t('design.boost_campaign_note')} />
    </Panel>
  );
}

/**
 * Offers fixed lengths or a custom span. The two day fields appear only for 'custom'; their values
 * stay in the draft when another length is chosen, but are then neither checked nor put in the
 * request. The start day is handed to the end field as its lower bound.
 */
export function DurationFields({ onChange, ...props }: WholeProps) {
  const { ctx, draft } = props;
  const { t } = ctx;
  const problems = shownProblems(props);
  // The text key is passed in because these messages are not named after their problems:
  // 'starts_on' is shown with 'design.boost_err_in_past'.
  const error = (name: (typeof problems)[number], key: TextKey) => (problems.includes(name) ? t(key) : null);
  return (
    <>
      <FormField label={t('design.boost_duration')} error={error('duration', 'services.error_required')}>
        <Chips
          a11yLabel={t('design.boost_duration')}
          onSelect={(duration) => onChange({ duration })}
          chips={DURATIONS.map((value) => ({
            value,
            label: t(`design.boost_duration_${value}`),
            selected: value === draft.duration,
          }))}
        />
      </FormField>
      {draft.duration === 'custom' && (
        <>
          <DayField
            ctx={ctx}
            label={t('design.boost_starts_on')}
            value={draft.startsOn}
            error={error('starts_on', 'design.boost_err_in_past')}
            onChange={(startsOn) => onChange({ startsOn })}
          />
          <DayField
            ctx={ctx}
            label={t('design.boost_ends_on')}
            value={draft.endsOn}
            from={draft.startsOn}
            error={error('ends_on', 'design.boost_err_dates')}
            onChange={(endsOn) => onChange({ endsOn })}
          />
        </>
      )}
    </>
  );
}
