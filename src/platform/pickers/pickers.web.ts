import { openVideo } from '../web/openVideo';
import { keepPicked } from './keepPicked';
import type { ChosenFile, Limits, Pickers } from './port';

/** What a phone's picker tells of a picture or a video. Nothing, when this browser cannot read it. */
async function measure(file: File, uri: string): Promise<Partial<ChosenFile>> {
  if (file.type.startsWith('image/')) {
    const picture = await createImageBitmap(file);
    const { width, height } = picture;
    picture.close();
    return { width, height };
  }
  if (!file.type.startsWith('video/')) return {};
  const { videoWidth: width, videoHeight: height, duration } = await openVideo(uri);
  return { width, height, durationMs: Number.isFinite(duration) ? Math.round(duration * 1000) : null };
}

async function keep(file: File, maxBytes: number): Promise<ChosenFile> {
  const facts = { mime: file.type || null, size: file.size, name: file.name };
  // files lie in memory here, so one that will be refused is not read
  if (file.size > maxBytes) return { ...facts, uri: '' };
  const uri = keepPicked(new Uint8Array(await file.arrayBuffer()), /\w+$/.exec(file.name)?.[0] ?? 'bin');
  return { ...facts, uri, ...(await measure(file, uri).catch(() => ({}))) };
}

/** The browser's own window for files. It opens only soon after a click. */
async function ask(accept: string, { limit = 1, maxBytes = Infinity }: Limits = {}, camera = false) {
  const capture = camera ? { capture: 'environment' } : {};
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple: limit > 1 }, capture);
  await new Promise<void>((done) => {
    input.onchange = input.oncancel = () => done();
    input.click();
  });
  return Promise.all([...(input.files ?? [])].slice(0, limit).map((file) => keep(file, maxBytes)));
}

/** Nobody can crop here: what is too wide is cut where it is drawn. */
export const pickers: Pickers = {
  allowCamera: async () => true,
  allowLibrary: async () => true,
  takePhoto: () => ask('image/*', {}, true),
  choosePhotos: ({ limit }) => ask('image/*', { limit }),
  recordVideo: () => ask('video/*', {}, true),
  chooseVideo: () => ask('video/*'),
  chooseMedia: ({ kinds, ...limits }) => ask(kinds.map((kind) => `${kind}/*`).join(), limits),
  hasDocuments: () => true,
  chooseDocuments: (mimes, limits) => ask(mimes.join(), limits),
};
