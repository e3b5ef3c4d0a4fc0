import { useEffect, useEffectEvent, useState } from 'react';
import type { TextInputProps } from 'react-native';

/** Whether Enter takes the focus out of a field of one line; undefined leaves it to the platform. */
export const enterLeavesField: boolean | undefined = undefined;

type Submit = NonNullable<TextInputProps['onSubmitEditing']>;
type SubmitEvent = Parameters<Submit>[0];

/**
 * For `onSubmitEditing`. Phones tell of the text and of the return key in one turn, before that text is drawn: an
 * iPhone's key corrects the last word, and a busy app hears late of the last letters.
 */
export function useSubmitWithText(onSubmit: Submit | undefined): Submit | undefined {
  const [submitted, setSubmitted] = useState<SubmitEvent>();
  const submit = useEffectEvent((event: SubmitEvent) => onSubmit?.(event));
  useEffect(() => {
    if (submitted) submit(submitted);
  }, [submitted]);
  // React Native empties the event itself once it has been handled.
  return onSubmit && ((event) => setSubmitted({ ...event }));
}

/** For `onKeyPress`. On phones Enter adds a line, as their keyboards show it. */
export const pressKey = (onKeyPress: TextInputProps['onKeyPress'], _onEnter?: () => unknown) => onKeyPress;
