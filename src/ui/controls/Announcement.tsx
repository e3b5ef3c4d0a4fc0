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
import { IsScreenOnTop } from '../overlay/layers';

type Props = {
  text: string;
  /** Skips the first text, and announces only changes. */
  changesOnly?: boolean;
};

/** Makes the screen reader say a text once, as soon as its screen is on top. */
export function Announcement({ text, changesOnly = false }: Props) {
  const isOnTop = use(IsScreenOnTop);
  const lastText = useRef(changesOnly ? text : '');
  useEffect(() => {
    if (!isOnTop || lastText.current === text) return;
    lastText.current = text;
    if (text) announce(text);
  }, [isOnTop, text]);
  return null;
}

/** Text in other props of a component isn't included. */
export const readText = (node: ReactNode, separator = ''): string =>
  Children.toArray(node)
    .map((child) =>
      isValidElement<PropsWithChildren>(child) ? readText(child.props.children) : String(child),
    )
    .join(separator);
