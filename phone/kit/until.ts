import { screen } from '@testing-library/react-native';
import { inspectScreen } from './complaints';
import { setTimeout } from './phoneTimers';

const PAUSE_MS = 40;
/** Counts tries instead of time, because compiling a screen can block a first run for long. */
const TRIES = 400;

/**
 * Waits until `look` returns something, and then checks the screen for what phones can't show. Otherwise the error
 * contains the screen's texts.
 */
export async function until<Found>(
  what: string,
  look: () => Found | Promise<Found>,
): Promise<NonNullable<Found>> {
  const failure = new Error();
  for (let tried = 0; tried < TRIES; tried++) {
    const found = await look();
    if (found) {
      inspectScreen();
      return found;
    }
    await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
  }
  failure.message = `Waited in vain for ${what}. On the screen:\n${describeScreen().slice(-4000)}`;
  throw failure;
}

function describeScreen() {
  const words = screen.UNSAFE_root.findAll(({ type }) => typeof type === 'string').flatMap(
    ({ props, children }) => {
      const label = props.accessibilityLabel ?? props['aria-label'];
      return [...(label ? [`[${label}]`] : []), ...children.filter((child) => typeof child === 'string')];
    },
  );
  return words.join(' · ');
}
