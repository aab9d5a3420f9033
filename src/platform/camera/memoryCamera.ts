import type { Camera } from './port';

export interface CameraUser {
  /** `ask`: not asked yet, and the user will allow it. `denied`: refuses each time. `blocked`: is not asked again. */
  decision: 'granted' | 'ask' | 'denied' | 'blocked';
}

export function createCamera(user: () => CameraUser): Camera {
  const permission = async () => ({
    granted: user().decision === 'granted',
    canAskAgain: user().decision !== 'blocked',
  });
  return {
    permission,
    requestPermission() {
      if (user().decision === 'ask') user().decision = 'granted';
      return permission();
    },
  };
}
