import { StyleSheet, View } from 'react-native';

import { PulseCta } from '@/ui/button/PulseCta';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  busy?: boolean;
  note?: string | null;
  /** The safe-area inset below, or 0 inside a frame that already keeps clear of it. */
  bottom: number;
}

const { surfaceFlat } = tokens.flat;
const FADE = [
  { offset: 0, color: surfaceFlat, opacity: 0 },
  { offset: 0.26, color: surfaceFlat },
  { offset: 1, color: surfaceFlat },
];

/** The one action of a form, at the foot of the screen. */
export function StickyBar({ note, bottom, ...action }: Props) {
  const { flat } = useFinish();
  return (
    <View style={[flat ? styles.bar : styles.raised, { paddingBottom: bottom + 12 }]}>
      {flat && <GradientFill stops={FADE} angle={180} />}
      <PulseCta {...action} />
      {note ? (
        <Text narrow variant="caption" style={styles.note}>
          {note}
        </Text>
      ) : null}
    </View>
  );
}

const bar = { paddingHorizontal: 16, paddingTop: 12 } as const;
const styles = StyleSheet.create({
  bar,
  raised: {
    ...bar,
    paddingTop: 11,
    borderTopWidth: 1,
    borderTopColor: tokens.line.hair,
    backgroundColor: tokens.surfaces.canvas,
  },
  note: { marginTop: 10, textAlign: 'center', color: tokens.textColors.secondary },
});
