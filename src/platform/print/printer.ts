import { printAsync, printToFileAsync } from 'expo-print';

import type { Printer } from './port';
import { withPage } from './withPage';

export const printer: Printer = {
  async toPdf(html, page) {
    const { width, height } = page;
    return (await printToFileAsync({ html: withPage(html, page), width, height })).uri;
  },
  async openDialog(html, page) {
    const { width, height } = page;
    await printAsync({ html: withPage(html, page), width, height });
  },
};
