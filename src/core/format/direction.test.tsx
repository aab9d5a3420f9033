import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { i18n } from '@/core/lang/i18n';
import { direction } from '@/platform/direction/direction';

import { layoutStyles, mirrorChevron, useArabicFont, useDir } from './direction';

afterEach(() => vi.restoreAllMocks());

test.each([
  [true, 'rtl', 'chevron-back', 'left', 'right'],
  [false, 'ltr', 'chevron-forward', 'right', 'left'],
])('a layout with right-to-left %s', (rtl, dir, next, visualRight, input) => {
  vi.spyOn(direction, 'isRTL').mockReturnValue(rtl);
  expect(renderHook(useDir).result.current).toBe(dir);
  expect(mirrorChevron('chevron-forward', 'chevron-back')).toBe(next);
  expect(layoutStyles(rtl)).toEqual({
    textAlignVisualRight: visualRight,
    rtlText: { textAlign: 'left', writingDirection: dir },
    rtlInputAlign: input,
  });
});

test('the Arabic font follows the language', async () => {
  const { result } = renderHook(useArabicFont);
  expect(result.current).toBe(true);
  await act(() => i18n.changeLanguage('en-GB'));
  expect(result.current).toBe(false);
  await act(() => i18n.changeLanguage('ar'));
  expect(result.current).toBe(true);
});
