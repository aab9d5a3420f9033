import { fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';

import { Row } from './Row';

const row = (props: Partial<ComponentProps<typeof Row>>) => <Row tile="blue" icon="cal" title="Leave" {...props} />;
const onOpen = () => undefined;
const end = <Text>14</Text>;

test.each([
  ['a target to open', { target: '/requests/7', onOpen }, true, true],
  ['a target, but nobody to open it', { target: '/requests/7' }, false, true],
  ['nothing to open', { target: null, onOpen }, false, false],
  ['an empty target', { target: '', onOpen }, false, false],
  ['its own end', { target: '/requests/7', onOpen, end }, true, false],
  ['no wish for a chevron', { target: '/requests/7', onOpen, chevron: false }, true, false],
])('a row with %s', (_, props, opens, chevron) => {
  const { container } = render(row(props));
  expect(screen.queryAllByRole('button')).toHaveLength(opens ? 1 : 0);
  // beside the glyph of the tile
  expect(container.querySelectorAll('svg')).toHaveLength(chevron ? 2 : 1);
});

test('it is read as one, and hands its target back', () => {
  const opened = vi.fn();
  render(row({ a11yExtra: 'Waiting', meta: '', target: 'exit', onOpen: opened }));
  fireEvent.click(screen.getByRole('button', { name: 'Leave, Waiting' }));
  expect(opened.mock.calls).toEqual([['exit']]);
});
