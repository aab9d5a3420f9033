import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

/** Nobody touches the phone meanwhile, and its screen would go dark. `what` names the work that needs it lit. */
export const keepLit = (what: string, isLit: boolean): void =>
  void (isLit ? activateKeepAwakeAsync : deactivateKeepAwake)(what).catch(() => undefined);
