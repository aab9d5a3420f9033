import { CameraView } from 'expo-camera';
import { useImperativeHandle, useRef } from 'react';

import type { CameraPreviewProps } from './port';

/** The back camera inside the app, so that no picture can come from the gallery. */
export function CameraPreview({ ref, style, onReady, onError }: CameraPreviewProps) {
  const view = useRef<CameraView>(null);
  useImperativeHandle(ref, () => ({
    async shoot(quality) {
      const picture = await view.current?.takePictureAsync({ quality });
      if (!picture) throw new Error('camera_not_ready');
      return picture.uri;
    },
  }));
  return <CameraView ref={view} style={style} facing="back" onCameraReady={onReady} onMountError={onError} />;
}
