import { files } from '../files/files';
import type { Printer } from './port';
import { withPage } from './withPage';

const SERVER = process.env.EXPO_PUBLIC_APP_API_URL ?? 'http://127.0.0.1:4110';

/** A frame that runs no scripts, for as long as the dialog is open. */
function frameWith(html: string): HTMLIFrameElement {
  const frame = document.createElement('iframe');
  frame.setAttribute('sandbox', 'allow-same-origin allow-modals');
  frame.style.display = 'none';
  frame.srcdoc = html;
  return frame;
}

/** Pages cannot make PDFs, so the stand-in server prints for them. */
export const printer: Printer = {
  async toPdf(html, page) {
    const answer = await fetch(`${SERVER}/print`, { method: 'POST', body: withPage(html, page) });
    if (!answer.ok) throw new Error(`Not printed: ${answer.status}`);
    const path = `cache/Print/${crypto.randomUUID()}.pdf` as const;
    files.write(path, new Uint8Array(await answer.arrayBuffer()));
    return files.uri(path);
  },
  async openDialog(html, page) {
    const frame = frameWith(withPage(html, page));
    const loaded = new Promise((resolve) => frame.addEventListener('load', resolve, { once: true }));
    document.body.append(frame);
    await loaded;
    frame.contentWindow?.print();
    frame.remove();
  },
};
