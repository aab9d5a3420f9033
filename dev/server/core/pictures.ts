import { perState } from '../area';
import { refuse } from '../http/refuse';
import { open, signedIn } from '../http/route';

/** Photos that employees have chosen themselves, by employee. Everybody else has a drawn one. */
export const photosOf = perState(() => new Map<string, Buffer>());

const COLOURS = ['#1F6E8C', '#8C4A1F', '#3D7A4B', '#6B4A8C', '#A33B4A'];

const svg = (size: number, shapes: string) => ({
  headers: { 'content-type': 'image/svg+xml' },
  body: Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}" width="256">${shapes}</svg>`,
  ),
});

/** A head and shoulders, so that a photo can be told from initials. */
const portrait = (no: number) =>
  svg(
    96,
    `<rect width="96" height="96" fill="${COLOURS[no % COLOURS.length]}"/>` +
      '<circle cx="48" cy="38" r="17" fill="#F3D9C2"/><path d="M14 96c2-24 16-34 34-34s32 10 34 34z" fill="#F7F5F1"/>',
  );

export const pictureRoutes = [
  signedIn('GET', '/people/:id/photo', ({ state }, { id }) => {
    const person = state.people.get(id);
    if (!person?.photoVersion) return refuse(404, 'not_found');
    const photo = photosOf(state).get(id);
    return photo ? { headers: { 'content-type': 'image/jpeg' }, body: photo } : portrait(person.no);
  }),
  /** A map without a map: one plain tile for every place. */
  open('GET', '/tiles/:z/:x/:y', () =>
    svg(64, '<rect width="64" height="64" fill="#EFEAE2"/><path d="M0 20h64M24 0v64" stroke="#FFF" stroke-width="5"/>'),
  ),
];
