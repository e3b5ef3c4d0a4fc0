import { Text, type TextProps } from 'react-native';
import { textLinkProps } from './platformPress';
import { separateTexts } from './TextRun';

/**
 * A text that uses nothing from the theme. It is for the few places that have finished styles: the thousands of pieces
 * of text in a reply, and what is drawn above the providers. Use `Text` everywhere else.
 */
export const UnthemedText = ({ children, ...props }: TextProps) => (
  <Text {...(props.onPress && textLinkProps)} {...props}>
    {separateTexts(children)}
  </Text>
);
