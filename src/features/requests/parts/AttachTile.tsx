/*
 * Shows one attachment slot in either of two states. With a file it draws the file beside buttons
 * to replace and remove it; without one it draws a tile for adding. The tile keeps no state, so
 * the parent has to change the file after a press. A hint can stand below both states.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { tx, type ViewContext } from '@/core/format/viewContext';
import { AddTile, FileTile } from '@/ui/pick/FileTile';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { FormAttachment } from '../data/formFiles';

interface Props {
  ctx: ViewContext;
  file: FormAttachment | null;
  /** Read for a file that is there. */
  saved: string;
  hint?: string | null;
  /**
   * Reaches the empty tile only; a slot with a file carries no such mark.
   */
  invalid: boolean;
  /**
   * Serves both adding and replacing, so the handler has to cope with a file that is already
   * there.
   */
  onPick: () => void;
  onRemove: () => void;
}

/** The place for one file. */
export function AttachTile({ ctx, file, saved, hint, invalid, onPick, onRemove }: Props) {
  // The names on the left follow the order of the keys. A text that tx does not find takes its
  // button, or the whole add tile, off the screen.
  const [add, replace, remove] = (['add_attachment', 'replace', 'remove'] as const).map((key) =>
    tx(ctx, `services.${key}`),
  );
  return (
    <View>
      {file ? (
        <View style={styles.line}>
          <FileTile file={file} label={saved} />
          <View style={styles.buttons}>
            {replace && <PillButton label={replace} onPress={onPick} />}
            {remove && <PillButton danger label={remove} onPress={onRemove} />}
          </View>
        </View>
      ) : (
        add && <AddTile label={add} invalid={invalid} onPress={onPick} />
      )}
      {hint ? (
        <Text variant="caption" style={styles.hint}>
          {hint}
        </Text>
      ) : null}
    </View>
  );
}

function PillButton({ label, danger, onPress }: { label: string; danger?: boolean; onPress: () => void }) {
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={label} hitSlop={4} onPress={onPress} style={pill}>
      <Text variant="label" style={danger ? styles.danger : styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

const { primary, secondary, redInk } = tokens.textColors;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  buttons: { gap: 8, alignItems: 'flex-start' },
  pill: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 18,
    backgroundColor: tokens.surfaces.card,
    boxShadow: tokens.flatShadow.hair,
  },
  label: { color: primary },
  danger: { color: redInk },
  hint: { color: secondary, marginTop: 8 },
});
/**
 * Has to stay below styles, which it reads while the module loads. PillButton may stand above
 * because it reads this only on render.
 */
const pill = pressDim(0.7, styles.pill);
