/*
 * Draws brands and people as letters on a coloured shape. BrandMark and Avatar choose the letters
 * and the colour, and Mark works out the measures.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { PoBrand } from '../data/fields';
import { brandKey } from '../model/brand';
import { avatarLetters } from '../model/names';
import { colorOf } from './look';

interface Props {
  text: string;
  fill: string | undefined;
  ink?: string;
  size: number;
  round?: boolean;
  /** The letters' height as a share of the size. */
  scale?: number;
}

/** A letter or a sign on a coloured shape. It only repeats what stands beside it. */
export function Mark({ text, fill, ink = tokens.textColors.onFill, size, round = false, scale = 0.4 }: Props) {
  // At size 30 the corner radius is 10, or 15 and so a circle when round; a scale of 0.4 gives
  // letters of 12 with a line height of 17.
  const shape = { width: size, height: size, borderRadius: size / (round ? 2 : 3), backgroundColor: fill };
  const fontSize = Math.round(size * scale);
  return (
    <View {...hidden()} style={[styles.mark, shape]}>
      <Text fixed weight="heavy" style={{ color: ink, fontSize, lineHeight: Math.round(fontSize * 1.4) }}>
        {text}
      </Text>
    </View>
  );
}

const { brand, surfaces, status } = tokens;
// the darker amber: white letters cannot be read on the brand's own
const AMBER = tokens.tone.amber.fg;
const BRAND_COLORS = new Map<string, string>([
  ['CARD', brand.trust],
  ['GAST', AMBER],
  ['DERM', brand.stoneDeep],
]);
/**
 * Length and order matter: colorOf picks by a remainder of the length, so an added or moved entry
 * recolours existing marks.
 */
const OTHER_BRANDS = [brand.trust, AMBER, brand.stoneDeep, surfaces.success, surfaces.redDeep];
const PEOPLE = [brand.trust, AMBER, brand.stoneDeep, status.success.ink, '#7B5BA8'];

export function BrandMark({ of, size = 30 }: { of: PoBrand; size?: number }) {
  // A listed code matches in upper or lower case; other brands get a colour worked out from their
  // key.
  const fill = BRAND_COLORS.get(of.brand_code?.toUpperCase() ?? '') ?? colorOf(brandKey(of), OTHER_BRANDS);
  // An empty code falls through to the name and then to '?', so there is a first element to take.
  // Array.from splits by code point, which keeps a surrogate pair whole.
  return <Mark text={Array.from(of.brand_code || of.brand_name || '?')[0]!.toUpperCase()} fill={fill} size={size} />;
}

export const Avatar = ({ name, size = 26 }: { name: string; size?: number }) => (
  <Mark round text={avatarLetters(name)} fill={colorOf(name, PEOPLE)} size={size} />
);

const styles = StyleSheet.create({ mark: { alignItems: 'center', justifyContent: 'center' } });
