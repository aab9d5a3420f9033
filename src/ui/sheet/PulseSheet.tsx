import { use, useEffect, useState, type ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { useSendHere } from '@/core/feature/sendsUnderway';
import { keyboard } from '@/platform/keyboard/keyboard';
import { Overlay } from '@/platform/overlay/Overlay';
import { FirstError } from '@/ui/form/firstError';
import { FormScope } from '@/ui/form/FormScope';
import { keyboardBehavior } from '@/ui/form/KeyboardAvoid';
import { StillWhileSending } from '@/ui/form/StillWhileSending';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { sheetBottomPadding } from './sheetBottomPadding';
import { useIsCovered } from './SheetsHidden';
import { useLaysBare } from './TapShield';
import { InSheet } from './useOnceRead';
import { useSheetLife } from './useSheetLife';
import { SHEET_LEAVE_MS, useSheetSlide } from './useSheetSlide';
import { useTakesTouch } from './useTakesTouch';

interface Props {
  visible: boolean;
  /** The user asks to leave: by the backdrop, a swipe down, the back button or Escape. The owner decides. */
  onClose: () => void;
  /** The sheet is gone: the moment for a second sheet, a camera or a file picker. Comes once for each closing. */
  onClosed?: () => void;
  accessibilityLabel: string | undefined;
  /** Stays on top while the body scrolls. */
  header?: ReactNode;
  /** Stays below the body. */
  footer?: ReactNode;
  scroll?: boolean;
  /** Taps in the scrolling body act at once while the keyboard is open. */
  persistTaps?: boolean;
  avoidKeyboard?: boolean;
  /** The body goes from edge to edge: its owner adds the padding at the sides. */
  children?: ReactNode;
}

/** A panel from the bottom, over everything else. It never hides by itself: its owner sets `visible`. */
export function PulseSheet({ visible, onClosed, ...panel }: Props) {
  const leaveMs = useReducedMotion() ? 0 : SHEET_LEAVE_MS;
  const shown = useSheetLife(visible, leaveMs, onClosed);
  return shown && <Shown {...panel} open={visible} />;
}

type ShownProps = Omit<Props, 'visible' | 'onClosed'> & { open: boolean };

function Shown({ onClose, ...panel }: ShownProps) {
  const covered = useIsCovered();
  const { isSending } = useSendHere();
  // what it sends is still on its way: without the sheet nobody would hear of a failure
  const close = () => isSending() || onClose();
  return (
    <Overlay label={panel.accessibilityLabel} covered={covered} onRequestClose={close}>
      <View {...hidden(covered)} style={[styles.fill, covered && styles.covered]}>
        <FormScope>
          <InSheet value>
            <Panel {...panel} onClose={close} />
          </InSheet>
        </FormScope>
      </View>
    </Overlay>
  );
}

function Panel({
  open,
  onClose,
  accessibilityLabel,
  header,
  footer,
  scroll = false,
  persistTaps = false,
  avoidKeyboard = true,
  children,
}: ShownProps) {
  const form = use(FirstError);
  const slide = useSheetSlide(open, onClose);
  const takesTouch = useTakesTouch(open);
  useLaysBare(open);
  const bottom = use(SafeAreaInsetsContext)?.bottom ?? 0;
  const [isTyping, setIsTyping] = useState(false);
  useEffect(() => keyboard.subscribe(setIsTyping), []);
  return (
    // a leaving sheet takes no touches: a second tap must not send the same thing twice
    <KeyboardAvoidingView
      collapsable={false} // it would become a view and cease to be one, and its content would be hung in anew
      behavior={keyboardBehavior()}
      enabled={avoidKeyboard}
      style={[styles.screen, { pointerEvents: takesTouch ? 'auto' : 'none' }]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, slide.backdrop]}>
        {/* no button: it would take the keyboard's focus first, and Escape and the back button do the same */}
        <View {...hidden()} style={styles.fill} onStartShouldSetResponder={() => true} onResponderRelease={onClose} />
      </Animated.View>
      <Animated.View
        accessibilityViewIsModal
        accessibilityLabel={accessibilityLabel}
        onLayout={slide.onLayout}
        style={[styles.panel, slide.panel]}
      >
        <View {...slide.drag} style={styles.top}>
          <View style={styles.handle} />
          {header}
        </View>
        {scroll ? (
          <ScrollView
            ref={form?.scrollsIn}
            style={[styles.body, isTyping && styles.typing]}
            keyboardShouldPersistTaps={persistTaps ? 'handled' : 'never'}
          >
            <StillWhileSending>{children}</StillWhileSending>
          </ScrollView>
        ) : (
          <StillWhileSending style={styles.body}>{children}</StillWhileSending>
        )}
        {footer && <View style={styles.footer}>{footer}</View>}
        <View style={{ height: isTyping ? 12 : sheetBottomPadding(bottom) }} />
      </Animated.View>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  covered: { opacity: 0 },
  screen: { flex: 1, justifyContent: 'flex-end' },
  backdrop: { backgroundColor: 'rgba(23,24,27,0.46)' },
  panel: {
    width: '100%',
    maxWidth: 560,
    maxHeight: '90%',
    alignSelf: 'center',
    backgroundColor: tokens.surfaces.card,
    borderTopStartRadius: 28,
    borderTopEndRadius: 28,
    boxShadow: tokens.shadow.lift2,
  },
  // a drag that selects words would not move the sheet
  top: { paddingHorizontal: 20, paddingBottom: 8, userSelect: 'none' },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 5,
    borderRadius: 3,
    marginTop: 10,
    marginBottom: 14,
    backgroundColor: tokens.flat.dotIdle,
  },
  body: { flexShrink: 1 },
  // on a small phone the buttons go below the keyboard sooner than the field
  typing: { minHeight: 64 },
  footer: { paddingHorizontal: 20, paddingTop: 12 },
});
