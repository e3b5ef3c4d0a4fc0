import {
  Children,
  cloneElement,
  Fragment,
  isValidElement,
  type PropsWithChildren,
  type ReactNode,
} from 'react';

/**
 * Puts a text into an element of its own. When a browser translates the page, it replaces texts. React can then still
 * update the only text of an element, but fails if it has to change, move or remove a text next to others.
 */
export const TextRun = ({ children }: { children: string | number }) => <span>{children}</span>;

const isWords = (child: ReactNode) => typeof child === 'string' || typeof child === 'number';

/** Joins texts into one if there is nothing else. Otherwise, puts each text into an element of its own. */
export function separateTexts(children: ReactNode): ReactNode {
  if (typeof children !== 'object') return children;
  const parts = Children.toArray(children);
  if (parts.every(isWords)) return parts.join('');
  return Children.map(children, (child) => {
    if (isWords(child)) return <TextRun>{child}</TextRun>;
    const isGroup = isValidElement<PropsWithChildren>(child) && child.type === Fragment;
    return isGroup ? cloneElement(child, undefined, separateTexts(child.props.children)) : child;
  });
}
