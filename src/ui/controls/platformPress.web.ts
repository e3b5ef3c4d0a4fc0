import type { KeyboardEvent } from 'react';
import type { TextProps } from 'react-native';
import { AROUND_LETTERS, isLetter } from '@/services/device/input/takeLetters.web';
import { isCheckable, type PressRole, type UsePlatformPress } from './platformPress.types';

const ARROW_STEPS: Record<string, number | undefined> = {
  ArrowLeft: -1,
  ArrowUp: -1,
  ArrowRight: 1,
  ArrowDown: 1,
};

/** Each role has one attribute in which it may say that it is chosen. */
function selectedAttribute(role: PressRole) {
  if (isCheckable(role)) return 'aria-checked';
  if (role === 'tab' || role === 'option') return 'aria-selected';
  return role === 'button' ? 'aria-pressed' : 'aria-current';
}

function focusNeighbour(control: HTMLElement, role: string, step: number) {
  const group = control.closest('[role=radiogroup], [role=tablist], [role=menu], [role=listbox]');
  const peers = [...(group?.querySelectorAll<HTMLElement>(`[role=${role}]:not([aria-disabled=true])`) ?? [])];
  const neighbour = peers.at((peers.indexOf(control) + step) % peers.length);
  neighbour?.focus();
  return neighbour !== undefined;
}

/** The keys that a browser gives its own controls, and React Native for Web only to buttons. */
function onKeyDown(event: KeyboardEvent<HTMLElement>) {
  const { key, currentTarget: control } = event;
  const role = control.getAttribute('role');
  if (event.target !== control || !role || role === 'button') return;

  const step = ARROW_STEPS[key];
  if (key === (role === 'link' ? 'Enter' : ' ')) {
    event.preventDefault();
    if (!event.repeat) control.click();
  } else if (step && focusNeighbour(control, role, step)) {
    event.preventDefault();
  }
}

/** Longer than between the presses of a trembling finger, and shorter than it takes to read a question. */
const REPEATED_WITHIN_MS = 400;

const canBeTypedIn = (target: EventTarget | null) =>
  target instanceof HTMLElement && (target.isContentEditable || /^(INPUT|TEXTAREA)$/.test(target.tagName));

/** What has just heard a letter, and can't write it. */
let writtenTo: EventTarget | null = null;
const forgetLetter = () => {
  writtenTo = null;
};

/** Tab has led out of a field, and its user writes on without a look: a space in the middle of letters is no press. */
function leaveWordsWhole(event: globalThis.KeyboardEvent) {
  const { key, target: control } = event;
  if (AROUND_LETTERS.includes(key)) return;
  const isPress = key === ' ' || key === 'Enter';
  if (isPress && control === writtenTo) {
    event.preventDefault();
    event.stopPropagation();
  }
  writtenTo = !isPress && !canBeTypedIn(control) && isLetter(event) ? control : null;
}
window.addEventListener('keydown', leaveWordsWhole, true);
window.addEventListener('pointerdown', forgetLetter, true);

/** What the last key has pressed, by the name that it had then. Any other key, such as Tab, moves on from there. */
let pressed: { control: EventTarget | null; name: unknown; at: number } | undefined;

/** A held or quickly repeated key stays with what it has pressed: it doesn't answer the dialog that it has opened. */
function keepToItsControl(event: Event & Partial<globalThis.KeyboardEvent>) {
  const { key, repeat, target: control, timeStamp: at } = event;
  // On a screen's frame and in what scrolls it presses nothing.
  if (key === ' ' && control instanceof Element && control.matches('[data-catches-focus]')) return;
  if (key !== 'Enter' && (key !== ' ' || canBeTypedIn(control))) {
    pressed = undefined;
    return;
  }
  const name = control instanceof Element && control.ariaLabel;
  const isElsewhere = pressed && (control !== pressed.control || name !== pressed.name);
  if (pressed && isElsewhere && (repeat || at - pressed.at < REPEATED_WITHIN_MS)) {
    event.preventDefault();
    event.stopPropagation();
  } else {
    pressed = { control, name, at };
  }
}
window.addEventListener('keydown', keepToItsControl, true);

/**
 * A hand that slips selects a letter, and React Native for Web drops a press that selects. In a browser's own buttons
 * no selection begins, and so in no other control.
 */
function keepPress(event: Event) {
  if (document.querySelector('[data-touch-area]:active')) event.preventDefault();
}
window.addEventListener('selectstart', keepPress, true);

/**
 * Browsers show the `title` of what the mouse rests on. An icon button has one only while the mouse moves over it: a
 * screen reader may read it after the label, which says the same, and a press may change what the button does.
 */
function nameIcon({ type, pointerType, target }: PointerEvent) {
  const control = (target as Element).closest<HTMLElement>('[data-touch-area]');
  const isIcon = control?.firstElementChild?.tagName === 'svg' && !control.textContent;
  if (isIcon && type === 'pointermove' && pointerType === 'mouse') control.title = control.ariaLabel ?? '';
  else control?.removeAttribute('title');
}
for (const type of ['pointermove', 'pointerdown', 'pointerout'] as const)
  document.addEventListener(type, nameIcon);

// A busy control stays enabled: a disabled one would drop the keyboard's focus.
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
  // Browsers know no `hitSlop`: a rule in public/index.html widens what bears this mark.
  dataSet: hitSlop === 0 ? undefined : { touchArea: '' },
});

const linkProps = { role: 'link', tabIndex: 0, onKeyDown } as const;

/** Makes a text that can be pressed a link. */
export const textLinkProps: TextProps = linkProps;
