import { render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test } from 'vitest';

import { LongList } from './LongList';

const INSETS = { top: 0, bottom: 0, left: 0, right: 0 };

function Row({ name }: { name: string }) {
  const [mountedAs] = useState(name);
  return <Text>{`${name} holds the state of ${mountedAs}`}</Text>;
}
const renderItem = ({ item }: { item: { key: string } }) => <Row name={item.key} />;
const list = (keys: string[]) => (
  <SafeAreaInsetsContext value={INSETS}>
    <LongList data={keys.map((key) => ({ key }))} renderItem={renderItem} />
  </SafeAreaInsetsContext>
);

test('an item never shows the state of the one that had its place', async () => {
  const { rerender } = render(list(['a', 'b']));
  await screen.findByText('b holds the state of b');
  rerender(list(['c', 'd']));
  expect(await screen.findByText(/^d /)).toHaveProperty('textContent', 'd holds the state of d');
});
