import type { MouseEvent } from 'react';
import type { TextStyle } from 'react-native';
import { useMarkdown } from '../MarkdownContext';
import type { LinkTextProps } from './LinkText.types';

const opensInBrowser = (href = '') => /^(?:https?|mailto|tel):/i.test(href);

/** An `a` element, so that the browser shows the link's address and its usual menu for links. */
export function LinkText({ href, children }: LinkTextProps) {
  const { styles, openLink, blockRef } = useMarkdown();
  // A document knows where its headings are, and follows links to them. A reply doesn't.
  const isFollowed = opensInBrowser(href) || (blockRef && href?.startsWith('#'));
  const { color, textDecorationLine = 'none' }: TextStyle = styles.link;
  const open = (event: MouseEvent) => {
    event.preventDefault();
    event.stopPropagation();
    if (href) openLink(href);
  };
  return (
    <a
      href={isFollowed ? href : undefined}
      target="_blank"
      rel="noopener noreferrer"
      onClick={open}
      style={{ color: String(color), textDecorationLine }}
    >
      {children}
    </a>
  );
}
