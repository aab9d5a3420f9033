import { fireEvent, render, screen } from '@testing-library/react';
import { beforeAll, expect, test, vi } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { MarkPanel } from './MarkPanel';

beforeAll(() => lendTexts());

test('a mark stays as it was sent until the server has answered', () => {
  const onChange = vi.fn();
  const ctx = viewContext(Date.parse('2026-03-06T09:00:00Z'), 'en');
  const panel = (state: 'busy' | 'idle') => (
    <MarkPanel ctx={ctx} saved={null} state={state} notice={null} onChange={onChange} onSave={vi.fn()} />
  );
  const { rerender } = render(panel('busy'));
  const press = () => fireEvent.click(screen.getByText(ctx.t('field.mymark_good')));
  press();
  expect(onChange).not.toHaveBeenCalled();
  rerender(panel('idle'));
  press();
  expect(onChange).toHaveBeenCalledOnce();
});
