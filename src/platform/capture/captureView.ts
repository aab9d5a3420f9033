import type * as ViewShot from 'react-native-view-shot';

import { files } from '../files/files';
import type { CaptureView } from './port';
import { scalePixels } from './scalePixels';

const BAR = '|'.charCodeAt(0);

export const captureView: CaptureView = async (view, width) => {
  const { captureRef } = require('react-native-view-shot') as typeof ViewShot;
  // a file, since turning the letters of a text into bytes holds up a cheap phone for seconds
  const uri = await captureRef({ current: view }, { format: 'raw', result: 'tmpfile' });
  const bytes = await files.readUri(uri).finally(() => files.removeUri(uri));
  // "<width>:<height>|" and the pixels
  const end = bytes.subarray(0, 16).indexOf(BAR);
  const head = /^(\d+):(\d+)$/.exec(String.fromCharCode(...bytes.subarray(0, Math.max(0, end))));
  if (!head) throw new Error('decode');
  const size = { width: Number(head[1]), height: Number(head[2]) };
  const rgba = bytes.subarray(end + 1);
  if (rgba.length === 0 || rgba.length !== size.width * size.height * 4) throw new Error('pixels');
  return scalePixels({ rgba, ...size }, width);
};
