import { type PropsWithChildren, type ReactElement, type ReactNode, type Ref, useEffect, useState } from 'react';
import { type RefreshControlProps, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keyboard } from '@/platform/keyboard/keyboard';
import { DOCK, dockBottom } from '@/ui/dock/dockGeometry';
import { pageInset } from '@/ui/dock/pageInset';
import { KeyboardAvoid } from '@/ui/form/KeyboardAvoid';
import { PulseCanvas } from '@/ui/page/PulseCanvas';

interface Props {
  /** Stays at the foot of the screen. */
  composer: ReactNode;
  refreshControl?: ReactElement<RefreshControlProps>;
  ref?: Ref<ScrollView>;
  onContentSizeChange?: () => void;
  /** A finger is on the content. */
  onTouch?: () => void;
}

/** A screen with a composer above the dock, or above the keyboard, which the dock makes room for. */
export function AskFrame({ composer, children, onTouch, ...scroll }: PropsWithChildren<Props>) {
  const { top, bottom } = useSafeAreaInsets();
  const [isTyping, setIsTyping] = useState(false);
  useEffect(() => keyboard.subscribe(setIsTyping), []);
  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <PulseCanvas />
      <KeyboardAvoid>
        <ScrollView
          {...scroll}
          keyboardDismissMode="interactive"
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          onTouchStart={onTouch}
          style={styles.screen}
          contentContainerStyle={[pageInset, styles.content]}
        >
          {children}
        </ScrollView>
        <View style={[styles.strip, { marginBottom: isTyping ? 8 : dockBottom(bottom) + DOCK.height + 10 }]}>
          {composer}
        </View>
      </KeyboardAvoid>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { paddingBottom: 16 },
  strip: { gap: 8, paddingTop: 8, paddingHorizontal: pageInset.paddingHorizontal },
});
