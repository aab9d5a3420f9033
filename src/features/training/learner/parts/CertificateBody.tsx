/*
 * Draws a certificate from a finished view model: a tick with the headline, a card with the name,
 * the course and the facts, and a button for the PDF. The component keeps no state and formats
 * nothing; its one action is to hand the PDF's target to `onOpen`. The saved line, the facts and
 * the button each drop out when their value is missing or empty.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import { Glyph } from '../../kit/Glyph';
import { stopsOf } from '../../kit/stopsOf';
import { TrainingIcon } from '../../kit/TrainingIcon';
import type { Certificate } from '../model/certificateVM';
import type { Open } from './pieces';

export function CertificateBody({ vm, onOpen }: { vm: Certificate; onOpen: Open }) {
  const { title, saved, kicker, name, course, facts, pdf } = vm;
  // The facts block is skipped when empty because its style draws a top border, which would
  // otherwise remain as a stray line. Each fact is one accessible element, so its label and value
  // are read together instead of as two stops.
  return (
    <View style={styles.page}>
      <View style={styles.head}>
        <View style={styles.tick}>
          <TrainingIcon name="check" size={28} strokeWidth={2.6} color={textColors.onFill} />
        </View>
        <Text variant="stateTitle" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {saved ? (
          <Text variant="note" style={styles.saved}>
            {saved}
          </Text>
        ) : null}
      </View>
      <View style={styles.card}>
        <GradientFill radius={26} stops={stopsOf('#FFFFFF', '#FBF8F3')} />
        <Glyph icon="award" tone="amber" size={44} />
        <Text variant="caption" weight="semibold" style={{ color: textColors.stoneInk }}>
          {kicker}
        </Text>
        <Text variant="title" style={styles.title}>
          {name}
        </Text>
        <Text variant="body" weight="semibold" style={styles.course}>
          {course}
        </Text>
        {facts.length > 0 && (
          <View style={styles.facts}>
            {facts.map(({ key, label, value }) => (
              <View key={key} accessible accessibilityLabel={joinA11y(label, value)} style={styles.fact}>
                <Text variant="micro" style={styles.label}>
                  {label}
                </Text>
                <Text variant="caption" weight="bold" style={styles.value}>
                  {value}
                </Text>
              </View>
            ))}
          </View>
        )}
      </View>
      {pdf && (
        <Press dim={0.8} accessibilityLabel={pdf.label} onPress={() => onOpen(pdf.target)} style={styles.button}>
          <TrainingIcon name="award" size={18} color={textColors.primary} />
          <Text variant="body" weight="bold" style={{ color: textColors.primary }}>
            {pdf.label}
          </Text>
        </Press>
      )}
    </View>
  );
}

/**
 * The component above uses these constants although they are declared below it. That works because
 * they are read only when it renders, after the module has loaded; calling it while the module
 * loads would throw.
 */
const { textColors, surfaces, flatShadow } = tokens;
const center = { alignItems: 'center', justifyContent: 'center' } as const;
/**
 * The card's radius of 26 has to match the radius given to its `GradientFill`, and the tick's 28
 * is half of its 56 so that it is a circle. `title` serves both the headline and the name, so a
 * change there shows in both. The facts share the width equally through `flex: 1`.
 */
const styles = StyleSheet.create({
  page: { gap: 20, paddingTop: 12 },
  head: { alignItems: 'center', gap: 8 },
  tick: { ...center, width: 56, height: 56, borderRadius: 28, backgroundColor: surfaces.success },
  title: { textAlign: 'center', color: textColors.primary },
  saved: { textAlign: 'center', color: textColors.secondary },
  card: {
    alignItems: 'center',
    gap: 8,
    padding: 20,
    borderRadius: 26,
    backgroundColor: surfaces.card,
    boxShadow: `${flatShadow.hair}, 0 14px 30px -18px rgba(94,61,5,0.35)`,
  },
  course: { textAlign: 'center', color: '#2A2A30' },
  facts: {
    flexDirection: 'row',
    alignSelf: 'stretch',
    marginTop: 8,
    paddingTop: 14,
    borderTopWidth: 1,
    borderTopColor: '#EFE7DA',
  },
  fact: { flex: 1, gap: 2, paddingHorizontal: 4 },
  label: { textAlign: 'center', fontSize: 10.5, color: textColors.secondary },
  value: { textAlign: 'center', color: textColors.primary, fontVariant: ['tabular-nums'] },
  button: {
    ...center,
    flexDirection: 'row',
    gap: 8,
    minHeight: 52,
    borderRadius: 18,
    backgroundColor: surfaces.card,
    boxShadow: flatShadow.hair,
  },
});
