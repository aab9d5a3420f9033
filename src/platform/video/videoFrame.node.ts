import type { VideoFrame } from './port';

/** Tests: a host that decodes no video. */
export const videoFrame: VideoFrame = async () => null;
