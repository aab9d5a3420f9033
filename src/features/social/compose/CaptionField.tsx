import { View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import { grouped } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { FormField } from '@/ui/form/FormField';
import { TextArea } from '@/ui/form/TextArea';
import { Text } from '@/ui/text/Text';

import type { Platform } from '../data/platforms';
import { look } from '../kit/look';
import { platformName } from '../kit/words';
import { CAPTION_MAX } from '../media/limits';

interface Props {
  ctx: ViewContext;
  platforms: readonly Platform[];
  value: string;
  error?: string;
  onChange: (caption: string) => void;
}

/** Counted against each platform's own limit. */
export function CaptionField({ ctx, platforms, value, error, onChange }: Props) {
  const label = ctx.t('design.ready_post_caption');
  return (
    <FormField label={label} error={error}>
      <TextArea
        label={label}
        maxLength={CAPTION_MAX.facebook}
        value={value}
        invalid={Boolean(error)}
        onChange={onChange}
      />
      <View style={[look.wrap, { columnGap: 14, paddingTop: 6 }]}>
        {platforms.map((platform) => (
          <Text
            key={platform}
            variant="caption"
            style={value.length > CAPTION_MAX[platform] ? look.red : look.secondary}
          >
            {`${platformName(ctx, platform)} ${isolateNumber(`${grouped(value.length)} / ${grouped(CAPTION_MAX[platform])}`)}`}
          </Text>
        ))}
      </View>
    </FormField>
  );
}
