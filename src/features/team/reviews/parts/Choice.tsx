import { StyleSheet } from 'react-native';

import { Chip, type ChipSkin } from '@/ui/form/Chip';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  a11y?: string;
  selected: boolean;
  /** It takes an equal share of its row. */
  grow?: boolean;
  onPress: () => void;
}

export const Choice = ({ label, a11y = label, grow = true, ...press }: Props) => (
  <Chip
    {...press}
    label={label}
    accessibilityLabel={a11y}
    skin={SKIN}
    dim={0.75}
    hitSlop={0}
    style={grow ? styles.share : styles.own}
  />
);

const { brand, surfaces, line, textColors } = tokens;
const box = { minHeight: 48, borderRadius: 14, borderWidth: 1 } as const;
const SKIN: ChipSkin = {
  rest: {
    box: { ...box, borderColor: line.hair2, backgroundColor: surfaces.sunken },
    text: { color: textColors.primary },
    weight: 'semibold',
  },
  chosen: {
    box: { ...box, borderColor: brand.trust, backgroundColor: brand.trust },
    text: { color: textColors.onFill },
    weight: 'semibold',
  },
};
const styles = StyleSheet.create({ share: { flex: 1 }, own: { paddingHorizontal: 14 } });
