import { use } from 'react';
import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';

import { FirstError } from '@/ui/form/firstError';
import type { IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { useIsPicking } from '@/ui/pick/runningPicks';
import { InSheet, useOnceRead } from '@/ui/sheet/useOnceRead';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { GradientFill, type GradientStop } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

export const CTA_GRADIENT: readonly GradientStop[] = [
  { offset: 0, color: tokens.brand.red },
  { offset: 1, color: tokens.brand.redPressed },
];

interface CtaFill {
  background: string;
  gradient: readonly GradientStop[] | null;
  ink: string;
  shadow: string | null;
}

export function ctaFill({ pressed, disabled }: { pressed: boolean; disabled: boolean }): CtaFill {
  const { control, surfaces, textColors, shadow, brand } = tokens;
  if (disabled) return { background: control.disabledFill, gradient: null, ink: control.disabledInk, shadow: null };
  const ink = textColors.onFill;
  if (pressed) return { background: surfaces.brandRedPressed, gradient: null, ink, shadow: shadow.cta };
  return { background: brand.red, gradient: CTA_GRADIENT, ink, shadow: shadow.cta };
}

interface Props {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  busy?: boolean;
  size?: 'default' | 'big';
  icon?: IconName;
  iconSize?: number;
  accessibilityHint?: string;
  /** On a page: it cannot be taken back, and nothing is asked before. In a sheet every one counts as such. */
  decides?: boolean;
}

/** The one red button of a screen. It is busy by itself while a file for its form is being picked. */
export function PulseCta(props: Props) {
  const { label, onPress, disabled = false, size = 'default', accessibilityHint, decides = false } = props;
  const unread = useOnceRead(use(InSheet) || decides);
  const isPicking = useIsPicking();
  const busy = props.busy || isPicking;
  const { flat } = useFinish();
  const form = use(FirstError);
  function press(): void {
    form?.tried();
    onPress();
  }
  const big = size === 'big';
  const minHeight = big ? 60 : 52;
  const borderRadius = flat ? 18 : minHeight / 2;
  const fill = (pressed: boolean) => ctaFill({ pressed: pressed && !busy, disabled });
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={accessibilityHint}
      aria-busy={busy}
      // stays off while busy: the toolkit would report the button as disabled
      disabled={disabled}
      onPress={busy ? undefined : press}
      style={({ pressed }) => {
        const { background, shadow } = fill(pressed);
        const boxShadow = shadow && flat ? tokens.flatShadow.primary : (shadow ?? undefined);
        const look = { minHeight, borderRadius, gap: big ? 10 : 8, backgroundColor: background, boxShadow };
        return [styles.face, look, unread];
      }}
    >
      {({ pressed }) => {
        const { gradient, ink } = fill(pressed);
        return (
          <>
            {gradient && !flat && <GradientFill stops={gradient} radius={borderRadius} />}
            {busy ? <ActivityIndicator color={ink} /> : <Content {...props} big={big} ink={ink} />}
          </>
        );
      }}
    </Pressable>
  );
}

function Content({ label, icon, iconSize, big, ink }: Props & { big: boolean; ink: string }) {
  const { flat } = useFinish();
  const fontSize = big ? 17 : 15;
  return (
    <>
      {icon && <PulseIcon name={icon} size={iconSize ?? (big ? 22 : 18)} color={ink} />}
      <Text
        variant="bodyLarge"
        weight={flat ? 'bold' : undefined}
        style={[styles.label, { color: ink }, (big || flat) && { fontSize }]}
      >
        {label}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  face: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  label: { textAlign: 'center', flexShrink: 1 },
});
