import { useState, type Ref } from 'react';
import { Pressable, TextInput, View, type TextInputProps, type TextStyle } from 'react-native';

import { isRtl, rtlInputAlign, useArabicFont } from '@/core/format/direction';
import { useT } from '@/core/lang/useT';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { resolveFontFamily } from '@/ui/text/fonts';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useDoneAccessory } from './doneAccessory';
import { ErrorLine } from './ErrorLine';
import { phoneFieldStyle } from './phoneFieldStyle';

const { textColors, surfaces, control, typeScale } = tokens;
const { fieldFigure, body } = typeScale;

const FIGURE: TextStyle = {
  fontFamily: resolveFontFamily('latin', fieldFigure.weight, fieldFigure.role),
  fontSize: fieldFigure.size,
};
const WORDS: Record<'arabic' | 'latin', TextStyle> = {
  arabic: { fontFamily: resolveFontFamily('arabic', 'regular'), fontSize: body.size },
  latin: { fontFamily: resolveFontFamily('latin', 'regular'), fontSize: body.size },
};

interface Props extends TextInputProps {
  ref?: Ref<TextInput>;
  /** Stands above the box and names the input for screen readers. */
  label: string;
  value: string;
  /** A password, with a button that shows it. */
  secure?: boolean;
  /** Digits and codes: they run left to right in Arabic too. */
  figure?: boolean;
  invalid?: boolean;
  error?: string | null;
}

/** A labelled text input. The caller keeps the value. */
export function Field({ ref, label, value, secure = false, figure = false, invalid, error, ...input }: Props) {
  const [shown, setShown] = useState(false);
  const script = useArabicFont() ? 'arabic' : 'latin';
  const accessory = useDoneAccessory(input.multiline, input.keyboardType);
  const masked = secure && !shown;
  const inFigures = value !== '' && (masked || figure);
  const ring = invalid || error ? `1.5px ${textColors.redInk}` : `1px ${control.fieldRing}`;

  return (
    <View>
      <Text variant="label" style={{ color: textColors.primary, marginHorizontal: 4, marginBottom: 8 }}>
        {label}
      </Text>
      <View
        // in the browser the mark of the focus goes around the whole box
        className="outline-crm-accent-500 focus-within:outline-2"
        style={{
          flexDirection: 'row',
          alignItems: 'center',
          gap: 10,
          minHeight: 52,
          borderRadius: 16,
          backgroundColor: surfaces.card,
          boxShadow: `inset 0 0 0 ${ring}, 0 1px 1px rgba(64,44,20,0.03)`,
        }}
      >
        <TextInput
          ref={ref}
          value={value}
          returnKeyType={input.multiline ? undefined : 'done'}
          {...accessory}
          {...input}
          // the look and the name are the field's own
          secureTextEntry={masked}
          accessibilityLabel={label}
          placeholderTextColor={textColors.secondary}
          textAlign={rtlInputAlign}
          style={[
            // the padding is the input's, so that a touch anywhere in the box reaches it
            { flex: 1, minWidth: 0, minHeight: 50, paddingStart: 16, paddingEnd: secure ? 0 : 16, borderRadius: 16 },
            { paddingVertical: input.multiline ? 13 : 0, textAlignVertical: input.multiline ? 'top' : 'center' },
            {
              color: textColors.primary,
              letterSpacing: masked && value !== '' ? 3 : 0,
              outlineWidth: 0,
              outlineStyle: 'solid',
            },
            inFigures ? FIGURE : WORDS[script],
            figure ? phoneFieldStyle(isRtl()) : { textAlign: rtlInputAlign },
            // the placeholder is a sentence, whatever will be typed
            value === '' && { writingDirection: isRtl() ? 'rtl' : 'ltr' },
          ]}
        />
        {secure && <ShowPassword shown={shown} onPress={() => setShown(!shown)} />}
      </View>
      {error ? <ErrorLine text={error} /> : null}
    </View>
  );
}

function ShowPassword({ shown, onPress }: { shown: boolean; onPress: () => void }) {
  const t = useT();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('login.show_password')}
      aria-selected={shown}
      hitSlop={12}
      onPress={onPress}
      style={{ marginEnd: 16 }}
    >
      <PulseIcon name={shown ? 'eye' : 'eyeoff'} size={20} color={textColors.tertiary} />
    </Pressable>
  );
}
