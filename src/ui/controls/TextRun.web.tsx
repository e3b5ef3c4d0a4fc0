import {
  Children,
  cloneElement,
  Fragment,
  isValidElement,
  type PropsWithChildren,
  type ReactNode,
} from 'react';

/**
 * Puts a text into an element of its own. A browser that translates the page replaces texts by its own elements. React
 * can still update a text that is the only child of its element. Any other text would no longer be in the page when
 * React tries to change, move or remove it.
 */
export const TextRun = ({ children }: { children: string | number }) => <span>{children}</span>;

const isWords = (child: ReactNode) => typeof child === 'string' || typeof child === 'number';

/** Joins the children into one text, or puts each text among them into an element of its own. */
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
