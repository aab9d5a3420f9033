import Svg, { Path } from 'react-native-svg';

const ARROWS = 'M39 24a15 15 0 1 1-4.4-10.6M39 9v8h-8';

/** An arrow that goes round. */
export function RestartIcon() {
  return (
    <Svg width={52} height={52} viewBox="0 0 48 48" fill="none">
      <Path d={ARROWS} stroke="#FFFFFF" strokeWidth={4.2} strokeLinecap="round" strokeLinejoin="round" />
    </Svg>
  );
}
