/*
 * Shows a plan that has been sent: its title, status and facts, its voice note if there is one,
 * and its posts. The texts come prepared from the view model, so little is decided here. The link
 * of the voice note is not taken from the plan in hand but read again when the player asks for it.
 */
import { View } from 'react-native';

import { Pill } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';
import { VoiceNotePlayer } from '@/ui/voice/VoiceNotePlayer';

import { CAMPAIGNS_READ } from '../desk/apiPaths';
import { Line, Panel, Rest, Titled } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { reload } from '../desk/designSource';
import { Facts } from '../desk/Facts';
import type { DesignBase } from '../desk/useBase';
import { campaignView } from './campaignTexts';
import { type Campaign, type CampaignBrand, parseCampaigns } from './planSchemas';

interface Props {
  readonly base: DesignBase;
  readonly plan: Campaign;
  readonly brand: CampaignBrand;
}

/**
 * The player is keyed by the plan's id and update time, so an edited plan gets a new player
 * instead of one still holding the earlier note.
 */
export function SentCampaign({ base: { ctx, source }, plan, brand }: Props) {
  const vm = campaignView(ctx, plan, brand);
  // a plan is read for long, and its note seldom played: the link is fetched at the tap
  async function voiceUrl(): Promise<string | null> {
    const fresh = await reload(source, CAMPAIGNS_READ, parseCampaigns);
    // The plan is found again by id in the reloaded list. A reload without a result, a plan no
    // longer listed and a plan without a link all end as null.
    return fresh?.data.campaigns.find((each) => each.id === plan.id)?.voice_url ?? null;
  }
  return (
    <>
      <Panel>
        <Line>
          <Rest>
            <Text variant="bodyLarge" accessibilityRole="header">
              {vm.title}
            </Text>
          </Rest>
          <Pill pill={vm.pill} />
        </Line>
        <Caption text={vm.sentLine} />
        <Facts facts={vm.facts} />
      </Panel>
      {(plan.has_voice || plan.voice_url) && (
        <VoiceNotePlayer key={`${plan.id}:${plan.updated_at}`} ctx={ctx} resolveUrl={voiceUrl} />
      )}
      <Titled title={ctx.t('design.campaign_posts_title')}>
        {vm.posts.length > 0 && (
          <Panel>
            {vm.posts.map(({ key, title, line }) => (
              <View key={key}>
                <Text variant="label" weight="semibold">
                  {title}
                </Text>
                <Caption text={line} />
              </View>
            ))}
          </Panel>
        )}
        <Caption text={ctx.t('design.campaign_posts_note')} />
      </Titled>
    </>
  );
}
