import { StyleSheet } from 'react-native';
import { QuestionTextInput } from '@/chat/screen/components/list/QuestionTextInput';
import { useTheme } from '@/theme/ThemeProvider';
import type { TextInputProps } from '@/ui/controls/TextInput';

type Props = Omit<TextInputProps, 'ref' | 'style'> & {
  value: string;
  onChangeText: (text: string) => void;
  /** Room at the field's end for a control of the caller's. */
  rightInset?: number;
};

export function useFieldStyle() {
  const { colors } = useTheme();
  return [styles.field, { backgroundColor: colors.inputSurface, borderColor: colors.border }];
}

export function QuestionVoiceInput({ rightInset = 0, ...field }: Props) {
  return (
    <QuestionTextInput
      multiline
      {...field}
      style={[useFieldStyle(), styles.lines, { paddingRight: rightInset + 12 }]}
    />
  );
}

const styles = StyleSheet.create({
  field: { minHeight: 46, paddingHorizontal: 12, paddingVertical: 10, borderRadius: 12, borderWidth: 1 },
  lines: { minHeight: 68, textAlignVertical: 'top' },
});
