import { useEffect, useEffectEvent, useState } from 'react';
import type { TextInputProps } from 'react-native';

type Submit = NonNullable<TextInputProps['onSubmitEditing']>;
type SubmitEvent = Parameters<Submit>[0];

/** The return key corrects the last word, too, and iOS tells of both before the corrected text is drawn. */
export function useSubmitWithText(onSubmit: Submit | undefined): Submit | undefined {
  const [submitted, setSubmitted] = useState<SubmitEvent>();
  const submit = useEffectEvent((event: SubmitEvent) => onSubmit?.(event));
  useEffect(() => {
    if (submitted) submit(submitted);
  }, [submitted]);
  // React Native empties the event itself once it has been handled.
  return onSubmit && ((event) => setSubmitted({ ...event }));
}
