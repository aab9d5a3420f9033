import { Children, type ReactNode, useMemo, useState, useSyncExternalStore } from 'react';
import { Dimensions, Platform, StyleSheet, Text as NativeText, type TextProps, type TextStyle } from 'react-native';

import { baseDirection, withoutOverrides } from '@/core/format/bidi';
import { isRtl } from '@/core/format/direction';
import { i18n } from '@/core/lang/i18n';

import { collectText, resolveTextStyle, withoutArabicTracking, type TextVariant, type TextWeight } from './fonts';
import { linesAt, scaleCap } from './textScale';

interface Props extends TextProps {
  variant?: TextVariant;
  weight?: TextWeight;
  /** It stands in a shape that cannot grow, such as a ring or a badge: the phone's text size leaves it alone. */
  fixed?: boolean;
  /** It has little room, such as a tile among three or four: it grows only so far that a word keeps to one line. */
  narrow?: boolean;
}

function onLanguage(changed: () => void): () => void {
  i18n.on('languageChanged', changed);
  return () => i18n.off('languageChanged', changed);
}
const language = () => i18n.language;

/** Every text of the app. It picks the face, size and line height that suit the script of what it draws. */
export function Text({ variant, weight, fixed, narrow, style, children, ...rest }: Props) {
  useSyncExternalStore(onLanguage, language, language);
  const rtl = isRtl();
  const text = collectText(children);
  const resolved = resolveTextStyle({ variant, weight, children: text });
  const { fontFamily, fontSize, lineHeight, letterSpacing } = resolved ?? {};
  const classAlign = CLASS_ALIGN.test(rest.className ?? '');

  const next = useMemo(() => {
    const chosen: TextStyle = { fontFamily, fontSize, lineHeight, letterSpacing };
    const own = withoutArabicTracking(merge(chosen, StyleSheet.flatten(style)), text);
    const full = rtl ? started(own, 'rtl', classAlign) : own;
    return Platform.OS === 'web' ? inBrowser(full, text, rtl, classAlign) : full;
  }, [rtl, style, fontFamily, fontSize, lineHeight, letterSpacing, text, classAlign]);

  const cap = fixed ? 1 : (rest.maxFontSizeMultiplier ?? scaleCap(next.fontSize, narrow));
  // who caps or shrinks a text has counted on its lines
  const keepsLines = rest.adjustsFontSizeToFit || rest.maxFontSizeMultiplier || !rest.numberOfLines;
  const lines = keepsLines
    ? rest.numberOfLines
    : linesAt(rest.numberOfLines, Math.min(cap, Dimensions.get('window').fontScale));

  return (
    <NativeText {...rest} maxFontSizeMultiplier={cap} numberOfLines={lines} style={useSame(next)}>
      {text === withoutOverrides(text) ? children : Children.map(children, harmless)}
    </NativeText>
  );
}

const harmless = (child: ReactNode): ReactNode => (typeof child === 'string' ? withoutOverrides(child) : child);

/** A style would win over a class, so the default alignment stays away when a class aligns. */
const CLASS_ALIGN = /(^|[\s:])text-(left|right|center|justify|start|end)(?=\s|$)/;

function merge(chosen: TextStyle, own: TextStyle | undefined): TextStyle {
  const known = Object.entries(chosen).filter(([, value]) => value !== undefined);
  return { ...Object.fromEntries(known), ...own };
}

const started = (style: TextStyle, writingDirection: 'rtl' | 'ltr', classAlign: boolean): TextStyle => ({
  writingDirection,
  ...(classAlign ? undefined : { textAlign: 'left' }),
  ...style,
});

/** A phone starts every text at the layout's side; a browser would put an Arabic name at the far end of an English page. */
const inBrowser = (style: TextStyle, text: string, rtl: boolean, classAlign: boolean): TextStyle =>
  shrinking(rtl ? mirrored(style) : started(style, baseDirection(text) ?? 'ltr', classAlign));

/** A browser keeps a text as wide as its longest word; the phone breaks the word, and it stays in its card. */
const shrinking = (style: TextStyle): TextStyle => (style.flex || style.flexShrink ? { minWidth: 0, ...style } : style);

/** The phone swaps "left" and "right" in a right-to-left layout, the browser takes them as they are. */
function mirrored(style: TextStyle): TextStyle {
  const side = { left: 'start', right: 'end' }[style.textAlign as string];
  return side ? { ...style, textAlign: side as TextStyle['textAlign'] } : style;
}

/** The earlier object while the new one says the same: native text views are then not styled again. */
function useSame(next: TextStyle): TextStyle {
  const [kept, keep] = useState(next);
  if (sameStyle(kept, next)) return kept;
  keep(next);
  return next;
}

function sameStyle(a: object, b: object): boolean {
  if (a === b) return true;
  const left = Object.entries(a);
  const right = new Map(Object.entries(b));
  return left.length === right.size && left.every(([key, value]) => right.has(key) && sameValue(value, right.get(key)));
}

const sameValue = (a: unknown, b: unknown): boolean =>
  Object.is(a, b) ||
  (Array.isArray(a) && Array.isArray(b) && a.length === b.length && a.every((item, at) => Object.is(item, b[at])));
