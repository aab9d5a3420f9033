import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';

import { lendTexts, textsOf } from '@/core/lang/testing/lendTexts';
import { files } from '@/platform/files/files';
import { PAPERS_FOLDER } from '@/platform/share/paperFolders';
import { shared, sharing } from '@/platform/share/sharing.node';
import { setWebView } from '@/platform/web-view/getWebView.node';

import { FileViewerScreen } from './FileViewerScreen';

beforeAll(() => lendTexts());
const ar = textsOf('ar');
const text = (key: string) => ar[key] ?? key;

beforeEach(() => void (shared.length = 0));
afterEach(() => {
  vi.restoreAllMocks();
  files.remove(PAPERS_FOLDER);
});

const addressOf = (content: string) => `data:application/octet-stream;base64,${btoa(content)}`;
const failure = () => screen.queryByRole('alert')?.textContent;

async function open(loadUrl: () => Promise<string | null>) {
  render(<FileViewerScreen fileId="7/8" title="Contract" loadUrl={loadUrl} shareable />);
  await vi.waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
}

test('a workbook goes to another app, and a phone without one says so', async () => {
  await open(async () => addressOf('PK\u0003\u0004 workbook'));
  const button = screen.getByRole('button', { name: text('files.open_file') });
  await act(async () => void fireEvent.click(button));
  expect(shared).toMatchObject([{ path: `${PAPERS_FOLDER}/task-file-78.xlsx` }]);
  expect(failure()).toBeUndefined();

  vi.spyOn(sharing, 'isAvailable').mockResolvedValue(false);
  await act(async () => void fireEvent.click(button));
  expect(failure()).toBe(text('files.could_not_open'));
});

test('a PDF is shared under its title; one that cannot be shown says so', async () => {
  setWebView(() => null);
  await open(async () => addressOf('%PDF-1.7'));
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: text('files.share') })));
  expect(shared).toMatchObject([{ path: `${PAPERS_FOLDER}/Contract.pdf`, mime: 'application/pdf', title: 'Contract' }]);
  vi.spyOn(sharing, 'isAvailable').mockResolvedValueOnce(false);
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: text('files.share') })));
  expect(failure()).toBe(text('paper.not_shared'));
  cleanup();
  setWebView(null);
  await open(async () => addressOf('%PDF-1.7'));
  await vi.waitFor(() => expect(failure()).toBe(text('files.could_not_open')));
});

test('a file that cannot be had', async () => {
  await open(async () => null);
  expect(failure()).toBe(text('files.could_not_open'));
});
