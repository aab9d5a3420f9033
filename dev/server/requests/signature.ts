import { type State, perState } from '../area';
import { signedIn } from '../http/route';
import { isOwner } from '../people';

interface Signature {
  readonly mime: string;
  readonly image_base64: string;
  readonly saved_at: string;
}

const SCRAWL =
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 90"><path d="M12 62c22-46 38-50 34-18s18 20 30-4 22-18 18 8 26 14 44-10 20 2 12 14 30 6 74-22" fill="none" stroke="#0b1f5c" stroke-width="3" stroke-linecap="round"/></svg>';

/** By employee. The owner has saved one. */
export const signaturesOf = perState((state: State) => {
  const owners = [...state.people.values()].filter(isOwner);
  const saved_at = new Date(state.now()).toISOString();
  const image_base64 = Buffer.from(SCRAWL).toString('base64');
  return new Map<string, Signature>(owners.map(({ id }) => [id, { mime: 'image/svg+xml', image_base64, saved_at }]));
});

export const signatureRoutes = [
  signedIn('GET', '/hr/signature', ({ state, caller: { person } }) => ({
    body: { signature: signaturesOf(state).get(person.id) ?? null },
  })),
];
