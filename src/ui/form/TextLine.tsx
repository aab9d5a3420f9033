import type { Ref } from 'react';
import { TextInput, type KeyboardTypeOptions } from 'react-native';

import { fieldRings } from '@/ui/theme/innerRing';

import { useInput, type InputProps } from './useInput';

interface Props extends InputProps {
  maxLength: number;
  keyboardType?: KeyboardTypeOptions;
  inputRef?: Ref<TextInput>;
}

const RINGS = fieldRings({ x: 14, y: 0 });

/** An input for one line. */
export function TextLine({ maxLength, keyboardType, inputRef, ...props }: Props) {
  const { style, ...input } = useInput(props, maxLength, RINGS);
  return <TextInput ref={inputRef} keyboardType={keyboardType} {...input} style={[style, { minHeight: 50 }]} />;
}
