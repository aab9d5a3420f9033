import type { CaptureView } from './port';

/** Tests draw nothing: a black strip stands for the view. */
export const captureView: CaptureView = async (_view, width) => ({
  rgba: Uint8Array.from({ length: width * 8 * 4 }, (_, at) => (at % 4 === 3 ? 255 : 0)),
  width,
  height: 8,
});
