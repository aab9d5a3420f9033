import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { isolate } from '@/core/format/bidi';
import { formatDateTime } from '@/core/format/dates';
import { joined } from '@/core/format/joined';
import { serverText, type ViewContext } from '@/core/format/viewContext';
import { Photo } from '@/platform/photo/Photo';
import { Press } from '@/ui/button/Press';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import { Hint } from '../../kit/captions';
import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { PhotoViewer } from '../../kit/PhotoViewer';
import { metres, type RequestPhoto } from '../data/evidence';

const captionOf = (ctx: ViewContext, { kind, accuracy_m: accuracy, taken_at: at }: RequestPhoto): string =>
  joined(
    isolate(serverText(ctx, `approval.photoKind.${kind}`) ?? ctx.t('approval.photoKind.place_front')),
    accuracy === null ? null : isolate(ctx.t('approval.accuracy', { m: metres(accuracy) })),
    at && isolate(formatDateTime(at, ctx.lang)),
  ) ?? '';

export function PhotoStrip({ photos }: { photos: readonly RequestPhoto[] }) {
  const ctx = useCtx(useNow());
  const [first, setFirst] = useState<number | null>(null);
  if (photos.length === 0) return <Hint text={ctx.t('approval.noPhoto')} />;
  const shown = photos.map((photo) => ({ url: photo.url, mocked: photo.mocked, caption: captionOf(ctx, photo) }));
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
      {shown.map(({ url, caption, mocked }, at) => (
        <View key={url} style={styles.item}>
          <Press accessibilityLabel={caption} dim={0.7} onPress={() => setFirst(at)}>
            <Photo uri={url} fadeMs={150} style={styles.thumb} />
          </Press>
          <View style={styles.words}>
            <Text variant="micro" style={look.soft}>
              {caption}
            </Text>
            {mocked && (
              <Text variant="caption" weight="bold" style={{ color: TONES.red.fg }}>
                {ctx.t('approval.mocked')}
              </Text>
            )}
          </View>
        </View>
      ))}
      {first !== null && <PhotoViewer photos={shown} first={first} onClose={() => setFirst(null)} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { gap: 8 },
  item: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  thumb: { width: 96, height: 96, borderRadius: 12, backgroundColor: GX.tint.gray.bg },
  words: { gap: 4, width: 150 },
});
