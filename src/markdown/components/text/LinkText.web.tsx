import type { MouseEvent } from 'react';
import { useMarkdown } from '../MarkdownContext';
import type { LinkTextProps } from './LinkText.types';

const isOrdinary = (href = '') => /^(?:https?|mailto|tel):/i.test(href);

/** A real link, so that the browser shows where it leads and offers what it offers for links. */
export function LinkText({ href, children }: LinkTextProps) {
  const { colors, openLink } = useMarkdown();
  const open = (event: MouseEvent) => {
    event.preventDefault();
    event.stopPropagation();
    if (href) openLink(href);
  };
  return (
    <a
      href={isOrdinary(href) ? href : undefined}
      target="_blank"
      rel="noopener noreferrer"
      onClick={open}
      style={{ color: colors.info, textDecoration: 'none' }}
    >
      {children}
    </a>
  );
}
