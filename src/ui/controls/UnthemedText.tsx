import { Text, type TextProps } from 'react-native';
import { textLinkProps } from './platformPress';
import { separateTexts } from './TextRun';

/**
 * A text that takes nothing from the theme, for the few places with finished styles: the thousands of pieces of text in
 * a reply, and what is shown outside the theme's provider. Use `Text` everywhere else.
 */
export const UnthemedText = ({ children, ...props }: TextProps) => (
  <Text {...(props.onPress && textLinkProps)} {...props}>
    {separateTexts(children)}
  </Text>
);
