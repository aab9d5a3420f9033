import { Pressable, StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { AddTile, FileTile } from '@/ui/pick/FileTile';
import { joinA11y } from '@/ui/text/joinA11y';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { FormAttachment } from '../data/formFiles';
import { PHOTOS_MAX } from '../data/limits';

interface Props {
  ctx: ViewContext;
  photos: readonly FormAttachment[];
  max?: number;
  /** On the place of the next one. */
  addLabel?: string;
  /** What one of them is called. */
  labelOf?: (n: number) => string;
  invalid: boolean;
  onAdd: () => void;
  onRemove: (photo: FormAttachment) => void;
}

/** The photos or papers that go out with a request, in order. */
export function PhotoTiles({
  ctx: { t },
  photos,
  max = PHOTOS_MAX,
  addLabel = t('services.add_photos'),
  labelOf,
  invalid,
  onAdd,
  onRemove,
}: Props) {
  return (
    <View style={styles.row}>
      {photos.map((photo, at) => {
        const [n, total] = [at + 1, photos.length];
        const label = labelOf?.(n) ?? t('services.photo_of_total', { n, total });
        return (
          <View key={photo.kind === 'new' ? photo.file.uri : photo.dependencyId}>
            <FileTile file={photo} label={label} />
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={joinA11y(t('services.remove'), label)}
              hitSlop={8}
              onPress={() => onRemove(photo)}
              style={remove}
            >
              <LeaveIcon name="cross" size={14} color={tokens.textColors.onFill} strokeWidth={2.4} />
            </Pressable>
          </View>
        );
      })}
      {photos.length < max && <AddTile label={addLabel} invalid={invalid} onPress={onAdd} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  remove: {
    position: 'absolute',
    top: -6,
    end: -6,
    width: 28,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(23,24,27,0.72)',
  },
});
const remove = pressDim(0.7, styles.remove);
