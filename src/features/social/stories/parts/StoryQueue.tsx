import { StyleSheet, View } from 'react-native';

import { formatNumber } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { look } from '../../kit/look';
import { Thumb } from '../../kit/Thumb';
import type { CollectionDetail } from '../data/collection';

interface Props {
  ctx: ViewContext;
  stories: CollectionDetail['stories'];
  busy: boolean;
  onRemove: (id: string) => void;
}

export function StoryQueue({ ctx, stories, busy, onRemove }: Props) {
  const remove = ctx.t('services.remove');
  return (
    <View style={styles.tiles}>
      {stories.map(({ id, image_url: uri, is_next: isNext }, at) => {
        const place = formatNumber(at + 1, ctx.lang);
        return (
          <View key={id} style={styles.tile}>
            <Thumb tall size={88} uri={uri} badge={place} />
            <Press
              accessibilityLabel={`${remove} ${place}`}
              disabled={busy}
              dim={0.7}
              onPress={() => onRemove(id)}
              style={styles.remove}
            >
              <Text narrow variant="caption" style={[look.secondary, look.centred]}>
                {remove}
              </Text>
            </Press>
            {isNext && (
              <Text narrow variant="micro" style={[styles.next, look.centred]}>
                {ctx.t('social.next_up')}
              </Text>
            )}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  tile: { width: 88 },
  next: {
    position: 'absolute',
    top: 4,
    start: 4,
    end: 4,
    borderRadius: 8,
    backgroundColor: tokens.brand.trust,
    color: tokens.textColors.onFill,
  },
  remove: { minHeight: 44, justifyContent: 'center' },
});
