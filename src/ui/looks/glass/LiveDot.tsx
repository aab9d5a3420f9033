import { View } from 'react-native';

import { GX } from './gx';

/** Something is going on right now. */
export const LiveDot = ({ size = 7 }: { size?: number }) => (
  <View
    style={{
      width: size,
      height: size,
      borderRadius: size / 2,
      backgroundColor: GX.green,
      boxShadow: '0 0 4px rgba(46,158,107,0.45)',
    }}
  />
);
