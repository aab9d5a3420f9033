import { files } from './files';

/** A picture ends with these two bytes; what some phones write after them does not matter. */
function hasEnd(jpeg: Uint8Array): boolean {
  let at = jpeg.lastIndexOf(0xd9);
  while (at > 0 && jpeg[at - 1] !== 0xff) at = jpeg.lastIndexOf(0xd9, at - 1);
  return at > 0;
}

/**
 * For a JPEG that was just drawn: on a full phone Android writes what has room, and the packages don't look whether it was
 * all. A piece is deleted.
 */
export async function wholeJpeg(uri: string): Promise<string> {
  if (hasEnd(await files.readUri(uri))) return uri;
  files.removeUri(uri);
  throw new Error('The phone has no room for the picture');
}
