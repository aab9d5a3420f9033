import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { Mark, OptionVM } from '../model/questionVM';
import { markLook } from './markLook';
import { PlayerIcon } from './PlayerIcon';

interface Props {
  option: OptionVM;
  /** Several may be chosen. */
  many: boolean;
  locked: boolean;
  onPress: () => void;
}

export function OptionRow({ option: { text, mark }, many, locked, onPress }: Props) {
  const { fill, ink, ring } = markLook(mark);
  // the ring takes its room from the inset, so the row keeps its size
  const border = ring
    ? { borderWidth: 2, borderColor: ring, padding: 12 }
    : { borderWidth: 1, borderColor: tokens.flat.hairFlat, padding: 13 };
  return (
    <Press
      dim={0.8}
      accessibilityRole={many ? 'checkbox' : 'radio'}
      accessibilityLabel={text}
      selected={mark === 'selected' || mark === 'wrong'}
      disabled={locked}
      onPress={onPress}
      style={[styles.row, border, { backgroundColor: fill }]}
    >
      <Marker mark={mark} many={many} />
      <Text variant="body" style={{ flex: 1, color: ink }}>
        {text}
      </Text>
    </Press>
  );
}

const { tone, flat, surfaces, textColors } = tokens;

function Marker({ mark, many }: { mark: Mark; many: boolean }) {
  const box = [styles.marker, { borderRadius: many ? 6 : 11 }];
  if (mark === 'right' || mark === 'wrong') {
    return (
      <View style={[box, { backgroundColor: mark === 'right' ? tone.green.fg : tone.red.fg }]}>
        <PlayerIcon name={mark === 'right' ? 'check' : 'close'} size={14} strokeWidth={3} color={textColors.onFill} />
      </View>
    );
  }
  return <View style={[box, mark === 'selected' ? styles.selected : styles.idle]} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 54, borderRadius: 18 },
  marker: { width: 22, height: 22, alignItems: 'center', justifyContent: 'center', backgroundColor: surfaces.card },
  selected: { borderWidth: 7, borderColor: flat.charcoal },
  idle: { borderWidth: 2, borderColor: '#CFCFC9' },
});
