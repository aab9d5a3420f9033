import { render } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { reporter } from '@/platform/reporter/reporter';
import { Text } from '@/ui/text/Text';

import { Contained } from './Contained';

afterEach(() => void vi.restoreAllMocks());

const Name = ({ name }: { name: string | null }) => <Text>{name!.trim()}</Text>;
const list = (names: readonly (string | null)[]) =>
  Object.entries(names).map(([key, name]) => (
    <Contained key={key} where="names" input={name}>
      <Name name={name} />
    </Contained>
  ));

test('a row that throws is left out alone and reported once, and comes back with other data', () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const report = vi.spyOn(reporter, 'error').mockReturnValue();
  const { container, rerender } = render(list(['a', null, 'c', null]));
  expect([container.textContent, report.mock.calls.length]).toEqual(['ac', 1]);
  rerender(list(['a', 'b', 'c', null]));
  expect(container.textContent).toBe('abc');
});
