/*
 * Draws the two kinds of stop on a course path, a lesson and the certificate. Both are a row with
 * a round Dot and texts inside a Tap, which hands the target of the view model to onOpen. The view
 * model has already settled what state a stop is in; here that state only picks colours from
 * NODE_LOOKS and, for a lesson, an icon from ICONS. The styles stand at the end of the module and
 * are read when a component renders, by which time the module has been evaluated.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import type { Theme } from '../../data/members';
import { stopsOf } from '../../kit/stopsOf';
import { TrainingIcon, type TrainingIconName } from '../../kit/TrainingIcon';
import type { CertPoint, LessonPoint } from '../model/pathVM';
import { Chev, type Open, Tap } from './pieces';

/**
 * The ground is painted under the gradient as well. Where the gradient is null, the disc stays
 * flat in the ground colour.
 */
interface Look {
  readonly gradient: readonly [from: string, to: string] | null;
  readonly ground: string;
  readonly ink: string;
  /** The edge below the disc, which makes it a raised button. */
  readonly ledge: string;
}

/**
 * Taken straight from tokens, because the textColors constant is declared further down and
 * NODE_LOOKS is built while the module loads, before that constant has a value.
 */
const ON_FILL = tokens.textColors.onFill;
const RED: Look = { gradient: ['#F0303B', '#A8030E'], ground: '#A8030E', ink: ON_FILL, ledge: '#6E020A' };
/**
 * Where there is a gradient, the ground repeats its second colour. The satisfies clause checks
 * each entry against Look but keeps the exact keys, and those keys are what Dot accepts as its
 * look.
 */
const NODE_LOOKS = {
  done: { gradient: ['#3E9A70', '#16573A'], ground: '#16573A', ink: ON_FILL, ledge: '#0F3F29' },
  next: RED,
  available: RED,
  locked: { gradient: null, ground: '#EFEFEC', ink: '#9A9AA0', ledge: '#DCDCD7' },
  cert: { gradient: ['#D39A2C', '#8A5A08'], ground: '#8A5A08', ink: ON_FILL, ledge: '#5E3D05' },
  certLocked: { gradient: null, ground: '#F1EBDD', ink: '#B59A67', ledge: '#E3D6BD' },
} as const satisfies Record<string, Look>;

/**
 * Keeps the same rule as the table: the end of the gradient is also the ground.
 */
const themed = ({ from, to, deep }: Theme): Look => ({ gradient: [from, to], ground: to, ink: ON_FILL, ledge: deep });

interface DotProps {
  look: keyof typeof NODE_LOOKS;
  icon: TrainingIconName;
  glow?: boolean;
  theme?: Theme | null;
}

/** The round button of the path. A theme colours only what can be taken now. */
function Dot({ look, icon, glow = false, theme = null }: DotProps) {
  const isOpen = look === 'next' || look === 'available';
  // With a theme, "next" and "available" take its colours, while "done" stays green and "locked"
  // stays grey, so progress reads the same in a themed course.
  const { gradient, ground, ink, ledge }: Look = theme && isOpen ? themed(theme) : NODE_LOOKS[look];
  // The suffix 2E is an alpha byte, 46 of 255 or about 0.18, so theme.from has to be a six-digit
  // hex colour: "#204080" becomes "#2040802E". A colour name or an rgb() value would give an
  // invalid shadow.
  const ring = glow ? `0 0 0 6px ${theme ? `${theme.from}2E` : 'rgba(227,6,19,0.14)'}` : null;
  // A missing ring is filtered out, so no stray comma gets into the shadow. An unthemed "next"
  // gives "0 6px 0 0 #6E020A, 0 0 0 6px rgba(227,6,19,0.14)"; the ledge comes first and so lies
  // over the ring.
  const boxShadow = [`0 6px 0 0 ${ledge}`, ring].filter(Boolean).join(', ');
  return (
    <View style={[styles.dot, { backgroundColor: ground, boxShadow }]}>
      {gradient && <GradientFill angle={150} radius={31} stops={stopsOf(...gradient)} />}
      <TrainingIcon name={icon} size={26} strokeWidth={2.2} color={ink} filled={icon === 'play'} />
    </View>
  );
}

