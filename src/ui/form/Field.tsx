import { useId, useState, type Ref } from 'react';
import { TextInput, View, type TextInputProps, type TextStyle } from 'react-native';

import { isRtl, rtlInputAlign, useArabicFont } from '@/core/format/direction';
import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { resolveFontFamily } from '@/ui/text/fonts';
import { Text } from '@/ui/text/Text';
import { innerRing, invalidRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import { useDoneAccessory } from './doneAccessory';
import { ErrorLine } from './ErrorLine';
import { phoneFieldStyle } from './phoneFieldStyle';
import { typedText } from './typedText';
import { useErrorMark } from './useErrorMark';
import { useFieldA11y } from './useFieldA11y';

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

// the thicker ring takes the place of the padding, so that nothing moves
const AT_REST = innerRing(1, control.fieldRing, { x: 1.5, y: 1.5 });
const INVALID = invalidRing({ x: 1.5, y: 1.5 });

interface Props extends TextInputProps {
  ref?: Ref<TextInput>;
  /** Stands above the box and names the input for screen readers. */
  label: string;
  value: string;
  /** A password, with a button that shows it. */
  secure?: boolean;
  /** Digits and codes: they run left to right in Arabic too. */
  figure?: boolean;
  /** What is typed goes on as it is: more than the figure may be pasted. */
  verbatim?: boolean;
  invalid?: boolean;
  error?: string | null;
  /** The word for it, which only a screen reader gets. */
  required?: string | null;
}

/** A labelled text input. The caller keeps the value. */
export function Field({
  ref,
  label,
  value,
  secure = false,
  figure = false,
  verbatim = false,
  invalid,
  error,
  required,
  onChangeText,
  ...input
}: Props) {
  const [shown, setShown] = useState(false);
  const script = useArabicFont() ? 'arabic' : 'latin';
  const accessory = useDoneAccessory(input.multiline, input.keyboardType);
  const errorId = useId();
  const mark = useErrorMark(invalid || Boolean(error));
  const states = useFieldA11y(invalid, { required, error, errorId });
  const isAsTyped = secure || verbatim;
  const masked = secure && !shown;
  const inFigures = value !== '' && (masked || figure);
  const ring = invalid || error ? INVALID : AT_REST;

  return (
    <View ref={mark} collapsable={false}>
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
          boxShadow: '0 1px 1px rgba(64,44,20,0.03)',
          ...ring,
        }}
      >
        <TextInput
          ref={ref}
          value={value}
          returnKeyType={input.multiline ? undefined : 'done'}
          {...accessory}
          {...states}
          {...input}
          onChangeText={(text) =>
            onChangeText?.(isAsTyped ? text : typedText(text, { keyboardType: input.keyboardType, code: figure }))
          }
          // the look and the name are the field's own
          secureTextEntry={masked}
          accessibilityLabel={label}
          placeholderTextColor={textColors.secondary}
          textAlign={rtlInputAlign}
          style={[
            // the padding is the input's, so that a touch anywhere in the box reaches it
            { flex: 1, minWidth: 0, minHeight: 49, paddingStart: 15, paddingEnd: secure ? 0 : 15, borderRadius: 16 },
            { paddingVertical: input.multiline ? 13 : 0, textAlignVertical: input.multiline ? 'top' : 'center' },
            {
              color: textColors.primary,
              letterSpacing: masked && value !== '' ? 3 : 0,
              outlineWidth: 0,
              outlineStyle: 'solid',
            },
            inFigures ? FIGURE : WORDS[script],
            figure ? phoneFieldStyle(isRtl(), value) : { textAlign: rtlInputAlign },
            // the placeholder is a sentence, whatever will be typed
            value === '' && { writingDirection: isRtl() ? 'rtl' : 'ltr' },
          ]}
        />
        {secure && <ShowPassword shown={shown} onPress={() => setShown(!shown)} />}
      </View>
      {error ? <ErrorLine id={errorId} text={error} /> : null}
    </View>
  );
}

function ShowPassword({ shown, onPress }: { shown: boolean; onPress: () => void }) {
  const t = useT();
  return (
    <Press
      accessibilityLabel={t('login.show_password')}
      selected={shown}
      hitSlop={12}
      onPress={onPress}
      style={{ marginEnd: 16 }}
    >
      <PulseIcon name={shown ? 'eye' : 'eyeoff'} size={20} color={textColors.tertiary} />
    </Press>
  );
}
