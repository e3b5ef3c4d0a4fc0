import { Text, type TextProps } from 'react-native';
import { textLinkProps } from './platformPress';
import { separateTexts } from './TextRun';

/**
 * For texts whose style is already complete, such as the thousands of pieces in a reply, and for what is shown outside
 * the theme's provider.
 */
export const UnthemedText = ({ children, ...props }: TextProps) => (
  <Text {...(props.onPress && textLinkProps)} {...props}>
    {separateTexts(children)}
  </Text>
);
