import {
  Children,
  isValidElement,
  type PropsWithChildren,
  type ReactNode,
  use,
  useEffect,
  useRef,
} from 'react';
import { announce } from '@/services/device/screen/announce';
import { ScreenOnTop } from '../overlay/layers';

type Props = {
  text: string;
  /** What it says at first is no news. */
  changesOnly?: boolean;
};

/** Has a screen reader say a text once, when the user sees it. */
export function Announcement({ text, changesOnly = false }: Props) {
  const isSeen = use(ScreenOnTop);
  const said = useRef(changesOnly ? text : '');
  useEffect(() => {
    if (!isSeen || said.current === text) return;
    said.current = text;
    if (text) announce(text);
  }, [isSeen, text]);
  return null;
}

/** The words among the children, as far as they stand there and aren't drawn from other properties. */
export const readText = (node: ReactNode, between = ''): string =>
  Children.toArray(node)
    .map((child) =>
      isValidElement<PropsWithChildren>(child) ? readText(child.props.children) : String(child),
    )
    .join(between);
