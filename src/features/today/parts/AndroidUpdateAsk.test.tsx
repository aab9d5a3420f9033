import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';

import { openedLinks } from '@/platform/links/openLink.node';

import { AndroidUpdateAsk } from './AndroidUpdateAsk';

const open = (isNeeded: boolean) => render(<AndroidUpdateAsk t={(key) => key} isNeeded={() => isNeeded} />).unmount;
const isAsked = () => screen.queryByText('today.app_update_body') !== null;

test('it asks once: the download page answers for the rest of the process', () => {
  open(false)();
  expect(isAsked()).toBe(false);
  const close = open(true);
  act(() => void fireEvent.click(screen.getByRole('button', { name: 'today.app_update_download' })));
  expect(openedLinks.at(-1)).toMatch(/\/$/);
  close();
  open(true);
  expect(isAsked()).toBe(false);
});
