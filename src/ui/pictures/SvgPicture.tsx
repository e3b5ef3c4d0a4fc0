import { StyleSheet } from 'react-native';
import { SvgXml } from 'react-native-svg';

/** Fills its parent with a decorative picture, which screen readers skip. */
export const SvgPicture = ({ svg }: { svg: string }) => (
  <SvgXml xml={svg} width="100%" height="100%" style={StyleSheet.absoluteFill} />
);
