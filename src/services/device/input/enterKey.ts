import { useEffect, useEffectEvent, useState } from 'react';
import type { TextInputProps } from 'react-native';

/** Whether Enter removes the focus from a single-line field. Undefined is the default. Only browsers set it. */
export const enterLeavesField: boolean | undefined = undefined;

type Submit = NonNullable<TextInputProps['onSubmitEditing']>;
type SubmitEvent = Parameters<Submit>[0];

/**
 * Delays `onSubmitEditing` until the latest text has been rendered. On an iPhone, the return key may also correct the
 * last word, and a busy app receives the last letters late: both would be missing.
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

/** Phones ignore `sendOnEnter`, because their keyboards show that Enter adds a line. */
export const keyPressHandler = (onKeyPress: TextInputProps['onKeyPress'], _sendOnEnter?: () => unknown) =>
  onKeyPress;
