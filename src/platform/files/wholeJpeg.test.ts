import { expect, test } from 'vitest';

import { files } from './files';
import { wholeJpeg } from './wholeJpeg';

test.each([
  ['whole', [0xff, 0xd8, 1, 0xd9, 0xff, 0xd9], true],
  ['with something after its end', [0xff, 0xd8, 1, 0xff, 0xd9, 0, 0xd9], true],
  ['cut off', [0xff, 0xd8, 1, 0xd9, 0xff], false],
  ['empty', [], false],
])('a drawn picture that is %s', async (_, bytes, isWhole) => {
  files.write('cache/drawn.jpg', new Uint8Array(bytes));
  const uri = files.uri('cache/drawn.jpg');
  const kept = await wholeJpeg(uri).catch(() => null);
  expect([kept, files.exists('cache/drawn.jpg')]).toEqual([isWhole ? uri : null, isWhole]);
});
