import { openWebPage } from './webPage';

type Click = Pick<MouseEvent, 'button' | 'ctrlKey' | 'metaKey' | 'preventDefault'>;

/** A click with Ctrl, Cmd or the middle button opens the address in a new tab. */
export const pressOrNewTab = (address: string, onPress: () => void) => ({
  onPress(press: unknown) {
    const { ctrlKey, metaKey } = press as Click;
    if (ctrlKey || metaKey) void openWebPage(address);
    else onPress();
  },
  onAuxClick: ({ button }: Click) => void (button === 1 && openWebPage(address)),
  // The browser would scroll with the mouse until the next click.
  onMouseDown: (click: Click) => void (click.button === 1 && click.preventDefault()),
});
