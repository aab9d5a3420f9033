import { createPathSource } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';

import { parseMeBootstrap } from '../data/meBootstrap';
import { myDetailsServed } from '../data/served';

/** The employee's card at HR, with the copy that the phone keeps of it. */
export const detailsSource = createPathSource(realReadPorts, {
  parse: parseMeBootstrap,
  served: myDetailsServed,
  serves: (isServed) => isServed,
});
