import { Text, type TextProps } from 'react-native';
import { textLinkProps } from './platformPress';
import { separateTexts } from './TextRun';

/**
 * For the few texts that don't use the theme: the thousands of pieces in a reply, and what is shown outside the theme's
 * provider.
 */
export const UnthemedText = ({ children, ...props }: TextProps) => (
  <Text {...(props.onPress && textLinkProps)} {...props}>
    {separateTexts(children)}
  </Text>
);
