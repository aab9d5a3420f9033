import { fireEvent, render, screen } from '@testing-library/react';
import { beforeAll, expect, test, vi } from 'vitest';

import { realReadPorts } from '@/core/feature/readPorts';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { TeamReportCard } from './TeamReportCard';

beforeAll(() => lendTexts());

test('a report stays while its other period loads, and never beside the next request', async () => {
  const body = { summary: { status: 'scored', score: 91, verdict: 'Ali sells well' } };
  const never = new Promise<never>(() => undefined);
  vi.spyOn(realReadPorts, 'request').mockResolvedValueOnce(body).mockReturnValue(never);
  const card = (id: string) => <TeamReportCard ctx={viewContext(0, 'en')} requestId={id} onOpenPdf={() => undefined} />;
  const { rerender } = render(card('1'));
  await screen.findByText(/Ali sells well/);
  fireEvent.click(screen.getByRole('radio', { name: 'Since the start' }));
  expect(screen.queryByText(/Ali sells well/)).not.toBeNull();
  rerender(card('2'));
  expect(screen.queryByText(/Ali sells well/)).toBeNull();
});
