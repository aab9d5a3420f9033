// the files of single weights: a package's index brings in every weight that it has
import { IBMPlexSansArabic_400Regular } from '@expo-google-fonts/ibm-plex-sans-arabic/400Regular';
import { IBMPlexSansArabic_500Medium } from '@expo-google-fonts/ibm-plex-sans-arabic/500Medium';
import { IBMPlexSansArabic_600SemiBold } from '@expo-google-fonts/ibm-plex-sans-arabic/600SemiBold';
import { IBMPlexSansArabic_700Bold } from '@expo-google-fonts/ibm-plex-sans-arabic/700Bold';
import { Inter_400Regular } from '@expo-google-fonts/inter/400Regular';
import { Inter_500Medium } from '@expo-google-fonts/inter/500Medium';
import { Inter_600SemiBold } from '@expo-google-fonts/inter/600SemiBold';
import { Inter_700Bold } from '@expo-google-fonts/inter/700Bold';
import { Manrope_600SemiBold } from '@expo-google-fonts/manrope/600SemiBold';
import { Manrope_700Bold } from '@expo-google-fonts/manrope/700Bold';
import { Manrope_800ExtraBold } from '@expo-google-fonts/manrope/800ExtraBold';
import { I18nManager } from 'react-native';

/** Under the names that the design tokens use. */
const FACES = {
  IBMPlexSansArabic_400Regular,
  IBMPlexSansArabic_500Medium,
  IBMPlexSansArabic_600SemiBold,
  IBMPlexSansArabic_700Bold,
  Manrope_600SemiBold,
  Manrope_700Bold,
  Manrope_800ExtraBold,
  Inter_400Regular,
  Inter_500Medium,
  Inter_600SemiBold,
  Inter_700Bold,
};

/** The other language's letters. The browser takes some milliseconds for each face, and the first screen would wait. */
const LATER = I18nManager.isRTL ? 'Inter' : 'IBMPlex';

let faces: readonly FontFace[] | undefined;

/** A text that needs a face before it is loaded makes the browser load it. */
function declare([name, address]: [string, unknown]): FontFace {
  const face = new FontFace(name, `url("${String(address)}")`);
  document.fonts.add(face);
  return face;
}

async function load(isLater: boolean): Promise<void> {
  faces ??= Object.entries(FACES).map(declare);
  await Promise.all(faces.filter(({ family }) => family.startsWith(LATER) === isLater).map((face) => face.load()));
}

/** What the first screen is written in. */
export const loadFonts = (): Promise<void> => load(false);
export const loadOtherFonts = (): Promise<void> => load(true);
