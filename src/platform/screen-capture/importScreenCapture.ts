import type { ScreenCapture } from './port';

/** Null where there is nothing of the kind. */
export async function importScreenCapture(): Promise<ScreenCapture | null> {
  const native = await import('expo-screen-capture');
  return {
    prevent: native.preventScreenCaptureAsync,
    allow: native.allowScreenCaptureAsync,
    blurInSwitcher: native.enableAppSwitcherProtectionAsync,
    showInSwitcher: native.disableAppSwitcherProtectionAsync,
  };
}
