import type { KeyboardEvent } from 'react';
import type { TextProps } from 'react-native';
import { isTypingKey, TYPING_MODIFIERS } from '@/services/device/input/collectTyping.web';
import { isCheckable, type PressRole, type UsePlatformPress } from './platformPress.types';

// Makes the app's controls work in browsers, and ignores presses that the user didn't intend.

const ARROW_STEPS: Record<string, number | undefined> = {
  ArrowLeft: -1,
  ArrowUp: -1,
  ArrowRight: 1,
  ArrowDown: 1,
};

/** Each role allows only one attribute for "selected". */
function selectedAttribute(role: PressRole) {
  if (isCheckable(role)) return 'aria-checked';
  if (role === 'tab' || role === 'option') return 'aria-selected';
  return role === 'button' ? 'aria-pressed' : 'aria-current';
}

function focusNeighbour(control: HTMLElement, role: string, step: number) {
  const group = control.closest(role === 'button' ? '[role=toolbar]' : '[role=radiogroup], [role=tablist]');
  const peers = [...(group?.querySelectorAll<HTMLElement>(`[role=${role}]:not([aria-disabled=true])`) ?? [])];
  const neighbour = peers.at((peers.indexOf(control) + step) % peers.length);
  neighbour?.focus();
  return neighbour !== undefined;
}

/** Handles the keys that native controls support, which React Native for Web does only for buttons. */
function onKeyDown(event: KeyboardEvent<HTMLElement>) {
  const { key, currentTarget: control } = event;
  const role = control.getAttribute('role');
  if (event.target !== control || !role) return;

  const step = ARROW_STEPS[key];
  if (role !== 'button' && key === (role === 'link' ? 'Enter' : ' ')) {
    event.preventDefault();
    if (!event.repeat) control.click();
  } else if (step && focusNeighbour(control, role, step)) {
    event.preventDefault();
  }
}

/** A trembling finger repeats a press within this time. Nobody reads a question so quickly. */
const REPEATED_WITHIN_MS = 400;

const canBeTypedIn = (target: EventTarget | null) =>
  target instanceof HTMLElement && (target.isContentEditable || /^(INPUT|TEXTAREA)$/.test(target.tagName));

/** The focused control, if the last key was a letter. Null for a text field. */
let typedOn: EventTarget | null = null;
const resetTypedOn = () => {
  typedOn = null;
};

/** Ignores a space or Enter after a letter outside of a field: the user has left the field by mistake, and types on. */
function ignorePressWhileTyping(event: globalThis.KeyboardEvent) {
  const { key, target: control } = event;
  if (TYPING_MODIFIERS.includes(key)) return;
  const isPress = key === ' ' || key === 'Enter';
  if (isPress && control === typedOn) {
    event.preventDefault();
    event.stopPropagation();
  }
  typedOn = !isPress && !canBeTypedIn(control) && isTypingKey(event) ? control : null;
}
window.addEventListener('keydown', ignorePressWhileTyping, true);
window.addEventListener('pointerdown', resetTypedOn, true);

/** The control that was last pressed with a key, and its name then. Other keys reset this. */
let lastKeyPress: { control: EventTarget | null; name: unknown; at: number } | undefined;

/**
 * Ignores a held or quickly repeated key after the focus has moved or the control's name has changed. It could press a
 * button in a dialog that the first press has opened.
 */
function ignoreRepeatedKey(event: Event & Partial<globalThis.KeyboardEvent>) {
  const { key, repeat, target: control, timeStamp: at } = event;
  // On a screen's frame or a scroll view, a space presses nothing.
  if (key === ' ' && control instanceof Element && control.matches('[data-catches-focus]')) return;
  const isPress = key === 'Enter' || (key === ' ' && !canBeTypedIn(control));
  if (!isPress) {
    lastKeyPress = undefined;
    return;
  }
  const name = control instanceof Element && control.ariaLabel;
  const isElsewhere = lastKeyPress && (control !== lastKeyPress.control || name !== lastKeyPress.name);
  if (lastKeyPress && isElsewhere && (repeat || at - lastKeyPress.at < REPEATED_WITHIN_MS)) {
    event.preventDefault();
    event.stopPropagation();
  } else {
    lastKeyPress = { control, name, at };
  }
}
window.addEventListener('keydown', ignoreRepeatedKey, true);

/** If the mouse slips during a press, the browser selects a letter, and React Native for Web drops the press. */
function preventSelection(event: Event) {
  if (document.querySelector('[data-touch-area]:active')) event.preventDefault();
}
window.addEventListener('selectstart', preventSelection, true);

/**
 * Shows an icon button's label as a tooltip (`title`). Removes it when the mouse leaves, because a screen reader may
 * read both, and at a press, which may change what the button does.
 */
function showIconName({ type, pointerType, target }: PointerEvent) {
  const control = (target as Element).closest<HTMLElement>('[data-touch-area]');
  const isIcon = control?.firstElementChild?.tagName === 'svg' && !control.textContent;
  if (isIcon && type === 'pointermove' && pointerType === 'mouse') control.title = control.ariaLabel ?? '';
  else control?.removeAttribute('title');
}
for (const type of ['pointermove', 'pointerdown', 'pointerout'] as const)
  document.addEventListener(type, showIconName);

// A busy control stays enabled, or it would lose the keyboard focus.
export const usePlatformPress: UsePlatformPress = ({
  role,
  selected,
  disabled,
  busy,
  hitSlop,
  onLayout,
}) => ({
  role: role === 'imagebutton' ? 'button' : role,
  disabled: disabled && !busy,
  onLayout,
  onKeyDown,
  [selectedAttribute(role)]: isCheckable(role) ? (selected ?? false) : selected,
  // Browsers have no `hitSlop`. With this attribute, a rule in public/index.html enlarges the touch area.
  dataSet: hitSlop === 0 ? undefined : { touchArea: '' },
});

const linkProps = { role: 'link', tabIndex: 0, onKeyDown } as const;

export const textLinkProps: TextProps = linkProps;
