/*
 * Draws one message of a conversation: a bubble with an optional heading, body and photos, and the
 * receipt line under it. All of it follows from the view model, and a tap on a photo goes out
 * through `onOpen`.
 */
import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Line } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { Files } from '../desk/Files';
import type { FileVM } from '../desk/fileVM';
import type { MessageVM } from './threadMessages';

/**
 * Any value in `unsent` fades the bubble, and only 'refused' also turns the receipt red, so a
 * waiting message and a refused one can be told apart.
 */
export function Message({ vm, onOpen }: { readonly vm: MessageVM; readonly onOpen: (file: FileVM) => void }) {
  // Start and end follow the layout direction, so the two sides swap in a right-to-left layout.
  const side = vm.mine ? 'flex-end' : 'flex-start';
  return (
    <View style={[styles.place, { alignSelf: side, alignItems: side }]}>
      <View
        style={[
          styles.bubble,
          vm.mine ? styles.mine : styles.theirs,
          vm.unsent && { opacity: 0.75 },
          vm.photos.length > 0 && { minWidth: 220 },
        ]}
      >
        {vm.head ? (
          <Line gap={4}>
            {vm.pinned && <LeaveIcon name="pin" size={14} color={tokens.textColors.stoneInk} />}
            <Caption text={vm.head} ink={vm.pinned ? 'stoneInk' : 'blueInk'} />
          </Line>
        ) : null}
        {vm.body ? <Text variant="body">{isolateText(vm.body)}</Text> : null}
        <Files files={vm.photos} onOpen={onOpen} />
      </View>
      <Caption text={vm.receipt} ink={vm.unsent === 'refused' ? 'redInk' : 'tertiary'} />
    </View>
  );
}

/**
 * The 86% limit sits on the outer box; the bubble's 100% is measured against that box, not against
 * the screen.
 */
const styles = StyleSheet.create({
  place: { maxWidth: '86%', gap: 2 },
  bubble: { maxWidth: '100%', gap: 2, paddingVertical: 8, paddingHorizontal: 12, borderRadius: 16 },
  mine: { backgroundColor: '#E6F0F3' },
  theirs: { backgroundColor: tokens.surfaces.card, borderWidth: 1, borderColor: tokens.line.hair },
});
