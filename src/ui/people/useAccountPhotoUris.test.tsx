import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';

import { useSyncStore } from '@/core/sync/syncStore';

import { PHOTO_HOSTS } from './allowedPhoto';
import { type CardSource, CardSourceContext } from './cardSource';
import { useAccountPhotoUris } from './useAccountPhotoUris';

const [card, record] = [`https://${PHOTO_HOSTS[1]}/card.jpg`, `https://${PHOTO_HOSTS[1]}/record.jpg`];

/** A card that the phone does not have yet. */
function source() {
  let saved: { card: { photo_url: string | null } } | null = null;
  const refresh = vi.fn(async () => {
    saved = { card: { photo_url: card } };
  });
  const read: CardSource['read'] = () => ({ gated: false, served: true, saved });
  return { read, refresh, subscribe: () => () => undefined };
}
const Photos = () => <Text>{useAccountPhotoUris(record).join(' ')}</Text>;
const show = (phone: CardSource, inert = false) =>
  render(
    <CardSourceContext value={{ source: phone, inert }}>
      <Photos />
      <Photos />
    </CardSourceContext>,
  );
const goOnline = (isOnline: boolean) => act(async () => useSyncStore.setState({ isOnline }));
afterEach(() => goOnline(true));

test('the card is asked for once, when the phone comes online, and every picture has it', async () => {
  await goOnline(false);
  const phone = source();
  show(phone);
  expect([phone.refresh.mock.calls.length, screen.getAllByText(record).length]).toEqual([0, 2]);
  await goOnline(true);
  expect([phone.refresh.mock.calls.length, screen.getAllByText(`${card} ${record}`).length]).toEqual([1, 2]);
  await goOnline(false);
  await goOnline(true);
  expect(phone.refresh).toHaveBeenCalledTimes(1);
});

test('a preview asks for nothing', async () => {
  const phone = source();
  await act(async () => show(phone, true));
  expect(phone.refresh).not.toHaveBeenCalled();
});
