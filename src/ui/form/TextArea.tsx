import { TextInput } from 'react-native';

import { fieldRings } from '@/ui/theme/innerRing';

import { useDoneAccessory } from './doneAccessory';
import { useInput, type InputProps } from './useInput';

const RINGS = fieldRings({ x: 14, y: 14 });

/** An input for several lines. */
export function TextArea({ maxLength = 2000, ...props }: InputProps & { maxLength?: number }) {
  const { style, ...input } = useInput(props, maxLength, RINGS);
  const accessory = useDoneAccessory(true);
  return <TextInput {...accessory} {...input} multiline style={[style, { minHeight: 88, textAlignVertical: 'top' }]} />;
}
