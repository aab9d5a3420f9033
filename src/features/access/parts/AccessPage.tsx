import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Language } from '@/core/lang/i18n';
import { authScreenFirstFrame } from '@/core/launch/launchMarks';
import { KeyboardAvoid } from '@/ui/form/KeyboardAvoid';
import { KeyboardScroll } from '@/ui/form/KeyboardScroll';
import { LogoTopLine } from '@/ui/page/LogoTopLine';
import { PulseCanvas } from '@/ui/page/PulseCanvas';

import { keepPickedLanguage } from '../model/keepPickedLanguage';

interface Props {
  children: ReactNode;
  /** At the bottom of the screen while there is room, and else after the content. */
  foot?: ReactNode;
  /** Lowers short content on a tall screen. The keyboard takes that room first. */
  airy?: boolean;
  onLanguagePicked?: (language: Language) => void;
}

/** The page of every screen that stands before the app. */
export function AccessPage({ children, foot, airy = false, onLanguagePicked = keepPickedLanguage }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={styles.page} onLayout={authScreenFirstFrame}>
      <StatusBar style="dark" />
      <PulseCanvas />
      <KeyboardAvoid style={{ paddingTop: top }}>
        <KeyboardScroll
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.body, { paddingBottom: Math.max(bottom, 12) + 8 }]}
        >
          <LogoTopLine onLanguagePicked={onLanguagePicked} />
          {airy && <View style={styles.air} />}
          {children}
          {foot && <View style={styles.foot}>{foot}</View>}
        </KeyboardScroll>
      </KeyboardAvoid>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  body: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 520,
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingTop: 12,
  },
  air: { flexGrow: 0.5, maxHeight: 64 },
  foot: { flexGrow: 1, justifyContent: 'flex-end', paddingTop: 16 },
});
