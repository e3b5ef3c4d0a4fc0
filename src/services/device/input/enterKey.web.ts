import type { TextInputProps } from 'react-native';

/** A keyboard on the screen goes away with the focus. With a real one, the next letters would go nowhere. */
export const enterLeavesField = matchMedia('(pointer: coarse)').matches ? undefined : false;

/** A browser's text is drawn before its next key. */
export const useSubmitWithText = (onSubmit: TextInputProps['onSubmitEditing']) => onSubmit;
