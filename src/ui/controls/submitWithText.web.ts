import type { TextInputProps } from 'react-native';

/** A browser's text is drawn before its next key. */
export const useSubmitWithText = (onSubmit: TextInputProps['onSubmitEditing']) => onSubmit;
