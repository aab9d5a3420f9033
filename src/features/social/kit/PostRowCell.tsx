/*
 * Draws one post as a row within a card that is cut into slices, so a long list can mount its rows
 * one by one. `postRowVM` prepares the words, the marks and the target, and the rest is layout.
 * `first` and `last` tell the slice where it stands among the rows of its section.
 */
import { memo } from 'react';
import { View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { CardSlice } from '@/ui/list/CardSlice';
import { PressRow } from '@/ui/list/PressRow';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import type { SocialPost } from '../data/socialPost';
import { look } from './look';
import { marksA11y, PlatformMarks } from './PlatformMark';
import { postRowVM } from './postRowVM';
import { Thumb } from './Thumb';

interface Props {
  ctx: ViewContext;
  post: SocialPost;
  first: boolean;
  last: boolean;
  /**
   * Gets the target from the view model, not the post. It must keep its identity between renders,
   * as must `ctx` and `post`, or the memo no longer spares the row.
   */
  onOpen: (target: string) => void;
}

/** Words its post only when it is mounted: of a thousand in a list, a few dozen are. */
export const PostRowCell = memo(function PostRowCell({ ctx, post, first, last, onOpen }: Props) {
  // The accessibility label and the visible row are built from this one object, so they tell the
  // same. The caption, the time and the status may be missing, and each is then left out of the
  // layout. `captionIsWord` gives the caption the tertiary style.
  const vm = postRowVM(ctx, post);
  return (
    <CardSlice first={first} last={last}>
      <PressRow
        accessibilityLabel={joinA11y(
          vm.thumb.badge,
          vm.brand,
          marksA11y(vm.platforms),
          vm.caption,
          vm.time,
          vm.status?.label,
        )}
        onPress={() => onOpen(vm.target)}
        dim={0.8}
        style={[look.row, !first && look.hairline]}
      >
        <Thumb {...vm.thumb} />
        <View style={look.column}>
          <View style={look.line}>
            <Text variant="label" weight="semibold" numberOfLines={1} style={[look.primary, look.shrink]}>
              {vm.brand}
            </Text>
            <PlatformMarks marks={vm.platforms} />
          </View>
          {vm.caption ? (
            <Text variant="meta" numberOfLines={2} style={vm.captionIsWord ? look.tertiary : look.primary}>
              {vm.caption}
            </Text>
          ) : null}
          <View style={look.wrap}>
            {vm.time ? (
              <Text variant="caption" style={look.secondary}>
                {vm.time}
              </Text>
            ) : null}
            {vm.status && <Pill pill={vm.status} />}
          </View>
        </View>
      </PressRow>
    </CardSlice>
  );
});
