/** A video off the page, with its first frame ready. Rejects for a file that this browser cannot play. */
export function openVideo(uri: string): Promise<HTMLVideoElement> {
  return new Promise((resolve, reject) => {
    const video = document.createElement('video');
    video.onloadeddata = () => resolve(video);
    video.onerror = () => reject(new Error('The video cannot be played'));
    Object.assign(video, { crossOrigin: 'anonymous', muted: true, preload: 'auto', src: uri });
  });
}
