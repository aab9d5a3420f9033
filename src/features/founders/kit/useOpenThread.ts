import { useRouter } from 'expo-router';

import { foundersAskPath } from '../links';

/** Opens a conversation from any page, above the assistant's first one: without that below it, its tab would never show it. */
export function useOpenThread(): (...to: Parameters<typeof foundersAskPath>) => void {
  const router = useRouter();
  return (...to) => router.push(foundersAskPath(...to), { withAnchor: true });
}
