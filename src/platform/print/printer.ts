import { printAsync, printToFileAsync } from 'expo-print';

import type { PaperPage, Printer } from './port';
import { withPage } from './withPage';

const paper = (html: string, page: PaperPage) => ({
  html: withPage(html, page),
  width: page.width,
  height: page.height,
  textZoom: 100, // else the letters on paper grow with those of the phone's settings
});

export const printer: Printer = {
  toPdf: async (html, page) => (await printToFileAsync(paper(html, page))).uri,
  openDialog: (html, page) => printAsync(paper(html, page)),
};
