/** The browser's pictures that came with headers: an address of the page for each key. */
export const keptPhotos = new Map<string, string>();
