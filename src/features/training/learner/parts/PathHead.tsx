/*
 * Draws the top of a course path and the card that describes the course. `PathHead` chooses
 * between a plain gradient head and `CoverHead`, which sets the same facts over a moving picture
 * and adds the chips. Both share `ProgressLine` and the note, while `AboutCourse` is a separate
 * card with its own view model. The course theme colours the cover head and the about card, and
 * each has a fallback for a course without one.
 */
import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import { Bar } from '../../kit/Bar';
import { KenBurns } from '../../kit/KenBurns';
import { stopsOf } from '../../kit/stopsOf';
import { themeScrim } from '../../kit/theme';
import { TrainingIcon } from '../../kit/TrainingIcon';
import type { About, Head } from '../model/pathVM';
import { NoteLine } from './pieces';

/**
 * Two equal colours, because `Bar` is given its colours as a pair; the bar comes out plain white.
 */
const WHITE = ['#FFFFFF', '#FFFFFF'] as const;

/**
 * The first text is rendered even when progress is null. As an empty element it holds the start of
 * the line, so that `space-between` still pushes the due date to the end.
 */
const ProgressLine = ({ progress, due }: Pick<Head, 'progress' | 'due'>) =>
  progress || due ? (
    <View style={styles.ends}>
      <Text variant="caption" style={styles.soft}>
        {progress ?? ''}
      </Text>
      {due ? (
        <Text variant="caption" style={styles.soft}>
          {due}
        </Text>
      ) : null}
    </View>
  ) : null;

const Chip = ({ text }: { text: string }) => (
  <View style={styles.chip}>
    <Text variant="caption" weight="semibold" style={{ color: textColors.onFill }}>
      {text}
    </Text>
  </View>
);

/** What the course is, and how far the learner has come. */
export function PathHead({ vm }: { vm: Head }) {
  const { kicker, title, fill, cover, note } = vm;
  // The cover is passed on separately because this check has narrowed it to a string, while in
  // `vm` it may still be missing.
  if (cover) return <CoverHead vm={vm} cover={cover} />;
  // The gradient's end colour is also the plain background beneath it.
  const [from, to] = tokens.tileGradient.trust;
  return (
    <View style={[styles.head, { backgroundColor: to }]}>
      <GradientFill angle={150} radius={24} stops={stopsOf(from, to)} />
      {kicker ? (
        <Text variant="caption" style={styles.soft}>
          {kicker}
        </Text>
      ) : null}
      <Text variant="heading" accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {fill !== null && <Bar fill={fill} track="rgba(255,255,255,0.22)" colors={WHITE} />}
      <ProgressLine {...vm} />
      <NoteLine text={note} color="rgba(255,255,255,0.86)" />
    </View>
  );
}

function CoverHead({ vm, cover }: { vm: Head; cover: string }) {
  const { kicker, title, chips, fill, note, theme } = vm;
  // One colour serves as both the background behind the picture and the tint of the shadow.
  const deep = theme?.deep ?? '#1E2A30';
  // Two views are needed: the outer one carries the shadow, the inner one clips the moving picture
  // to the rounded corners. Both use a radius of 30 and must change together. The picture and then
  // the scrim come first so that the texts lie on top.
  return (
    <View style={[styles.lift, { backgroundColor: deep, boxShadow: `0 18px 34px -20px ${deep}` }]}>
      <View style={styles.cover}>
        <KenBurns uri={cover} />
        <GradientFill stops={themeScrim(theme)} />
        <View style={styles.chips}>{kicker ? <Chip text={kicker} /> : null}</View>
        <Text variant="heading" accessibilityRole="header" style={styles.large}>
          {title}
        </Text>
        {chips.length > 0 && (
          <View style={styles.chips}>
            {chips.map((chip) => (
              <Chip key={chip} text={chip} />
            ))}
          </View>
        )}
        {fill !== null && <Bar fill={fill} height={7} track="rgba(255,255,255,0.26)" colors={WHITE} />}
        <ProgressLine {...vm} />
        <NoteLine text={note} color="rgba(255,255,255,0.9)" />
      </View>
    </View>
  );
}

export function AboutCourse({ vm: { title, body, learnTitle, learn, theme } }: { vm: About }) {
  // Shared by the two titles of the card, so both look alike and are both announced as headers.
  const heading = (text: string) => (
    <Text variant="body" weight="bold" accessibilityRole="header" style={{ color: textColors.primary }}>
      {text}
    </Text>
  );
  // Either half can be missing: without a description its title is null too, and the outcomes then
  // start without the extra top margin. The tick follows the theme in fill and ink together;
  // changing one alone could cost contrast.
  return (
    <PulseCard style={[styles.about, { boxShadow: `0 14px 26px -20px ${theme?.deep ?? 'rgba(60,40,20,0.45)'}` }]}>
      {title ? heading(title) : null}
      {body ? (
        <Text variant="body" style={styles.description}>
          {body}
        </Text>
      ) : null}
      {learnTitle ? (
        <View style={[styles.learn, body ? { marginTop: 6 } : null]}>
          {heading(learnTitle)}
          {learn.map((outcome) => (
            <View key={outcome} style={styles.outcome}>
              <View style={[styles.tick, { backgroundColor: theme?.to ?? tokens.tone.green.bg }]}>
                <TrainingIcon
                  name="check"
                  size={14}
                  strokeWidth={2.6}
                  color={theme ? textColors.onFill : tokens.tone.green.fg}
                />
              </View>
              <Text variant="label" weight="regular" style={styles.outcomeText}>
                {outcome}
              </Text>
            </View>
          ))}
        </View>
      ) : null}
    </PulseCard>
  );
}

const { textColors } = tokens;
/**
 * The cover has a minimum height, not a fixed one, so long titles make it grow. `flex-end` keeps
 * its contents at the bottom, and the chips wrap onto further lines when they don't fit.
 */
const styles = StyleSheet.create({
  head: { gap: 10, padding: 18, borderRadius: 24 },
  soft: { flexShrink: 1, color: 'rgba(255,255,255,0.92)' },
  title: { fontSize: 21, lineHeight: 31, color: textColors.onFill },
  ends: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  lift: { borderRadius: 30 },
  cover: { minHeight: 400, justifyContent: 'flex-end', gap: 12, padding: 20, borderRadius: 30, overflow: 'hidden' },
  large: { fontSize: 31, lineHeight: 45, color: textColors.onFill },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: { paddingVertical: 5, paddingHorizontal: 12, borderRadius: 99, backgroundColor: 'rgba(255,255,255,0.18)' },
  about: { gap: 8, padding: 18 },
  description: { lineHeight: 25, color: textColors.secondary },
  learn: { gap: 10 },
  outcome: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  outcomeText: { flex: 1, paddingTop: 2, color: textColors.primary },
  tick: { width: 24, height: 24, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
});
