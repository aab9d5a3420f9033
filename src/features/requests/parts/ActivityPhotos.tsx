/*
 * Draws the photos of an activity from a finished view model: thumbnails for those on the server,
 * spinners for those on their way, then notes about failures and a button for more. The component
 * keeps only which photo is open; adding and discarding go up to the parent, and their result
 * comes back as a new `vm`. Pressing a thumbnail opens the viewer at that position, and the viewer
 * moves or closes through the same state.
 */
import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import type { LoadUrl } from '@/ui/files/usePhotoUrl';
import { Card } from '@/ui/list/Card';
import { TILE_SIZE } from '@/ui/pick/FileTile';
import { Note } from '@/ui/status/Note';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { LeavePhotosVM } from '../data/activityPhotos';
import { Thumb } from './Thumb';
import { Viewer } from './Viewer';

interface Props {
  vm: LeavePhotosVM;
  load: LoadUrl;
  /**
   * Not called while `busy`, since the button is disabled then.
   */
  onAdd: () => void;
  /** Gives up photos that did not arrive. */
  onDiscardFailed: (rowId: string) => void;
  /** Photos are being made ready. */
  busy: boolean;
  /** Why the last photos were not all taken. */
  problem: string | null;
}

/** What proves an activity: the photos that the server has, those on their way, and room for more. */
export function ActivityPhotos({ vm, load, onAdd, onDiscardFailed, busy, problem }: Props) {
  // `pending` is a number, not a list: photos on their way have no picture here. `failed` and the
  // `problem` prop are separate, so both notes can show at once. Without `add` there is no button.
  const { photos, pending, sending, failed, add, hint } = vm;
  // A position in `photos`, or null when the viewer is closed. 0 is the first photo, so the check
  // must be against null. If the list gets shorter and the position no longer exists, the viewer
  // is not drawn.
  const [open, setOpen] = useState<number | null>(null);
  // The row of tiles is tested with `> 0` and not by the bare sum: React Native would try to draw
  // a 0 outside a `Text`, which is an error. Spinners use their position as key, as they have no
  // id and are all alike.
  return (
    <View>
      <View style={styles.head}>
        <Text variant="heading" accessibilityRole="header" style={styles.title}>
          {vm.title}
        </Text>
        <Text variant="label" style={styles.quiet}>
          {vm.count}
        </Text>
      </View>
      <Card>
        <View style={styles.body}>
          {photos.length + pending > 0 && (
            <View style={styles.row}>
              {photos.map(({ fileId, label }, at) => (
                <Thumb key={fileId} fileId={fileId} label={label} load={load} onPress={() => setOpen(at)} />
              ))}
              {Array.from({ length: pending }, (_, at) => (
                <View key={at} accessible accessibilityLabel={sending ?? undefined} style={styles.waiting}>
                  <ActivityIndicator size="small" color={tokens.textColors.tertiary} />
                </View>
              ))}
            </View>
          )}
          {sending && (
            <Text variant="caption" style={styles.quiet}>
              {sending}
            </Text>
          )}
          {failed && <Note tone="warning" text={failed.text} />}
          {failed?.discard && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={failed.discard}
              onPress={() => onDiscardFailed(failed.rowId)}
              style={discard}
            >
              <Text variant="label" style={styles.danger}>
                {failed.discard}
              </Text>
            </Pressable>
          )}
          {problem && <Note tone="warning" text={problem} />}
          {add && <GhostButton icon="plus" label={add.label} disabled={busy} onPress={onAdd} />}
          {hint && (
            <Text variant="caption" style={styles.hint}>
              {hint}
            </Text>
          )}
        </View>
      </Card>
      {open !== null && photos[open] && (
        <Viewer vm={vm} index={open} load={load} onIndex={setOpen} onClose={() => setOpen(null)} />
      )}
    </View>
  );
}

const { primary, secondary, redInk } = tokens.textColors;
const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    gap: 12,
    paddingTop: 24,
    paddingBottom: 10,
    paddingHorizontal: 4,
  },
  title: { flexShrink: 1, color: primary },
  quiet: { color: secondary },
  body: { gap: 12, padding: 14 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  waiting: {
    width: TILE_SIZE,
    height: TILE_SIZE,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tokens.tone.stone.bg,
  },
  discard: { minHeight: 44, justifyContent: 'center', alignSelf: 'flex-start', paddingHorizontal: 6 },
  danger: { color: redInk },
  hint: { color: secondary, textAlign: 'center' },
});
/**
 * Made once outside the component, so that renders share it.
 */
const discard = pressDim(0.6, styles.discard);
