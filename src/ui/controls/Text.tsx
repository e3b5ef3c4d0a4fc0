import { type ComponentPropsWithRef, createContext, useContext } from 'react';
import { Text as NativeText, StyleSheet } from 'react-native';
import { saysLiveTexts } from '@/services/device/screen/announce';
import { shorten } from '@/services/shorten';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { Announcement, readText } from './Announcement';
import { textLinkProps } from './platformPress';
import { separateTexts } from './TextRun';
import { type Typography, typeset } from './typography';

export type TextProps = ComponentPropsWithRef<typeof NativeText> &
  Typography & {
    /** "start" is where the interface's language begins. Without it a text follows its own script. */
    align?: 'start' | 'center' | 'end';
  };

const IsInsideText = createContext(false);

/** Arabic, Devanagari and Bengali letters join in one line, which spacing would cut into pieces. */
const JOINED_SCRIPT = /[\u0600-\u06ff\u0900-\u09ff]/;

/** In points. Larger ones are the titles of screens and windows. */
const LARGEST_SECTION_HEADING = 17;

/** More than any line shows. A text is laid out whole, however few of its lines are to be seen. */
const LONGEST_LINE = 1000;

const withoutUnseen = (content: TextProps['children'], lines?: number) =>
  typeof content === 'string' && lines ? shorten(content, lines * LONGEST_LINE) : content;

/**
 * The app's text, in the user's font and size: 15 points, regular and in the foreground colour unless told
 * otherwise. Give sizes as they are designed; it multiplies them itself. With `onPress` it is a link.
 *
 * A heading stands below its screen's title if it is as small as text; `aria-level` tells of one that doesn't.
 *
 * With the role "alert" or "status" screen readers say it when it comes and when it changes, with `aria-live`
 * alone only when it changes.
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
  const set = typeset(
    theme,
    { size, lineHeight, weight, color, scaled },
    StyleSheet.flatten(style),
    isNested,
  );
  if (set.letterSpacing && JOINED_SCRIPT.test(readText(children))) set.letterSpacing = 0;
  const start = reading.text.textAlign;
  const sides = { start, center: 'center', end: start === 'left' ? 'right' : 'left' } as const;

  const content = separateTexts(children);
  const isSection = text.role === 'heading' && (size ?? 15) <= LARGEST_SECTION_HEADING;

  const drawn = (
    <NativeText
      // A text that is drawn already doesn't follow a change of the device's text size.
      key={theme.systemFontScale}
      {...(text.onPress && textLinkProps)}
      {...(isSection && { 'aria-level': 2 })}
      {...text}
      aria-live={saysLiveTexts ? live : undefined}
      style={align ? { ...set, textAlign: sides[align] } : set}
    >
      {typeof content === 'object' ? (
        <IsInsideText value>{content}</IsInsideText>
      ) : (
        withoutUnseen(content, text.numberOfLines)
      )}
    </NativeText>
  );
  const isNews = text.role === 'alert' || text.role === 'status';
  if (saysLiveTexts || !(isNews || live)) return drawn;
  return (
    <>
      {drawn}
      <Announcement text={text['aria-label'] ?? readText(children)} changesOnly={!isNews} />
    </>
  );
}
