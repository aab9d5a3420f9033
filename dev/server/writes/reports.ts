import type { AreaWrites } from './sample';

export const reports: AreaWrites = {
  others: {
    'POST /ego/file': 'reads',
    'POST /exports': 'a file that is made anew each time, and gone after a day',
  },
};
