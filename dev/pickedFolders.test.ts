import { readdirSync, readFileSync } from 'node:fs';

import { expect, test } from 'vitest';

import { PICKED_FOLDERS } from '@/platform/pickers/pickedFolders';

/** The packages' own sources: an update that writes elsewhere would leave people's photos behind after a sign-out. */
const sources = (name: string): string => {
  const folder = `node_modules/expo-${name}/android/src/main/java`;
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((file) => file.endsWith('.kt'));
  return files.map((file) => readFileSync(`${folder}/${file}`, 'utf8')).join('\n');
};

test.each([
  ['image-picker', 'ImagePicker', /CACHE_DIR_NAME = "(\w+)"/],
  ['image-manipulator', 'ImageManipulator', /File\(cacheDirectory, "(\w+)"\)/],
  ['document-picker', 'DocumentPicker', /context\.cacheDir,\s*"(\w+)"/],
  ['audio', 'Audio', /File\(parentDirectory, "(\w+)"\)/],
  ['camera', 'Camera', /DIRECTORY_NAME = "(\w+)"/],
])('what expo-%s leaves is in a folder that a sign-out empties', (name, folder, written) => {
  expect(written.exec(sources(name))?.[1]).toBe(folder);
  expect(PICKED_FOLDERS).toContain(`cache/${folder}`);
});
