/*
 * Holds the rules of the form for a new client. missingIn names the first gap, submitVerdict
 * weighs that gap against the state of the twin check, and inputOf turns the form into the trimmed
 * input that queueNewClient takes.
 */
import { isCallable } from '../../client-file/contactLinks';
import type { FieldArea } from '../../clientbook/areas';
import { isCheckable } from '../data/clientMatches';
import type { NewClientInput, NewClientKind } from '../data/queueNewClient';

export interface NewClientForm {
  readonly kind: NewClientKind;
  readonly arabic: string;
  readonly latin: string;
  readonly speciality: string;
  readonly phone: string;
  readonly area: FieldArea | null;
}
export const EMPTY_FORM: NewClientForm = {
  kind: 'doctor',
  arabic: '',
  latin: '',
  speciality: '',
  phone: '',
  area: null,
};

/** How the search for twins stands, for what is typed now. */
export type TwinCheck = 'running' | 'failed' | 'clear' | 'blocked';

/**
 * The order of the checks decides which gap is named, with the photo last. A blank phone is
 * allowed, but one that is filled in must be callable.
 */
export function missingIn({ kind, arabic, speciality, phone }: NewClientForm, hasShot: boolean) {
  if (!isCheckable(arabic)) return 'name';
  if (kind === 'doctor' && !speciality.trim()) return 'speciality';
  if (phone.trim() && !isCallable(phone)) return 'phone';
  return hasShot ? null : 'photo';
}

/** What a press on the button does. */
export function submitVerdict(form: NewClientForm, hasShot: boolean, check: TwinCheck) {
  // Comes before the search for gaps, so a client that exists already is reported even while the
  // form is incomplete.
  if (check === 'blocked') return 'exists';
  if (missingIn(form, hasShot)) return 'incomplete';
  return ({ clear: 'create', failed: 'unchecked', running: 'wait' } as const)[check];
}

/**
 * Blank optional fields become null, and a blank Latin name is replaced by the Arabic one. A
 * speciality typed before the kind was switched away from doctor is dropped here.
 */
export const inputOf = (
  { kind, arabic, latin, speciality, phone, area }: NewClientForm,
  uuid: string,
): NewClientInput => ({
  client_uuid: uuid,
  kind,
  name: latin.trim() || arabic.trim(),
  arabic_name: arabic.trim(),
  speciality: (kind === 'doctor' && speciality.trim()) || null,
  phone: phone.trim() || null,
  area_name: area?.ar || null,
  area_id: area?.id ?? null,
});
