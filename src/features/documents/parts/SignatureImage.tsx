import { type DimensionValue, StyleSheet, View } from 'react-native';
import { SvgXml } from 'react-native-svg';

import { Photo } from '@/platform/photo/Photo';
import { fromBase64 } from '@/ui/paper/fromBase64';

const SVG = 'data:image/svg+xml;base64,';

/** The drawing behind such an address. The phone's own pictures cannot be SVG. */
function svgOf(uri: string): string | null {
  if (!uri.startsWith(SVG)) return null;
  try {
    return new TextDecoder().decode(fromBase64(uri.slice(SVG.length)));
  } catch {
    return null;
  }
}

interface Props {
  /** With the image in it. */
  uri: string;
  height: number;
  width?: DimensionValue;
}

/** A saved signature, whole. */
export function SignatureImage({ uri, height, width = '90%' }: Props) {
  const svg = svgOf(uri);
  return (
    <View style={{ width, height }}>
      {svg ? (
        <SvgXml xml={svg} width="100%" height={height} />
      ) : (
        <Photo uri={uri} fit="contain" style={StyleSheet.absoluteFill} />
      )}
    </View>
  );
}
