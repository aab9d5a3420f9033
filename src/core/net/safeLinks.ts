import { servers } from './servers';

// by pattern: the phone's `URL` takes nearly any text. A host has no "@", behind which the real one could hide
const WEB = /^(https?):\/\/([^\s/\\?#@]+)(?:[/?#]\S*)?$/i;
const LOOPBACK = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/i;

/** Before an address that somebody typed is opened: http or https, and no other app's scheme. */
export const isWebLink = (url: unknown): url is string => typeof url === 'string' && WEB.test(url);

/** Before a download: https, or this very machine while the app API is a stand-in without https. */
export function isSafeLink(url: unknown, appApi: string = servers.appApi): url is string {
  const [, scheme, host = ''] = (typeof url === 'string' && WEB.exec(url)) || [];
  return scheme?.toLowerCase() === 'https' || (LOOPBACK.test(host) && !/^https:/i.test(appApi));
}
