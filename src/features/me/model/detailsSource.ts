import { createPathSource } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';

import { myDetailsServed } from '../served';
import { parseMeBootstrap } from './meBootstrap';

/** The employee's card at HR, with the copy that the phone keeps of it. */
export const detailsSource = createPathSource(realReadPorts, {
  parse: parseMeBootstrap,
  served: myDetailsServed,
  serves: (isServed) => isServed,
});
