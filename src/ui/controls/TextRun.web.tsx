import {
  Children,
  cloneElement,
  Fragment,
  isValidElement,
  type PropsWithChildren,
  type ReactNode,
} from 'react';

/**
 * A browser that translates the page puts elements of its own in place of the texts. React still finds a text that
 * is all that its element holds; of any other it would change, move and remove what is no longer in the page.
 */
export const TextRun = ({ children }: { children: string | number }) => <span>{children}</span>;

const isWords = (child: ReactNode) => typeof child === 'string' || typeof child === 'number';

/** Makes one text of the children, or gives each text among them an element. */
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
