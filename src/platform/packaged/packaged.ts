import { IBMPlexSansArabic_400Regular } from '@expo-google-fonts/ibm-plex-sans-arabic/400Regular';
import { IBMPlexSansArabic_700Bold } from '@expo-google-fonts/ibm-plex-sans-arabic/700Bold';
import { Inter_400Regular } from '@expo-google-fonts/inter/400Regular';
import { Inter_700Bold } from '@expo-google-fonts/inter/700Bold';
import { Asset } from 'expo-asset';

import type { Packaged, PackagedFile } from './port';
import { readBase64, readText } from './readAsset';

const ASSETS: Readonly<Record<PackagedFile, number | string>> = {
  'arabic-regular.ttf': IBMPlexSansArabic_400Regular,
  'arabic-bold.ttf': IBMPlexSansArabic_700Bold,
  'latin-regular.ttf': Inter_400Regular,
  'latin-bold.ttf': Inter_700Bold,
  // not imported: to everybody but the bundler these are modules
  'pdf-renderer': require('pdfjs-dist/legacy/build/pdf.min.mjs') as number,
  'pdf-worker': require('pdfjs-dist/legacy/build/pdf.worker.min.mjs') as number,
};

async function addressOf(file: PackagedFile): Promise<string> {
  const { localUri, uri } = await Asset.fromModule(ASSETS[file]).downloadAsync();
  return localUri ?? uri;
}

export const packaged: Packaged = {
  text: async (file) => readText(await addressOf(file)),
  base64: async (file) => readBase64(await addressOf(file)),
};
