import { fireEvent, render, screen } from '@testing-library/react';
import { Text, type ScrollView } from 'react-native';
import { expect, test, vi } from 'vitest';

import { KeyboardScroll } from './KeyboardScroll';

test('the caller keeps its scroll handler and its hold on the scroll view', () => {
  const onScroll = vi.fn();
  const ref = vi.fn<(view: ScrollView | null) => void>();
  const { unmount } = render(
    <KeyboardScroll ref={ref} onScroll={onScroll} testID="body">
      <Text>row</Text>
    </KeyboardScroll>,
  );
  fireEvent.scroll(screen.getByTestId('body'));
  expect(onScroll).toHaveBeenCalledOnce();
  expect(ref.mock.lastCall?.[0]?.scrollToEnd).toBeTypeOf('function');
  unmount();
  expect(ref.mock.lastCall).toEqual([null]);
});
