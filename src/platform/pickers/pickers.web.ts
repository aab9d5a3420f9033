import { keepPicked } from './keepPicked';
import type { ChosenFile, Pickers } from './port';

/** The browser's own window for files. It opens only soon after a click. */
async function ask(accept: string, attributes: { capture?: string; multiple?: boolean } = {}): Promise<ChosenFile[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, ...attributes });
  await new Promise<void>((done) => {
    input.onchange = input.oncancel = () => done();
    input.click();
  });
  return Promise.all(
    [...(input.files ?? [])].map(async (file) => ({
      uri: keepPicked(new Uint8Array(await file.arrayBuffer()), /\w+$/.exec(file.name)?.[0] ?? 'bin'),
      mime: file.type || null,
      size: file.size,
      name: file.name,
    })),
  );
}

/** Nobody can cut a square here: what is too wide is cropped where it is drawn. */
export const pickers: Pickers = {
  allowCamera: async () => true,
  allowLibrary: async () => true,
  takePhoto: () => ask('image/*', { capture: 'environment' }),
  choosePhotos: async ({ limit }) => (await ask('image/*', { multiple: limit > 1 })).slice(0, limit),
  recordVideo: () => ask('video/*', { capture: 'environment' }),
  chooseVideo: () => ask('video/*'),
  hasDocuments: () => true,
  chooseDocuments: (mimes) => ask(mimes.join()),
};
