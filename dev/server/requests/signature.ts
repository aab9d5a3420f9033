/*
 * Keeps the signatures of those who sign documents and lets them save a new one, drawn on the
 * phone or photographed. A drawing arrives as strokes of numbers and is turned into an SVG here,
 * while a photo has to be a JPEG; both end up as base64 in one map by employee. A second map, by
 * request, is separate, so a newly saved signature does not alter what was recorded for a
 * document.
 */
import { type Json, type State, perState } from '../area';
import { refuse, refuseFields } from '../http/refuse';
import { signedIn } from '../http/route';
import { type Person, isHr, isOwner } from '../people';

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

/** By request: the signature as it was when the document was signed. */
export const signedWith = perState(() => new Map<string, Signature>());

/** As what somebody signs; null for those who sign nothing. */
export function signerKind(person: Person): string | null {
  // The order decides for a person with several roles: an owner who also counts as hr signs as
  // owner.
  if (isOwner(person)) return 'owner';
  if (isHr(person)) return 'hr';
  return person.role === 'country_manager' ? 'cm' : null;
}

const refuseAs = (field: string) => refuseFields([{ field, code: 'invalid' }]);
/**
 * A stroke is a flat list of x and y in turn, so its length has to be even: [10, 20, 30, 40] is
 * two points. Number.isFinite does not convert, so the text "10" is refused.
 */
const isLine = (value: unknown): value is readonly number[] =>
  Array.isArray(value) && value.length >= 2 && value.length % 2 === 0 && value.every(Number.isFinite);

/** Made of checked numbers alone: nothing that a phone sends gets into the picture as text. */
function drawn({ strokes, width, height }: Json): Buffer {
  const [wide, high] = [Number(width), Number(height)];
  const lines = Array.isArray(strokes) && strokes.every(isLine) ? strokes : refuseAs('strokes');
  const numbers = lines.flat();
  // Even positions are x and are held against the width, odd ones are y and held against the
  // height. This still works across joined strokes because each has an even length. A width or
  // height that is not a number fails the comparison and is refused.
  const isInside = numbers.every((value, at) => value >= 0 && value <= (at % 2 === 0 ? wide : high));
  // Four numbers are two points, the least that is accepted over all strokes together. An empty
  // list of strokes passes the check above and is stopped here.
  if (numbers.length < 4 || !isInside) refuseAs('strokes');
  const paths = lines.map((line) => {
    const points = Array.from(
      { length: line.length / 2 },
      (_, at) => `${line[2 * at]?.toFixed(1)} ${line[2 * at + 1]?.toFixed(1)}`,
    );
    // A path with a single point would draw nothing, so a tiny line is added and the round ends
    // make it a dot: [10, 20] becomes "M10.0 20.0l.1 0".
    return `<path d="M${points.join('L')}${points.length === 1 ? 'l.1 0' : ''}"/>`;
  });
  const pen = 'fill="none" stroke="#0b1f5c" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"';
  return Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${wide} ${high}"><g ${pen}>${paths.join('')}</g></svg>`,
  );
}

function photographed({ mime, image_base64: image }: Json): Buffer {
  const bytes = Buffer.from(String(image), 'base64');
  // The stated type alone is not enough: the bytes also have to begin as a JPEG does. Decoding
  // base64 skips characters that do not belong to it instead of failing, so broken input shows up
  // here.
  return mime === 'image/jpeg' && bytes.subarray(0, 3).toString('hex') === 'ffd8ff' ? bytes : refuseAs('image_base64');
}

export const signatureRoutes = [
  signedIn('GET', '/hr/signature', ({ state, caller: { person } }) => ({
    body: { signature: signaturesOf(state).get(person.id) ?? null },
  })),
  signedIn('POST', '/hr/signature', ({ state, body, caller: { person } }) => {
    if (!signerKind(person)) refuse(404, 'not_found');
    const isDrawn = body['source'] === 'drawn';
    const image = isDrawn ? drawn(body) : photographed(body);
    // There is one signature for each person, and saving again replaces the earlier one.
    signaturesOf(state).set(person.id, {
      mime: isDrawn ? 'image/svg+xml' : 'image/jpeg',
      image_base64: image.toString('base64'),
      saved_at: new Date(state.now()).toISOString(),
    });
    return { body: {} };
  }),
];
