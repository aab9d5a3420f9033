import { StatusBar } from 'expo-status-bar';
import { useEffect, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useT } from '@/core/lang/useT';
import { authScreenFirstFrame } from '@/core/launch/launchMarks';
import { previousStep, type SetupStep } from '@/core/session/setup/setupSteps';
import { clock } from '@/platform/clock/clock';
import { LinkButton } from '@/ui/button/LinkButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { BrandLogo } from '@/ui/icon/BrandLogo';
import type { IconName } from '@/ui/icon/glyphs';
import { PulseCanvas } from '@/ui/page/PulseCanvas';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Stepper } from './Stepper';

interface Props {
  step: SetupStep;
  title: string;
  subtitle?: string;
  onBack: () => void;
  primary: { label: string; onPress: () => void; busy?: boolean; disabled?: boolean; icon?: IconName };
  secondary?: { label: string; onPress: () => void };
  /** Above the heading. */
  hero?: ReactNode;
  centered?: boolean;
  children: ReactNode;
}

/** The second tap of a double press would answer the next step as well: its button stands in the same place. */
function useSettled(): boolean {
  const [settled, setSettled] = useState(false);
  useEffect(() => clock.after(tokens.motion.duration.base, () => setSettled(true)), []);
  return settled;
}

const hasBackButton = (step: SetupStep): boolean => previousStep(step) !== null;

/** The frame of every step: where one is, what it is about, and the way on within reach of the thumb. */
export function SetupScaffold({ step, title, subtitle, onBack, primary, secondary, hero, centered, children }: Props) {
  const t = useT();
  const { top, bottom } = useSafeAreaInsets();
  const settled = useSettled();
  const align = centered && styles.centered;
  return (
    <View style={styles.page} onLayout={authScreenFirstFrame}>
      <StatusBar style="dark" />
      <PulseCanvas />
      <View style={[styles.head, { paddingTop: top + 12 }]}>
        <View style={styles.line}>
          <BrandLogo height={30} accessibilityLabel={t('common.tarvo_logo')} />
        </View>
        <View style={styles.line}>
          <Stepper step={step} onBack={hasBackButton(step) ? onBack : undefined} />
        </View>
      </View>
      <ScrollView style={styles.page} contentContainerStyle={styles.body}>
        {hero}
        <View style={styles.heading}>
          <Text variant="display" accessibilityRole="header" style={[styles.title, align]}>
            {title}
          </Text>
          {subtitle ? (
            <Text variant="para" style={[styles.subtitle, align]}>
              {subtitle}
            </Text>
          ) : null}
        </View>
        <View>{children}</View>
      </ScrollView>
      <View
        collapsable={false}
        style={[styles.foot, { paddingBottom: Math.max(bottom, 12) + 8, pointerEvents: settled ? 'auto' : 'none' }]}
      >
        <PulseCta size="big" {...primary} />
        {secondary && <LinkButton {...secondary} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  head: { paddingHorizontal: 16, gap: 6 },
  line: { minHeight: 44, justifyContent: 'center' },
  body: { paddingHorizontal: 16, paddingTop: 18, paddingBottom: 24, gap: 20 },
  heading: { gap: 8 },
  title: { color: tokens.textColors.primary },
  subtitle: { color: tokens.textColors.secondary },
  centered: { textAlign: 'center' },
  foot: { paddingHorizontal: 16, paddingTop: 12, gap: 4 },
});
