import { type ComponentPropsWithRef, createContext, useContext } from 'react';
import { Text as NativeText, StyleSheet } from 'react-native';
import { announcesLiveTexts } from '@/services/device/screen/announce';
import { shorten } from '@/services/shorten';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { Announcement, readText } from './Announcement';
import { textLinkProps } from './platformPress';
import { separateTexts } from './TextRun';
import { JOINED_SCRIPT, type Typography, typeset } from './typography';

export type TextProps = ComponentPropsWithRef<typeof NativeText> &
  Typography & {
    /**
     * "start" is the side on which the interface's language begins a line. By default, a text follows its own script.
     */
    align?: 'start' | 'center' | 'end';
  };

const IsInsideText = createContext(false);

/** In points. Larger headings are titles. */
const LARGEST_SECTION_HEADING = 17;

/** More characters than fit on any line. Longer text is cut, or the system would lay out all of it. */
const LONGEST_LINE = 1000;

const cutToLines = (content: TextProps['children'], lines?: number) =>
  typeof content === 'string' && lines ? shorten(content, lines * LONGEST_LINE) : content;

/**
 * The app's text, in the user's font and size. Pass sizes as designed: they are multiplied by the user's font size.
 * With `onPress`, the text is a link.
 *
 * A heading of 17 points or less is one level below the screen's title. `aria-level` sets another level.
 *
 * With the role "alert" or "status", screen readers say the text when it appears and when it changes. With `aria-live`
 * alone, only when it changes.
 */
export function Text({
  size,
  lineHeight,
  weight,
  color,
  scaled,
  align,
  style,
  children,
  'aria-live': live,
  ...text
}: TextProps) {
  const theme = useTheme();
  const isNested = useContext(IsInsideText);
  const reading = useReadingDirection();
  const textStyle = typeset(
    theme,
    { size, lineHeight, weight, color, scaled },
    StyleSheet.flatten(style),
    isNested,
  );
  if (textStyle.letterSpacing && JOINED_SCRIPT.test(readText(children))) textStyle.letterSpacing = 0;
  const start = reading.text.textAlign;
  const sides = { start, center: 'center', end: start === 'left' ? 'right' : 'left' } as const;

  // An object can contain other texts, and a string can't.
  const content = separateTexts(children);
  const isSection = text.role === 'heading' && (size ?? 15) <= LARGEST_SECTION_HEADING;

  const element = (
    <NativeText
      // An existing element ignores a change of the device's text size.
      key={theme.systemFontScale}
      {...(text.onPress && textLinkProps)}
      {...(isSection && { 'aria-level': 2 })}
      {...text}
      aria-live={announcesLiveTexts ? live : undefined}
      style={align ? { ...textStyle, textAlign: sides[align] } : textStyle}
    >
      {typeof content === 'object' ? (
        <IsInsideText value>{content}</IsInsideText>
      ) : (
        cutToLines(content, text.numberOfLines)
      )}
    </NativeText>
  );
  const isAnnounced = text.role === 'alert' || text.role === 'status';
  // Browsers announce such texts themselves. Phones need an `Announcement`.
  if (announcesLiveTexts || !(isAnnounced || live)) return element;
  return (
    <>
      {element}
      <Announcement text={text['aria-label'] ?? readText(children)} changesOnly={!isAnnounced} />
    </>
  );
}
