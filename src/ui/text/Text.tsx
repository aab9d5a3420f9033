import { useMemo, useState, useSyncExternalStore } from 'react';
import { Platform, StyleSheet, Text as NativeText, type TextProps, type TextStyle } from 'react-native';

import { isRtl } from '@/core/format/direction';
import { i18n } from '@/core/lang/i18n';

import { collectText, resolveTextStyle, withoutArabicTracking, type TextVariant, type TextWeight } from './fonts';

interface Props extends TextProps {
  variant?: TextVariant;
  weight?: TextWeight;
}

function onLanguage(changed: () => void): () => void {
  i18n.on('languageChanged', changed);
  return () => i18n.off('languageChanged', changed);
}
const language = () => i18n.language;

/** Every text of the app. It picks the face, size and line height that suit the script of what it draws. */
export function Text({ variant, weight, style, children, ...rest }: Props) {
  useSyncExternalStore(onLanguage, language, language);
  const rtl = isRtl();
  const text = collectText(children);
  const resolved = resolveTextStyle({ variant, weight, children: text });
  const { fontFamily, fontSize, lineHeight, letterSpacing } = resolved ?? {};
  const classAlign = CLASS_ALIGN.test(rest.className ?? '');

  const next = useMemo(() => {
    const chosen: TextStyle = { fontFamily, fontSize, lineHeight, letterSpacing };
    return aligned(withoutArabicTracking(merge(chosen, StyleSheet.flatten(style)), text), rtl, classAlign);
  }, [rtl, style, fontFamily, fontSize, lineHeight, letterSpacing, text, classAlign]);

  return (
    <NativeText {...rest} style={useSame(next)}>
      {children}
    </NativeText>
  );
}

/** A style would win over a class, so the default alignment stays away when a class aligns. */
const CLASS_ALIGN = /(^|[\s:])text-(left|right|center|justify|start|end)(?=\s|$)/;

function merge(chosen: TextStyle, own: TextStyle | undefined): TextStyle {
  const known = Object.entries(chosen).filter(([, value]) => value !== undefined);
  return { ...Object.fromEntries(known), ...own };
}

function aligned(style: TextStyle, rtl: boolean, classAlign: boolean): TextStyle {
  const full: TextStyle = rtl
    ? { writingDirection: 'rtl', ...(classAlign ? undefined : { textAlign: 'left' }), ...style }
    : style;
  return Platform.OS === 'web' ? mirrored(full) : full;
}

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
