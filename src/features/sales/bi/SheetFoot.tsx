/*
 * Closes a sheet with an optional note, the button that applies the draft and a link that resets
 * it. Both actions are the caller's.
 */
import { StyleSheet, View } from 'react-native';

import { LinkButton } from '@/ui/button/LinkButton';
import { PulseCta } from '@/ui/button/PulseCta';

import { SubLine } from './SubLine';

interface Props {
  note?: string | null;
  /** Null while there is nothing to apply. */
  apply: string | null;
  onApply: () => void;
  reset: string;
  onReset: () => void;
}

/**
 * The apply button's box stays even when `apply` is null, so the reset link keeps its place.
 */
export const SheetFoot = ({ note, apply, onApply, reset, onReset }: Props) => (
  <View style={styles.foot}>
    <SubLine text={note} />
    <View style={styles.buttons}>
      <View style={styles.main}>{apply ? <PulseCta label={apply} onPress={onApply} /> : null}</View>
      <LinkButton label={reset} tone="secondary" onPress={onReset} />
    </View>
  </View>
);

/**
 * The minimum height keeps the row from shrinking when the button goes.
 */
const styles = StyleSheet.create({
  foot: { gap: 8 },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 54 },
  main: { flex: 1 },
});