/**
 * "next" and "available" share icon and colours, so the glow is what tells them apart on the disc.
 * A new lesson look needs an entry both here and in NODE_LOOKS.
 */
const ICONS = { done: 'check', next: 'play', available: 'play', locked: 'lock' } as const;
const STEP = 36;

/**
 * The whole row is one Tap; the cta is a plain View and has no press of its own. The optional
 * texts use a ternary with null, because an empty string left by && would stand outside a Text,
 * which React Native does not accept.
 */
export function LessonNode({ vm, onOpen }: { vm: LessonPoint; onOpen: Open }) {
  const { look, title, meta, hint, cta, target, weak, offset, theme, a11y } = vm;
  // The tint lies outside the indented row, so it spans the full width whatever the offset is. An
  // offset of 2 moves the row by 2 * 36 = 72 from the start edge, which is the right one in a
  // right-to-left layout.
  return (
    <View style={weak && styles.weak}>
      <Tap target={target} onOpen={onOpen} label={a11y}>
        <View style={[styles.row, { marginStart: offset * STEP }]}>
          <Dot look={look} icon={ICONS[look]} glow={look === 'next'} theme={theme} />
          <View style={styles.texts}>
            <Text
              variant="label"
              weight="semibold"
              numberOfLines={2}
              style={look === 'locked' ? styles.off : styles.title}
            >
              {title}
            </Text>
            {meta ? (
              <Text variant="caption" numberOfLines={look === 'locked' ? 2 : 1} style={styles.meta}>
                {meta}
              </Text>
            ) : null}
            {hint ? (
              <Text variant="caption" weight="semibold" numberOfLines={2} style={{ color: textColors.warningInk }}>
                {hint}
              </Text>
            ) : null}
          </View>
          {cta ? (
            <View style={styles.cta}>
              <Text variant="caption" weight="semibold" style={styles.ctaText}>
                {cta}
              </Text>
            </View>
          ) : null}
        </View>
      </Tap>
    </View>
  );
}

/**
 * Colour and chevron follow different fields: locked picks the look, target decides on the
 * chevron. A certificate that is not locked but has no target is gold without a chevron. Dot gets
 * no theme here, so the trophy keeps its own colours in a themed course.
 */
export const CertNode = ({ vm: { title, meta, locked, target, a11y }, onOpen }: { vm: CertPoint; onOpen: Open }) => (
  <Tap target={target} onOpen={onOpen} label={a11y}>
    <View style={styles.row}>
      <Dot look={locked ? 'certLocked' : 'cert'} icon="trophy" />
      <View style={styles.texts}>
        <Text variant="label" weight="semibold" style={locked ? styles.off : styles.title}>
          {title}
        </Text>
        <Text variant="caption" style={styles.meta}>
          {meta}
        </Text>
      </View>
      {target ? <Chev /> : null}
    </View>
  </Tap>
);

const { textColors, surfaces, flat } = tokens;
const title = { fontSize: 14.5 } as const;
/**
 * In weak, the margin of -8 and the padding of 8 cancel out: the tint reaches 8 further on both
 * sides while the row stays in line with its neighbours. Change them together. The dot's radius of
 * 31 is half its width and is repeated in the GradientFill of Dot.
 */
const styles = StyleSheet.create({
  dot: { flexShrink: 0, width: 62, height: 62, borderRadius: 31, alignItems: 'center', justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingTop: 6, paddingBottom: 12, paddingHorizontal: 6 },
  texts: { flex: 1, gap: 2 },
  title: { ...title, color: textColors.primary },
  off: { ...title, color: textColors.tertiary },
  meta: { color: textColors.secondary },
  weak: { marginHorizontal: -8, paddingHorizontal: 8, borderRadius: 20, backgroundColor: surfaces.warningFill },
  cta: { paddingVertical: 8, paddingHorizontal: 14, borderRadius: 99, backgroundColor: flat.charcoal },
  ctaText: { fontSize: 13, color: textColors.onFill },
});
