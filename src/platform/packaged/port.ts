/** A file that travels with the app. */
export type PackagedFile =
  | 'arabic-regular.ttf'
  | 'arabic-bold.ttf'
  | 'latin-regular.ttf'
  | 'latin-bold.ttf'
  /** The PDF renderer and the script of its worker: modules, both as text. */
  | 'pdf-renderer'
  | 'pdf-worker';

export interface Packaged {
  text(file: PackagedFile): Promise<string>;
  base64(file: PackagedFile): Promise<string>;
}
