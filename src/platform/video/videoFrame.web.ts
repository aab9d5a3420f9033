import { keepJpeg } from '../web/keepJpeg';
import { openVideo } from '../web/openVideo';
import { frameInTime } from './frameInTime';
import type { VideoFrame } from './port';

const draw: VideoFrame = async (uri, seconds, maxWidth) => {
  const video = await openVideo(uri);
  await new Promise((arrived) => {
    video.onseeked = arrived;
    video.currentTime = seconds;
  });
  const width = Math.min(maxWidth, video.videoWidth);
  return keepJpeg(video, width, Math.round((width * video.videoHeight) / video.videoWidth), 0.85);
};

export const videoFrame: VideoFrame = (...frame) => frameInTime(draw(...frame));
