/*
 * Shows a short set of choices as chips that act as a radio group, with the chosen value held by
 * the caller.
 */
import { View } from 'react-native';

import { haptics } from '@/platform/haptics/haptics';

import { FilterChip } from './FilterChip';
import { look } from './look';

interface Props<Key> {
  label: string;
  choices: readonly (readonly [key: Key, label: string])[];
  /**
   * Compared strictly with the keys, so the text '1' doesn't match the number 1; a value matching
   * no key leaves all chips off.
   */
  value: unknown;
  onPick: (key: Key) => void;
}

/** One of a few. A press on the chosen one is reported too. */
export function ChoiceChips<Key extends string | number | null>({ label, choices, value, onPick }: Props<Key>) {
  function pick(key: Key): void {
    haptics.play('selection');
    onPick(key);
  }
  return (
    <View role="radiogroup" accessibilityLabel={label} style={look.wrap}>
      {choices.map(([key, text]) => (
        <FilterChip key={String(key)} role="radio" label={text} on={key === value} onPress={() => pick(key)} />
      ))}
    </View>
  );
}
