import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { expect, test, vi } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';
import type { ViewContext } from '@/core/format/viewContext';
import { appState } from '@/platform/app-state/appState.node';

import type { VoiceAct } from './voiceNote';
import { VoiceNoteRecorder } from './VoiceNoteRecorder';

const ctx: ViewContext = { t: (key) => key, has: () => true, lang: 'en', now: 0 };
const Recorder = (props: Partial<ComponentProps<typeof VoiceNoteRecorder>> & { act: VoiceAct }) => (
  <VoiceNoteRecorder ctx={ctx} base="/x" hasVoice={false} editable onChanged={() => undefined} {...props} />
);
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));

test('a call in the middle of a new note does not put half of it in the place of the old one', async () => {
  const write = vi.fn<VoiceAct>(async () => localFailure('offline'));
  render(<Recorder hasVoice act={write} />);
  await press('design.voice_note_replace');
  await act(async () => appState.move('background'));
  await act(async () => appState.move('active'));
  expect(write).not.toHaveBeenCalled();
  await press('design.voice_note_stop');
  expect(write).toHaveBeenCalledOnce();
});

test('a note outlasts the signal, and what could not be sent goes with one more press', async () => {
  const write = vi.fn<VoiceAct>(async () => localFailure('offline'));
  const { rerender } = render(<Recorder act={write} />);
  await press('design.voice_note_record');
  rerender(<Recorder act={write} editable={false} />);
  await press('design.voice_note_stop');
  await press('design.voice_note_send');
  expect(write.mock.calls.map(([, path]) => path)).toEqual(['/x/intent', '/x/intent']);
  await press('design.voice_note_discard');
  expect(screen.queryByRole('button')).toBeNull();
});
