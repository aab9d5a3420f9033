import { localFailure } from '@/core/feature/failureOf';
import { lookUp } from '@/core/feature/lookUp';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import type { PathSource, WriteOutcome } from '@/core/feature/pathSource';
import type { ViewContext } from '@/core/format/viewContext';
import { putByIntent } from '@/core/net/putByIntent';

export const VOICE_NOTE_MAX_BYTES = 10_485_760;
export const VOICE_NOTE_MAX_SECONDS = 180;

/** A note that is ready to go. */
export interface VoiceFile {
  readonly uri: string;
  readonly mime: string;
  readonly size: number;
  readonly name: string | null;
  /** Null for a picked file. */
  readonly seconds: number | null;
}

/** The `write` of a path source. */
export type VoiceAct = PathSource['write'];

const ACCEPTED = /^audio\/(mp4|m4a|x-m4a|aac|mpeg|webm|ogg|wav|x-wav)$/;
const ALIASES = {
  'audio/mp3': 'audio/mpeg',
  'audio/opus': 'audio/ogg',
  'audio/vnd.wave': 'audio/wav',
  'audio/wave': 'audio/wav',
};
const BY_ENDING = {
  m4a: 'audio/mp4',
  mp4: 'audio/mp4',
  aac: 'audio/aac',
  mp3: 'audio/mpeg',
  webm: 'audio/webm',
  ogg: 'audio/ogg',
  oga: 'audio/ogg',
  opus: 'audio/ogg',
  wav: 'audio/wav',
};

/** Null for what is no sound. The name counts only where the type says nothing else. */
export function voiceNoteMime(mime?: string | null, name?: string | null): string | null {
  const declared = (mime ?? '').replace(/;.*/s, '').trim().toLowerCase();
  const known = lookUp(ALIASES, declared) ?? declared;
  if (ACCEPTED.test(known)) return known;
  if (declared && declared !== 'application/octet-stream' && !declared.startsWith('audio/')) return null;
  return lookUp(BY_ENDING, name?.split('.').pop()?.toLowerCase()) ?? null;
}

/** `base` is the path of the one note that an item has. Needs the network. */
export async function saveVoiceNote(act: VoiceAct, base: string, file: VoiceFile): Promise<WriteOutcome> {
  const mime = voiceNoteMime(file.mime, file.name);
  if (!mime) return { ...localFailure('invalid'), fields: [{ field: 'mime', code: 'not_audio' }] };
  if (file.size > VOICE_NOTE_MAX_BYTES)
    return { ...localFailure('invalid'), fields: [{ field: 'size', code: 'too_large' }] };
  const post = (path: string, body: unknown) => act('POST', path, body, { quiet: true });
  const put = await putByIntent(
    post,
    `${base}/intent`,
    { mime, size: Math.max(1, Math.round(file.size)) },
    { uri: file.uri, mime },
  );
  if (put.kind === 'aborted') return localFailure('error', 'aborted');
  return put.kind === 'ok' ? act('POST', base, { path: put.path }) : put;
}

/** An item has one note: a new one takes the place of the old. */
export const voiceNoteWrite = (act: VoiceAct, base: string, file: VoiceFile): OnlineWrite => ({
  method: 'POST',
  path: base,
  body: {},
  repeat: 'harmless',
  via: () => saveVoiceNote(act, base, file),
});

export const voiceNoteRemoval = (act: VoiceAct, base: string): OnlineWrite => ({
  method: 'DELETE',
  path: base,
  body: {},
  repeat: 'harmless',
  via: (method, path) => act(method, path),
});

const REFUSALS = { too_large: 'design.voice_note_too_big', not_audio: 'design.voice_note_bad_type' } as const;

export function voiceProblem({ t }: ViewContext, result: WriteOutcome): string | null {
  if (result.kind === 'ok') return null;
  if (result.kind === 'offline') return t('design.voice_note_offline');
  if (result.kind === 'conflict') return t('design.error_not_open');
  return t(lookUp(REFUSALS, result.fields[0]?.code) ?? 'design.voice_note_send_failed');
}

/** "1:05" */
export function clockText(seconds: number): string {
  const all = Number.isFinite(seconds) && seconds > 0 ? Math.floor(seconds) : 0;
  return `${Math.floor(all / 60)}:${String(all % 60).padStart(2, '0')}`;
}
