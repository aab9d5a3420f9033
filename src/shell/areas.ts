import * as formatAr from '@/core/format/texts.ar';
import * as formatEn from '@/core/format/texts.en';
import { addTexts, type Language, type Texts } from '@/core/lang/i18n';
import * as uiAr from '@/ui/texts.ar';
import * as uiEn from '@/ui/texts.en';

interface Area {
  texts: Record<Language, Texts>;
}

/** Every area of the app, one line each. */
export const AREAS: readonly Area[] = [{ texts: { ...formatAr, ...formatEn } }, { texts: { ...uiAr, ...uiEn } }];

export function installAreas(): void {
  for (const { texts } of AREAS) addTexts(texts);
}
