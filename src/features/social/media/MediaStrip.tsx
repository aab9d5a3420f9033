/*
 * Shows the draft's files as a row of tiles to scroll sideways, each with a cancel or remove link
 * under it and, where allowed, an add tile at the end. The strip owns just the position of the
 * tile being moved; the list itself belongs to the parent, which is told of changes through
 * callbacks. Since it is memoised, its props, callbacks included, need a stable identity for a
 * redraw to be skipped.
 */
import { memo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { formatNumber } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { Photo } from '@/platform/photo/Photo';
import { Press } from '@/ui/button/Press';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { look } from '../kit/look';
import { Badge } from '../kit/Thumb';
import { type DraftMedia, pictureOfDraft } from './draftMedia';
import { uploadingLine } from './uploadTexts';
import { VideoThumb } from './VideoThumb';

interface Props {
  ctx: ViewContext;
  media: readonly DraftMedia[];
  /** Without it there is no add tile. */
  onAdd?: () => void;
  /**
   * Gets the item's key, not its position, so it still names the right file after a reorder.
   */
  onRemove: (key: string) => void;
  /**
   * Without it, or with a single file, a long press picks nothing up.
   */
  onMove?: (from: number, to: number) => void;
}

/** A long press picks a tile up, and a tap on another puts it there. Typing beside it draws no tile again. */
export const MediaStrip = memo(function MediaStrip({ ctx, media, onAdd, onRemove, onMove }: Props) {
  // Position of the tile picked up, or null.
  const [held, hold] = useState<number | null>(null);
  // Runs on every tap of a tile. With nothing held it changes nothing, and a tap on the held tile
  // puts it back down.
  function drop(at: number): void {
    // The tile ends at the position tapped: with A, B, C, holding 0 and tapping 2 calls `onMove(0,
    // 2)`, and `moved` makes that B, C, A.
    if (held !== null && held !== at) onMove?.(held, at);
    hold(null);
  }
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.strip}
    >
      {media.map((item, at) => {
        // Counted from 1, in the digits of the user's language. It is the photo's badge and part
        // of the spoken labels.
        const place = formatNumber(at + 1, ctx.lang);
        return (
          <View key={item.key} style={styles.column}>
            <Press
              accessibilityLabel={item.kind === 'video' ? `▶ ${place}` : place}
              selected={held === at}
              onPress={() => drop(at)}
              onLongPress={() => onMove && media.length > 1 && hold(at)}
              style={[styles.tile, item.state === 'failed' && styles.failed, held === at && styles.held]}
            >
              <Picture item={item} />
              <Badge text={item.kind === 'video' ? '▶' : place} edge="top" />
            </Press>
            <Under ctx={ctx} item={item} place={place} onPress={() => onRemove(item.key)} />
          </View>
        );
      })}
      {onAdd && (
        <Press accessibilityLabel={ctx.t('social.add')} onPress={onAdd} dim={0.7} style={[styles.tile, styles.add]}>
          <LeaveIcon name="plus" size={22} color={textColors.secondary} />
        </Press>
      )}
    </ScrollView>
  );
});

function Picture({ item }: { item: DraftMedia }) {
  // Null for a video that has no thumbnail address yet. A frame is then taken from the local file;
  // with no local file either, the tile stays blank.
  const uri = pictureOfDraft(item);
  return (
    <View style={[look.picture, item.state === 'uploading' && styles.dim]}>
      {uri ? <Photo uri={uri} style={look.picture} /> : null}
      {!uri && item.localUri ? <VideoThumb uri={item.localUri} /> : null}
    </View>
  );
}

/**
 * The link calls the same `onPress` in every state; just its word changes, Cancel while uploading
 * and Remove afterwards.
 */
function Under({
  ctx,
  item,
  place,
  onPress,
}: {
  ctx: ViewContext;
  item: DraftMedia;
  place: string;
  onPress: () => void;
}) {
  const isUploading = item.state === 'uploading';
  const label = ctx.t(isUploading ? 'common.cancel' : 'services.remove');
  // Red for a running upload as well as for a failed one; a finished file gets the quieter colour.
  const color = item.state === 'done' ? textColors.secondary : textColors.redInk;
  return (
    <>
      {isUploading && (
        <Text
          narrow
          variant="micro"
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.75}
          style={[look.secondary, look.centred]}
        >
          {uploadingLine(ctx, item.progress)}
        </Text>
      )}
      <Press accessibilityLabel={`${label} ${place}`} onPress={onPress} dim={0.7} style={styles.link}>
        {!isUploading && <LeaveIcon name="cross" size={12} color={color} />}
        <Text narrow variant="caption" style={{ color }}>
          {label}
        </Text>
      </Press>
    </>
  );
}

/**
 * Stands below the components that use it, which works because they read it while rendering, after
 * the module has been evaluated.
 */
const { textColors, line, brand, surfaces } = tokens;
/**
 * Column and tile share the width of 76, so the link sits centred under its picture. `failed` and
 * `held` are applied after `tile` to override its border, and `held` comes last, so a failed tile
 * that is picked up shows the held border.
 */
const styles = StyleSheet.create({
  strip: { gap: 10 },
  column: { width: 76 },
  tile: {
    width: 76,
    height: 76,
    borderRadius: 14,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: line.hair,
    backgroundColor: surfaces.neutralFill,
  },
  failed: { borderWidth: 2, borderColor: textColors.redInk },
  held: { borderWidth: 2.5, borderColor: brand.trust },
  add: { alignItems: 'center', justifyContent: 'center', borderColor: line.hair2, backgroundColor: surfaces.card },
  dim: { opacity: 0.55 },
  link: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 3, minHeight: 44 },
});
