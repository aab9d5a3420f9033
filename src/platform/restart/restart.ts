import { reloadAppAsync } from 'expo';

/** Starts the app's script runtime again. Answers whether the restart was begun. */
export async function restartRuntime(reason: string): Promise<boolean> {
  await reloadAppAsync(reason);
  return true;
}
