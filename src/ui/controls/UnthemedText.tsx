import { Text, type TextProps } from 'react-native';
import { textLinkProps } from './platformPress';
import { separateTexts } from './TextRun';

/**
 * A text that takes nothing from the theme, for the few places that bring finished styles: the thousands of
 * runs in a reply, and what is drawn above the providers. Anywhere else take `Text`.
 */
export const UnthemedText = ({ children, ...props }: TextProps) => (
  <Text {...(props.onPress && textLinkProps)} {...props}>
    {separateTexts(children)}
  </Text>
);
