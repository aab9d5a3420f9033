import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { ctaFill, PulseCta } from '@/ui/button/PulseCta';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { ghostRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import type { Bar } from '../model/reviewVM';
import { BTN2_ORDER } from './rowTokens';

interface Handlers {
  onApprove: () => void;
  onReject: () => void;
  onUndo: () => void;
  onOk: () => void;
}

interface Props extends Handlers {
  bar: Bar;
  /** The safe-area inset. */
  bottom: number;
  /** A decision is being made. */
  busy: boolean;
}

/** What can be done about the request, at the foot of the screen. */
export function ReviewBar({ bar, bottom, busy, ...on }: Props) {
  if (bar.kind === 'none') return null;
  const footnote = bar.kind === 'ok' ? null : bar.footnote;
  return (
    <View style={[styles.bar, { paddingBottom: bottom + 12 }]}>
      <Content bar={bar} busy={busy} {...on} />
      {footnote ? (
        <Text variant="caption" style={styles.footnote}>
          {footnote}
        </Text>
      ) : null}
    </View>
  );
}

function Content({ bar, busy, ...on }: Handlers & { bar: Exclude<Bar, { kind: 'none' }>; busy: boolean }) {
  if (bar.kind === 'undo') return <GhostButton icon="undo" label={bar.label} onPress={on.onUndo} />;
  if (bar.kind === 'ok') return <PulseCta label={bar.label} busy={busy} onPress={on.onOk} />;
  const buttons = {
    reject: { label: bar.reject, a11y: bar.rejectA11y, onPress: on.onReject },
    approve: { label: bar.approve, a11y: bar.approveA11y, onPress: on.onApprove },
  };
  return (
    <>
      {bar.webNote && <WebNote text={bar.webNote} />}
      {(bar.reject || bar.approve) && (
        <View style={styles.buttons}>
          {BTN2_ORDER.map((kind) => {
            const { label, a11y, onPress } = buttons[kind];
            return (
              label && (
                <Btn key={kind} kind={kind} label={label} a11y={a11y ?? label} disabled={busy} onPress={onPress} />
              )
            );
          })}
        </View>
      )}
    </>
  );
}

function WebNote({ text }: { text: string }) {
  return (
    <View accessible accessibilityLabel={text} style={styles.webNote}>
      <LeaveIcon name="doc" size={18} color={textColors.blueInk} />
      <Text variant="meta" style={styles.webText}>
        {text}
      </Text>
    </View>
  );
}

interface BtnProps {
  label: string;
  a11y: string;
  kind: 'approve' | 'reject';
  onPress: () => void;
  disabled: boolean;
}

function Btn({ label, a11y, kind, onPress, disabled }: BtnProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={a11y}
      disabled={disabled}
      onPress={onPress}
      style={styles.share}
    >
      {({ pressed }) =>
        kind === 'approve' ? (
          <ApproveFace pressed={pressed} disabled={disabled}>
            {label}
          </ApproveFace>
        ) : (
          <View style={[styles.reject, pressed && styles.rejectPressed, disabled && styles.disabled]}>
            <Text variant="bodyLarge" style={styles.rejectLabel}>
              {label}
            </Text>
          </View>
        )
      }
    </Pressable>
  );
}

function ApproveFace({ pressed, disabled, children }: { pressed: boolean; disabled: boolean; children: ReactNode }) {
  const { background, gradient, ink } = ctaFill({ pressed, disabled: false });
  return (
    <View style={[styles.approve, { backgroundColor: background }, disabled && styles.disabled]}>
      {gradient && <GradientFill stops={gradient} radius={HEIGHT / 2} />}
      <LeaveIcon name="check" size={18} strokeWidth={2.2} color={ink} />
      <Text variant="bodyLarge" style={{ color: ink }}>
        {children}
      </Text>
    </View>
  );
}

const { textColors, surfaces, line, shadow, tone } = tokens;
const HEIGHT = 52;
const face = {
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  gap: 8,
  minHeight: HEIGHT,
  paddingHorizontal: 16,
  borderRadius: HEIGHT / 2,
} as const;
const styles = StyleSheet.create({
  bar: {
    gap: 10,
    paddingTop: 12,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderTopColor: line.hair,
    backgroundColor: surfaces.canvas,
  },
  footnote: { textAlign: 'center', color: textColors.secondary },
  buttons: { flexDirection: 'row', gap: 10 },
  share: { flex: 1 },
  approve: { ...face, boxShadow: shadow.cta },
  reject: { ...face, backgroundColor: surfaces.card, ...ghostRing({ x: face.paddingHorizontal, y: 0 }) },
  rejectPressed: { backgroundColor: surfaces.canvas },
  rejectLabel: { color: textColors.primary },
  disabled: { opacity: 0.6 },
  webNote: {
    flexDirection: 'row',
    gap: 10,
    paddingVertical: 11,
    paddingHorizontal: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(31,110,140,0.18)',
    backgroundColor: tone.trust.bg,
  },
  webText: { flex: 1, color: textColors.blueInk },
});
