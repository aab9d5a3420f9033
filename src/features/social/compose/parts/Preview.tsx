import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { Photo } from '@/platform/photo/Photo';
import { GhostButton } from '@/ui/button/GhostButton';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { Card } from '@/ui/list/Card';
import { QuestionSheet } from '@/ui/sheet/QuestionSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { SocialBrand } from '../../data/socialBrand';
import { look } from '../../kit/look';
import { Badge } from '../../kit/Thumb';
import { captionText, platformName } from '../../kit/words';
import { pictureOfDraft } from '../../media/draftMedia';
import type { SocialDraft } from '../model/draft';
import { previewFrame, type PreviewTab, previewTabs } from '../model/preview';

interface Props {
  ctx: ViewContext;
  draft: SocialDraft;
  brand: SocialBrand | undefined;
}

/** The post as it will look on each platform, and the whole of it in a sheet. */
export function Preview(props: Props) {
  const { ctx, draft } = props;
  const [chosen, choose] = useState<PreviewTab | null>(null);
  const [isOpen, setOpen] = useState(false);
  const tabs = previewTabs(draft);
  const tab = tabs.find((each) => each === chosen) ?? tabs[0];
  if (!tab) return null;
  const chips = tabs.map((value) => ({
    value,
    label: value === 'story' ? ctx.t('social.type_story') : platformName(ctx, value),
    selected: value === tab,
  }));
  return (
    <FormField label={ctx.t('news.preview')}>
      <View style={look.stack}>
        {tabs.length > 1 && <Chips a11yLabel={ctx.t('news.preview')} chips={chips} onSelect={choose} />}
        <PreviewCard {...props} tab={tab} />
        <GhostButton icon="eye" label={ctx.t('social.full_preview')} onPress={() => setOpen(true)} />
      </View>
      <QuestionSheet visible={isOpen} title={ctx.t('news.preview')} onClose={() => setOpen(false)}>
        <PreviewCard {...props} tab={tab} large />
        <GhostButton label={ctx.t('design.close')} onPress={() => setOpen(false)} />
      </QuestionSheet>
    </FormField>
  );
}

function PreviewCard({ ctx, draft, brand, tab, large = false }: Props & { tab: PreviewTab; large?: boolean }) {
  const screen = useWindowDimensions();
  // the next picture of a carousel shows at the edge
  const room = Math.min(screen.width, 480) - (draft.media.length > 1 ? 100 : 68);
  const { fit, ...size } = previewFrame(tab, draft, room, Math.round(screen.height * (large ? 0.6 : 0.35)));
  const caption = tab !== 'story' && draft.caption.trim() !== '' && (
    <Text variant="meta" numberOfLines={large ? undefined : 3} style={look.primary}>
      {captionText(ctx, draft.caption)}
    </Text>
  );
  return (
    <Card>
      <View style={look.inset}>
        <View style={look.line}>
          <View style={styles.avatar}>
            {brand?.avatar_url ? <Photo uri={brand.avatar_url} style={look.picture} /> : null}
          </View>
          <Text variant="label" weight="semibold" style={look.primary}>
            {pick(brand?.name, ctx.lang)}
          </Text>
        </View>
        {tab === 'facebook' && caption}
        <ScrollView horizontal focusable showsHorizontalScrollIndicator={false} contentContainerStyle={styles.frames}>
          {(tab === 'story' ? draft.media.slice(0, 1) : draft.media).map((item) => {
            const uri = pictureOfDraft(item);
            return (
              <View key={item.key} style={[styles.frame, size]}>
                {uri ? <Photo uri={uri} fit={fit} style={look.picture} /> : null}
                {item.kind === 'video' && <Badge text="▶" edge="bottom" />}
              </View>
            );
          })}
        </ScrollView>
        {tab === 'instagram' && caption}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  avatar: { width: 30, height: 30, borderRadius: 15, overflow: 'hidden', backgroundColor: tokens.surfaces.ivoryDeep },
  frames: { flexGrow: 1, justifyContent: 'center', gap: 8 },
  frame: { borderRadius: 10, overflow: 'hidden', backgroundColor: tokens.flat.charcoal },
});
