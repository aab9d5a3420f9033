import { useImperativeHandle, type Ref } from 'react';
import { TextInput, type KeyboardTypeOptions } from 'react-native';

import { fieldRings } from '@/ui/theme/innerRing';

import { useInput, type InputProps } from './useInput';

interface Props extends InputProps {
  maxLength: number;
  keyboardType?: KeyboardTypeOptions;
  /** For a code of digits and letters. Digits are Latin then, as with a keyboard for numbers. */
  code?: boolean;
  inputRef?: Ref<TextInput>;
  /** For a narrow one, in which large text would cut a figure. */
  maxFontSizeMultiplier?: number;
}

const RINGS = fieldRings({ x: 14, y: 0 });

/** An input for one line. */
export function TextLine({ maxLength, keyboardType, code, inputRef, maxFontSizeMultiplier, ...props }: Props) {
  const { style, ref, ...input } = useInput(props, maxLength, RINGS, { keyboardType, code });
  useImperativeHandle(inputRef, () => ref.current as TextInput, [ref]);
  return (
    <TextInput
      ref={ref}
      keyboardType={keyboardType}
      maxFontSizeMultiplier={maxFontSizeMultiplier}
      {...input}
      style={[style, { minHeight: 50 }]}
    />
  );
}
