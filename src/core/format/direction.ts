import { useSyncExternalStore } from 'react';
import type { TextStyle } from 'react-native';

import { i18n } from '@/core/lang/i18n';
import { direction } from '@/platform/direction/direction';

type Align = 'left' | 'right';

/** Whether the running layout is right to left. It changes only when the app restarts. */
export const isRtl = (): boolean => direction.isRTL();

export const useDir = (): 'rtl' | 'ltr' => (isRtl() ? 'rtl' : 'ltr');

/** The name of a direction icon, such as a chevron, so that "next" points the way one reads. */
export const mirrorChevron = <Icon>(ltrValue: Icon, rtlValue: Icon): Icon => (isRtl() ? rtlValue : ltrValue);

interface LayoutStyles {
  /** What puts a text at the visual right. */
  textAlignVisualRight: Align;
  rtlText: Pick<TextStyle, 'textAlign' | 'writingDirection'>;
  /** Inputs take the sides as they are. */
  rtlInputAlign: Align;
}

export const layoutStyles = (rtl: boolean): LayoutStyles => ({
  textAlignVisualRight: rtl ? 'left' : 'right',
  rtlText: { textAlign: 'left', writingDirection: rtl ? 'rtl' : 'ltr' },
  rtlInputAlign: rtl ? 'right' : 'left',
});

// once for the whole run: the start-up settles the direction before any screen's module loads
export const { textAlignVisualRight, rtlText, rtlInputAlign } = layoutStyles(isRtl());

function onLanguage(changed: () => void): () => void {
  i18n.on('languageChanged', changed);
  return () => i18n.off('languageChanged', changed);
}
const isArabic = (): boolean => i18n.language?.startsWith('ar') ?? false;

export const useArabicFont = (): boolean => useSyncExternalStore(onLanguage, isArabic, isArabic);
