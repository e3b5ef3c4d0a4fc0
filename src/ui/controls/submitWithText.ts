import type { TextInputProps } from 'react-native';

/** For `onSubmitEditing`: only iOS tells of it before the text that it belongs to. */
export const useSubmitWithText = (onSubmit: TextInputProps['onSubmitEditing']) => onSubmit;
