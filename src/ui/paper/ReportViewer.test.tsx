import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts, textsOf } from '@/core/lang/testing/lendTexts';
import { files } from '@/platform/files/files';
import { PAPERS_FOLDER } from '@/platform/share/paperFolders';
import { shared } from '@/platform/share/sharing.node';
import { setWebView } from '@/platform/web-view/getWebView.node';

import type { ShareOutcome } from './printPdf';
import { type ReportDocument, ReportViewer } from './ReportViewer';

const en = textsOf('en');
beforeAll(() => lendTexts());
beforeEach(() => {
  shared.length = 0;
  setWebView(() => null);
});
afterEach(() => {
  setWebView(null);
  files.remove(PAPERS_FOLDER);
});

const report: ReportDocument = { html: '<p>sales</p>', name: 'sales.pdf', title: 'Sales' };
const papers = () => files.list(PAPERS_FOLDER);

async function open(build: () => Promise<ReportDocument>, excel: (() => Promise<ShareOutcome>) | null = null) {
  const viewer = (visible: boolean) => (
    <ReportViewer
      ctx={viewContext(0, 'en')}
      visible={visible}
      title="Report"
      build={build}
      excel={excel}
      onClose={() => undefined}
    />
  );
  const { rerender } = render(viewer(true));
  await act(async () => undefined);
  return { close: () => rerender(viewer(false)) };
}
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));

test('the report is printed, shared, and gone with its viewer', async () => {
  const { close } = await open(
    async () => report,
    async () => 'offline',
  );
  await waitFor(() => expect(papers()).toEqual(['sales.pdf']));
  await press('Share PDF');
  expect(shared).toMatchObject([{ path: `${PAPERS_FOLDER}/sales.pdf`, title: 'Sales' }]);
  await press('Share Excel');
  expect(screen.getByRole('alert').textContent).toBe(en['paper.excel_needs_internet']);
  close();
  expect(papers()).toEqual([]);
});

test('one that cannot be made says so, and may be tried again', async () => {
  const build = vi.fn(async () => report).mockRejectedValueOnce(new Error('no data'));
  await open(build);
  expect(screen.getByRole('alert').textContent).toBe(en['paper.not_made']);
  expect(screen.queryByRole('button', { name: 'Share Excel' })).toBeNull();
  await press(en['today.try_again'] ?? '');
  await waitFor(() => expect(papers()).toEqual(['sales.pdf']));
});

test('one that comes after the viewer was closed leaves no file', async () => {
  let finish: (made: ReportDocument) => void = () => undefined;
  const made = new Promise<ReportDocument>((resolve) => {
    finish = resolve;
  });
  const { close } = await open(() => made);
  close();
  await act(async () => finish(report));
  expect(papers()).toEqual([]);
});
