import { render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';

import { PayslipUnlock } from './PayslipUnlock';

test('the sheet is fetched only for a payslip, which stays shut behind it', async () => {
  const onOpen = vi.fn();
  const asking = (path: string | null) => (
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <PayslipUnlock path={path} onOpen={onOpen} onClose={vi.fn()} />
    </SafeAreaInsetsContext>
  );
  const { rerender } = render(asking(null));
  expect(screen.queryByRole('heading')).toBeNull();
  rerender(asking('/payroll/p'));
  await screen.findByRole('heading', {}, { timeout: 4000 });
  expect(onOpen).not.toHaveBeenCalled();
});
