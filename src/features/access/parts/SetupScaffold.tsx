import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { authScreenFirstFrame } from '@/core/launch/launchMarks';
import { previousStep, type SetupStep } from '@/core/session/setupSteps';
import { BrandLogo } from '@/ui/pulse/BrandLogo';
import { LinkButton } from '@/ui/pulse/LinkButton';
import { PulseCanvas } from '@/ui/pulse/PulseCanvas';
import { PulseCta } from '@/ui/pulse/PulseCta';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Stepper } from './Stepper';

interface Props {
  step: SetupStep;
  title: string;
  subtitle?: string;
  onBack: () => void;
  primary: { label: string; onPress: () => void; busy?: boolean; disabled?: boolean; icon?: string };
  secondary?: { label: string; onPress: () => void };
  /** Above the heading. */
  hero?: ReactNode;
  centered?: boolean;
  children: ReactNode;
}

export const hasBackButton = (step: SetupStep): boolean => previousStep(step) !== null;

/** The frame of every step: where one is, what it is about, and the way on within reach of the thumb. */
export function SetupScaffold({ step, title, subtitle, onBack, primary, secondary, hero, centered, children }: Props) {
  const { t } = useTranslation();
  const { top, bottom } = useSafeAreaInsets();
  const align = centered && styles.centered;
  return (
    <View style={styles.page} onLayout={authScreenFirstFrame}>
      <StatusBar style="dark" />
      <PulseCanvas />
      <View style={[styles.head, { paddingTop: top + 12 }]}>
        <BrandLogo height={30} accessibilityLabel={t('common.tarvo_logo')} />
        <Stepper step={step} onBack={hasBackButton(step) ? onBack : undefined} />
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
        {children}
      </ScrollView>
      <View style={[styles.foot, { paddingBottom: Math.max(bottom, 12) + 8 }]}>
        <PulseCta size="big" {...primary} />
        {secondary && <LinkButton {...secondary} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  head: { paddingHorizontal: 20, gap: 12 },
  body: { flexGrow: 1, paddingHorizontal: 20, paddingTop: 24, paddingBottom: 24, gap: 20 },
  heading: { gap: 8 },
  title: { color: tokens.textColors.primary },
  subtitle: { color: tokens.textColors.secondary },
  centered: { textAlign: 'center' },
  foot: { paddingHorizontal: 20, paddingTop: 12, gap: 4 },
});
