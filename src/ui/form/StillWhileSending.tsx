import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { type PropsWithChildren, use, useEffect, useEffectEvent } from 'react';
import { Keyboard, type StyleProp, View, type ViewStyle } from 'react-native';

import { useSendHere } from '@/core/feature/sendsUnderway';

const BACK: ReadonlySet<string> = new Set(['GO_BACK', 'POP']);

/**
 * Around the fields of a form. While it is being sent they take neither touches nor keys, and the page stays: a change
 * would be lost behind the "saved", and the rest of the text with the page.
 */
export function StillWhileSending({ children, style }: PropsWithChildren<{ style?: StyleProp<ViewStyle> }>) {
  const { sending, isSending } = useSendHere();
  const screen = use(NavigationContext);
  useEffect(() => {
    if (sending) Keyboard.dismiss();
  }, [sending]);
  const holds = useEffectEvent((action: string) => isSending() && BACK.has(action));
  useEffect(
    () =>
      screen?.addListener('beforeRemove', (event) => {
        if (holds(event.data.action.type)) event.preventDefault();
      }),
    [screen],
  );
  return (
    // a phone that began to draw this view only now would hang what is in it anew, and close and reopen its sheets
    <View collapsable={false} style={[style, sending && { pointerEvents: 'none' }]}>
      {children}
    </View>
  );
}
