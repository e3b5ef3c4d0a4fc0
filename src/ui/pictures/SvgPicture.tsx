import { StyleSheet } from 'react-native';
import { SvgXml } from 'react-native-svg';

/** Fills its parent with a picture that nobody needs to be told of. */
export const SvgPicture = ({ svg }: { svg: string }) => (
  <SvgXml xml={svg} width="100%" height="100%" style={StyleSheet.absoluteFill} />
);
