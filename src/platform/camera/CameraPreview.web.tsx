import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';

import { keepJpeg } from '../web/keepJpeg';
import type { CameraPreviewProps } from './port';

const FILL = { width: '100%', height: '100%', objectFit: 'cover' } as const;

/** A shop's front, so that the app can be tried on a computer without a camera. */
function drawSign(pen: CanvasRenderingContext2D): void {
  const box = (color: string, x: number, y: number, width: number, height: number) => {
    pen.fillStyle = color;
    pen.fillRect(x, y, width, height);
  };
  box('#D9CFC0', 0, 0, 1200, 1200);
  box('#1E7A4F', 150, 300, 900, 260);
  box('#B8D8E6', 210, 620, 480, 400);
  box('#5B4636', 760, 620, 230, 580);
  box('#FFFFFF', 570, 340, 60, 180);
  box('#FFFFFF', 510, 400, 180, 60);
}

export function CameraPreview({ ref, style, onReady }: CameraPreviewProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const tellReady = useEffectEvent(onReady);

  useEffect(() => {
    const pen = canvas.current?.getContext('2d');
    if (!pen) return undefined;
    const video = Object.assign(document.createElement('video'), { muted: true, playsInline: true });
    let stream: MediaStream | undefined;
    let isOver = false;
    const stop = () => stream?.getTracks().forEach((track) => track.stop());
    const copyFrame = () => {
      pen.drawImage(video, 0, 0);
      if (!isOver) requestAnimationFrame(copyFrame);
    };
    const start = async () => {
      try {
        stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
        video.srcObject = stream;
        await video.play();
        Object.assign(pen.canvas, { width: video.videoWidth, height: video.videoHeight });
        copyFrame();
      } catch {
        drawSign(pen);
      }
      if (isOver) stop();
      else tellReady();
    };
    void start();
    return () => {
      isOver = true;
      stop();
    };
  }, []);

  useImperativeHandle(ref, () => ({
    async shoot(quality) {
      if (!canvas.current) throw new Error('camera_not_ready');
      return keepJpeg(canvas.current, canvas.current.width, canvas.current.height, quality);
    },
  }));

  return (
    <View style={style}>
      <canvas ref={canvas} width={1200} height={1200} style={FILL} />
    </View>
  );
}
