import { View } from 'react-native';
import { parse, SvgAst, type JsxAST } from 'react-native-svg';

import { hidden } from '@/ui/theme/hidden';

import type { IconName } from './glyphs';

/** A whole SVG document around one line drawing on the grid of 24 by 24. */
function glyphXml(glyph: string, color: string, strokeWidth = 1.8): string {
  const open = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="none" stroke="${color}"`;
  const line = `stroke-width="${strokeWidth}" stroke-linecap="round" stroke-linejoin="round"`;
  return `${open} ${line}>${glyph}</svg>`;
}

const drawings = new Map<string, JsxAST | null>();

/** Reading the markup takes twice as long as drawing it, and a list shows the same few icons on every row. */
function drawingOf(glyph: string, color: string, strokeWidth?: number): JsxAST | null {
  const xml = glyphXml(glyph, color, strokeWidth);
  const known = drawings.get(xml);
  if (known !== undefined) return known;
  const drawing = parse(xml);
  drawings.set(xml, drawing);
  return drawing;
}

export interface GlyphProps {
  /** The drawing itself. Without one the box keeps its place and stays empty. */
  glyph: string | undefined;
  size?: number;
  color: string;
  strokeWidth?: number;
}

export type IconProps = Omit<GlyphProps, 'glyph'> & { name: IconName };

/** What every icon set draws with. Decoration only: the meaning is in the label or the text beside it. */
export function Glyph({ glyph = '', size = 20, color, strokeWidth }: GlyphProps) {
  const square = { width: size, height: size };
  return (
    <View {...hidden()} style={square}>
      <SvgAst ast={drawingOf(glyph, color, strokeWidth)} override={square} />
    </View>
  );
}
