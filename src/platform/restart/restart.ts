import { reloadAppAsync } from 'expo';
import { latestContext, reloadAsync } from 'expo-updates';

/**
 * Starts the app's script runtime again, with the newest bundle that the phone has. Answers whether the restart was
 * begun.
 */
export async function restartRuntime(reason: string): Promise<boolean> {
  const again = () => reloadAppAsync(reason); // always takes the bundle that runs now
  const { isUpdatePending, isChecking, isDownloading } = latestContext;
  // it would wait for a check or a download, and restart in the middle of something else
  await (isUpdatePending && !isChecking && !isDownloading ? reloadAsync().catch(again) : again());
  return true;
}
