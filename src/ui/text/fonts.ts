import type { ReactNode } from 'react';
import type { TextStyle } from 'react-native';

import { tokens } from '@/ui/theme/tokens';

export type TextVariant = keyof typeof tokens.typeScale;
export type TextWeight = 'regular' | 'medium' | 'semibold' | 'bold' | 'heavy';
type Script = 'arabic' | 'latin' | 'neutral';
type TextRole = 'body' | 'display';

interface TextChoice {
  variant?: TextVariant;
  weight?: TextWeight;
  children?: ReactNode;
}
type ResolvedText = Pick<TextStyle, 'fontSize' | 'lineHeight' | 'letterSpacing'> & { fontFamily: string };

const ARABIC = /[\u0600-\u06FF\u0750-\u077F\u08A0-\u08FF\uFB50-\uFDFF\uFE70-\uFEFF]/;
const LATIN = /[A-Za-z\u00C0-\u024F]/;

/** One Arabic letter is enough: the Arabic family also holds Latin letters, the Latin ones hold no Arabic. */
export function detectScript(text: string): Script {
  if (ARABIC.test(text)) return 'arabic';
  return LATIN.test(text) ? 'latin' : 'neutral';
}

export function collectText(children: ReactNode): string {
  if (typeof children === 'string') return children;
  if (typeof children === 'number') return String(children);
  return Array.isArray(children) ? children.map(collectText).join('') : '';
}

export function resolveFontFamily(script: Script, weight?: TextWeight, role: TextRole = 'body'): string {
  const { arabic, display, body } = tokens.fonts;
  if (script !== 'arabic' && role === 'display') {
    return weight === 'heavy' || weight === 'bold' ? display[weight] : display.semibold;
  }
  const family = script === 'arabic' ? arabic : body;
  return weight === undefined || weight === 'heavy' ? family.bold : family[weight];
}

export function resolveTextStyle({ variant, weight, children }: TextChoice): ResolvedText | null {
  if (!variant && !weight) return null;
  const script = detectScript(collectText(children));
  if (!variant) return { fontFamily: resolveFontFamily(script, weight, 'body') };
  const entry = tokens.typeScale[variant];
  const arabic = script === 'arabic';
  return {
    fontFamily: resolveFontFamily(script, weight ?? entry.weight, entry.role),
    fontSize: entry.size,
    lineHeight: arabic ? entry.arLineHeight : entry.lineHeight,
    letterSpacing: arabic ? 0 : entry.letterSpacing,
  };
}

/** Arabic letters are joined: spacing them apart breaks the word. */
export function withoutArabicTracking<S extends TextStyle>(style: S, children: ReactNode): S {
  if (!style.letterSpacing || detectScript(collectText(children)) !== 'arabic') return style;
  return { ...style, letterSpacing: 0 };
}
