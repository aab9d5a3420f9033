import { Image } from 'expo-image';

import { files } from '../files/files';

/** Forgets every picture that was loaded, in memory and on disk. */
export async function clearPhotos(): Promise<void> {
  await Image.clearMemoryCache();
  // the image loader refuses while the app has no screen, and then it does not hold its folder either
  if (!(await Image.clearDiskCache())) files.remove('cache/image_manager_disk_cache');
  files.remove('cache/image_cache'); // of React Native's own image, which shows pictures in full size
}
