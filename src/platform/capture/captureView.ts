import type * as ViewShot from 'react-native-view-shot';

import type { CaptureView } from './port';
import { scalePixels } from './scalePixels';

export const captureView: CaptureView = async (view, width) => {
  const { captureRef } = require('react-native-view-shot') as typeof ViewShot;
  // "<width>:<height>|" and the pixels; when given a size, the package scales them but keeps the old length
  const answer = await captureRef({ current: view }, { format: 'raw', result: 'base64' });
  const head = /^(\d+):(\d+)\|/.exec(answer);
  if (!head) throw new Error('decode');
  const size = { width: Number(head[1]), height: Number(head[2]) };
  const text = atob(answer.slice(head[0].length));
  const rgba = new Uint8Array(size.width * size.height * 4);
  if (rgba.length === 0 || text.length < rgba.length) throw new Error('pixels');
  for (let at = 0; at < rgba.length; at++) rgba[at] = text.charCodeAt(at);
  return scalePixels({ rgba, ...size }, width);
};
