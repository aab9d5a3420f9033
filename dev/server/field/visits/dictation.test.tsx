import { fireEvent, render, screen } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';

import { NoteMicButton } from '@/features/field/visits/form/NoteMicButton';
import { startVisit } from '@/features/field/workday/visit/startVisit';
import { audio } from '@/platform/audio/audio.node';

import { clientIdOf } from '../../company/clientId';
import { fieldPhone } from '../workday/fieldPhone';

const phone = fieldPhone();

test('what is being said when the page is left is not thrown away', async () => {
  const { visit } = await startVisit({ client: { id: clientIdOf(23) } });
  const hear = (durationMs: number) => Object.assign(audio ?? {}, { now: { durationMs, level: null } });
  onTestFinished(() => void hear(0));
  hear(5000);
  const page = render(<NoteMicButton visitKey={visit.id} onBusy={() => undefined} />);
  fireEvent.click(screen.getByRole('button'));
  await screen.findByText(/0:05/);
  page.unmount();
  await vi.waitFor(() => expect(phone.unsent().map(({ operation }) => operation)).toContain('transcribe_note'));
});
