/*
 * Removes the answers that the HTTP client has cached. clearUrlCache lets a failure through to its
 * caller, while purgeUrlCache reports it and answers false; both go through the replaceable
 * `clear`.
 */
import { errorName } from '@/core/report/errorText';
import { addAuthBreadcrumb } from '@/core/report/report';
import { isPhoneRuntime } from '@/core/storage/vaultPorts';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';
import type { FilePath } from '@/platform/files/port';

/** Answers to a signed-in employee must not stay on the phone outside its encrypted stores. */
export const NO_STORE = 'no-store';
export const NO_STORE_HEADERS = { 'Cache-Control': NO_STORE } as const;

/** Where Android's HTTP client may keep answers, in plain text. */
export const urlCacheTargets = (): readonly FilePath[] => ['cache/http-cache'];

/**
 * Does nothing outside the phone runtime, where a purge therefore still answers true.
 */
function deleteTargets(): void {
  if (isPhoneRuntime()) for (const target of urlCacheTargets()) files.remove(target);
}

let clear: () => void = deleteTargets;

/**
 * Null puts the real deletion back.
 */
export function setUrlCacheClearPort(port: (() => void) | null): void {
  clear = port ?? deleteTargets;
}

export const clearUrlCache = (): void => clear();

export function purgeUrlCache(reason: string): boolean {
  try {
    clear();
    return true;
  } catch (failure) {
    // Only the name is reported, because the message may hold a path.
    const error = errorName(failure);
    console.warn(`[url-cache] purge (${reason}) failed: ${error}`);
    if (isPhoneRuntime()) addAuthBreadcrumb({ event: 'url_cache_purge_failed', data: { reason, error } });
    return false;
  }
}

/**
 * Runs from a timer, so the caller goes on first and does not learn the result.
 */
const purgeNext = (reason: string): void => void clock.after(0, () => purgeUrlCache(reason));
export const purgeUrlCacheOnLaunch = (): void => purgeNext('launch');
export const schedulePurgeAfterTokens = (): void => purgeNext('tokens');
