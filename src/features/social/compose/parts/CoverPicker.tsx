import { StyleSheet, View } from 'react-native';

import { formatNumber } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { Press } from '@/ui/button/Press';
import { FormField } from '@/ui/form/FormField';
import { tokens } from '@/ui/theme/tokens';

import { Hint } from '../../kit/Hint';
import { look } from '../../kit/look';
import type { DraftMedia } from '../../media/draftMedia';
import { VideoThumb } from '../../media/VideoThumb';

export interface Cover {
  readonly error: string | null;
  onFrame(key: string, video: string, seconds: number): void;
  onPhoto(key: string): void;
}

const SHARES = [0, 0.25, 0.5, 0.75];

export function CoverPicker({ ctx, video, cover }: { ctx: ViewContext; video: DraftMedia; cover: Cover }) {
  const { key, localUri, duration, coverBusy, thumbnailUrl } = video;
  const moments = duration ? SHARES.map((share) => share * duration) : [0];
  const state = coverBusy ? 'social.cover_uploading' : thumbnailUrl ? 'social.cover_set' : 'social.cover_hint';
  return (
    <FormField label={ctx.t('social.cover')} error={cover.error}>
      <View style={look.wrap}>
        {localUri
          ? moments.map((seconds, at) => (
              <Press
                key={seconds}
                accessibilityLabel={ctx.t('social.cover_frame', { n: formatNumber(at + 1, ctx.lang) })}
                dim={0.7}
                onPress={() => cover.onFrame(key, localUri, seconds)}
                style={styles.frame}
              >
                <VideoThumb uri={localUri} seconds={seconds} />
              </Press>
            ))
          : null}
      </View>
      <Hint text={ctx.t(state)} />
      <GhostButton
        icon="image"
        label={ctx.t('services.choose_a_photo')}
        disabled={coverBusy}
        onPress={() => cover.onPhoto(key)}
      />
    </FormField>
  );
}

const styles = StyleSheet.create({
  frame: { width: 54, height: 96, borderRadius: 10, overflow: 'hidden', backgroundColor: tokens.surfaces.ivoryDeep },
});
