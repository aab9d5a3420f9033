/*
 * Checks that purgeUrlCache turns a failure into false and a warning, while clearUrlCache lets the
 * same failure through.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { clearUrlCache, purgeUrlCache, setUrlCacheClearPort } from './urlCache';

afterEach(() => {
  setUrlCacheClearPort(null);
  vi.restoreAllMocks();
});

test('a purge that fails is reported without its details; a wipe hears of it', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  expect(purgeUrlCache('launch')).toBe(true);
  // The message holds a path, so the warning may show the error's name alone.
  setUrlCacheClearPort(() => {
    throw new TypeError('/data/user/0/cache/http-cache/token-1');
  });
  expect(purgeUrlCache('tokens')).toBe(false);
  expect(warn).toHaveBeenCalledExactlyOnceWith('[url-cache] purge (tokens) failed: TypeError');
  expect(clearUrlCache).toThrow(TypeError);
});
