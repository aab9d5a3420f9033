import { render } from '@testing-library/react';
import { expect, test } from 'vitest';

import { GLYPHS, type IconName, LIST_GLYPHS } from './glyphs';
import { LeaveIcon } from './LeaveIcon';

const drawn = (glyph: string | undefined) => glyph?.match(/ d="/g)?.length ?? 0;

test.each([
  ['doc', LIST_GLYPHS.doc],
  ['wallet', GLYPHS.wallet],
  ['no such icon', undefined],
])('"%s" draws what the sets hold, in a hidden box of the asked size', (name, glyph) => {
  const { container } = render(<LeaveIcon name={name as IconName} size={16} color="#17181B" />);
  const box = container.firstElementChild as HTMLElement;
  expect(box.getAttribute('aria-hidden')).toBe('true');
  expect(getComputedStyle(box).width).toBe('16px');
  const paths = [...box.querySelectorAll('path')].map((path) => path.getAttribute('d'));
  expect(paths).toHaveLength(drawn(glyph));
  expect(paths.every((path) => glyph?.includes(`d="${path}"`))).toBe(true);
});
