import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { createVideoPlayer } from 'expo-video';

import { frameInTime } from './frameInTime';
import type { VideoFrame } from './port';

export const videoFrame: VideoFrame = async (uri, seconds, maxWidth) => {
  // native memory: the collector of scripts does not see how large these are
  const held: { release(): void }[] = [];
  const hold = <Native extends (typeof held)[number]>(native: Native): Native => {
    held.push(native);
    return native;
  };
  async function draw(): Promise<string | null> {
    const [frame] = await hold(createVideoPlayer(uri)).generateThumbnailsAsync(seconds, { maxWidth });
    if (!frame) return null;
    const image = hold(await hold(ImageManipulator.manipulate(hold(frame))).renderAsync());
    return (await image.saveAsync({ compress: 0.85, format: SaveFormat.JPEG })).uri;
  }
  try {
    return await frameInTime(draw());
  } finally {
    for (const native of held) native.release();
  }
};
