import { reloadAppAsync } from 'expo';
import { isEnabled, reloadAsync } from 'expo-updates';

/**
 * Starts the app's script runtime again, with the newest bundle that the phone has. Answers whether the restart was
 * begun.
 */
export async function restartRuntime(reason: string): Promise<boolean> {
  const again = () => reloadAppAsync(reason); // always takes the bundle that runs now
  await (isEnabled ? reloadAsync().catch(again) : again());
  return true;
}
