import type { Translate } from '@/core/lang/i18n';

import { errorCode, failureText } from '../../kit/failureText';

export interface VoiceError {
  readonly title: string;
  readonly message: string;
  readonly action?: 'settings' | 'retry';
}

export function mapVoiceError(t: Translate, error: unknown): VoiceError {
  const code = errorCode(error);
  const told = (what: 'blocked' | 'long' | 'silent') => ({
    title: t(`visits.voice.${what}Title`),
    message: t(`visits.voice.${what}`),
  });
  if (code === 'MIC_DENIED') return { ...told('blocked'), action: 'settings' };
  if (code === 'FILE_TOO_LARGE' || code === 'audio_too_large') return told('long');
  if (code === 'no_speech') return told('silent');
  const message = /^(whisper|gpt)_/.test(code) ? t('visits.voice.busy') : failureText(t, error);
  return { title: t('visits.voice.failed'), message, action: 'retry' };
}
