import {
  Children,
  cloneElement,
  Fragment,
  isValidElement,
  type PropsWithChildren,
  type ReactNode,
} from 'react';

/**
 * An element for a text that has siblings. A browser that translates the page replaces texts, and React then fails to
 * change or remove one that isn't alone in its element.
 */
export const TextRun = ({ children }: { children: string | number }) => <span>{children}</span>;

const isWords = (child: ReactNode) => typeof child === 'string' || typeof child === 'number';

/** Joins texts into one. If there are elements among them, puts each text into a `TextRun` instead. */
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
