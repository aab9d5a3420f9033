import { render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { isolate } from '@/core/format/bidi';
import { direction } from '@/platform/direction/direction';
import { tokens } from '@/ui/theme/tokens';

import { Text } from './Text';

afterEach(() => vi.restoreAllMocks());

const look = (text: string) => getComputedStyle(screen.getByText(text));

test('the style of the caller wins, except for spaces between Arabic letters', () => {
  const style = [{ letterSpacing: 2 }, { fontSize: 40 }];
  render(
    <>
      <Text variant="title" style={style}>
        Hello
      </Text>
      <Text variant="title" style={style}>
        مرحبا
      </Text>
    </>,
  );
  expect(look('Hello')).toMatchObject({ letterSpacing: '2px', fontSize: '40px' });
  expect(look('مرحبا')).toMatchObject({
    letterSpacing: '0px',
    fontSize: '40px',
    fontFamily: tokens.fonts.arabic.bold,
    lineHeight: `${tokens.typeScale.title.arLineHeight}px`,
  });
});

test('a right-to-left layout gives every text its direction, and leaves a chosen alignment alone', () => {
  vi.spyOn(direction, 'isRTL').mockReturnValue(true);
  render(
    <>
      <Text>Hello</Text>
      <Text style={{ textAlign: 'center' }}>مرحبا</Text>
      <Text className="text-center">وسط</Text>
    </>,
  );
  expect(look('Hello').direction).toBe('rtl');
  expect(screen.getByText('Hello').style.textAlign).not.toBe('');
  expect(look('مرحبا').textAlign).toBe('center');
  expect(screen.getByText('وسط').style.textAlign).toBe('');
});

test('in a left-to-right layout an Arabic name starts at the left too, and leads its line', () => {
  const line = `${isolate('حسين جبار')} · 5`;
  render(
    <>
      <Text>حسين</Text>
      <Text>{line}</Text>
      <Text style={{ textAlign: 'right' }}>بغداد</Text>
    </>,
  );
  expect(look('حسين')).toMatchObject({ textAlign: 'left', direction: 'rtl' });
  expect(look(line)).toMatchObject({ textAlign: 'left', direction: 'ltr' });
  expect(look('بغداد').textAlign).toBe('right');
});
