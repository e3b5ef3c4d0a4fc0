/*
 * Types a message into the chat's input and sends it, waiting for each control to be there before
 * using it.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { until } from './until';

/**
 * The type is compared as a string, which matches the host element by its name.
 */
export const findComposer = () =>
  until('the composer', () =>
    screen.UNSAFE_root.findAll(({ type, props }) => String(type) === 'TextInput' && props.multiline).find(
      ({ props }) => props.onChangeText,
    ),
  );

/** Sends a message as soon as the previous turn has ended. */
export async function say(text: string) {
  await until('the turn to end', () => screen.queryAllByLabelText(/^Stop the response/).length === 0);
  fireEvent.changeText(await findComposer(), text);
  // A button without an `accessibilityState` counts as enabled.
  const isEnabled = ({ props }: { props: { accessibilityState?: { disabled?: boolean } } }) =>
    !props.accessibilityState?.disabled;
  fireEvent.press(
    await until('the send button', () => screen.queryAllByLabelText('Send message').find(isEnabled)),
  );
}
