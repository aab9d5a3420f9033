import type { Area } from '../area';
import { open } from '../http/route';
import { printPdf } from './printPdf';

/** Makes PDFs for the browser, which cannot; a phone does it by itself. */
export const printArea: Area = {
  name: 'print',
  routes: [
    open('POST', '/print', async ({ bytes }) => ({
      headers: { 'content-type': 'application/pdf' },
      body: await printPdf(bytes.toString()),
    })),
  ],
};
