import type { FilePath } from '../files/port';

/** Where the browser's forms of pickers and recorders write. */
export const PICKED_FOLDER = 'cache/picked';

/**
 * Every folder in which pickers, image tools, the camera, the scanner and the recorder leave plain copies of what the user
 * chose. A sign-out empties them. On the phone the packages choose the names.
 */
export const PICKED_FOLDERS: readonly FilePath[] = [
  PICKED_FOLDER,
  'cache/ImagePicker',
  'cache/ImageManipulator',
  'cache/DocumentPicker',
  'cache/Audio',
  'cache/Camera',
  'cache/mlkit_docscan_ui_client',
];
