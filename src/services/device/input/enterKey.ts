import { useEffect, useEffectEvent, useState } from 'react';
import type { TextInputProps } from 'react-native';

/**
 * Whether Enter removes the focus from a single-line field. Undefined is React Native's default, and means yes. Only
 * enterKey.web.ts may set it to false.
 */
export const enterLeavesField: boolean | undefined = undefined;

type Submit = NonNullable<TextInputProps['onSubmitEditing']>;
type SubmitEvent = Parameters<Submit>[0];

/**
 * Delays `onSubmitEditing` until the latest text has been rendered. Otherwise, its last letters could be missing, or
 * the correction that an iPhone makes at the return key.
 */
export function useSubmitWithText(onSubmit: Submit | undefined): Submit | undefined {
  const [submitted, setSubmitted] = useState<SubmitEvent>();
  const submit = useEffectEvent((event: SubmitEvent) => onSubmit?.(event));
  useEffect(() => {
    if (submitted) submit(submitted);
  }, [submitted]);
  // React Native clears the event after its handler has run, so this keeps a copy.
  return onSubmit && ((event) => setSubmitted({ ...event }));
}

/** Only browsers use `sendOnEnter`. A phone's keyboard shows that Enter adds a line. */
export const keyPressHandler = (onKeyPress: TextInputProps['onKeyPress'], _sendOnEnter?: () => unknown) =>
  onKeyPress;
