/*
 * Wraps the shared step input as the title field of a meeting form, with a fixed label and
 * placeholder, while the value and the handlers come from the caller.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { OptionalHint, StepField, StepInput } from '@/meetings/components/StepControls';
import { Icon } from '@/ui/controls/Icon';
import type { TextFieldProps } from '@/ui/controls/TextField';
import { getMeetingStepsCopy } from '../meetingSteps.copy';

/** With `showsPencil`, a pencil replaces "Optional" once there is a title. */
export function TitleField({ showsPencil, ...field }: TextFieldProps & { showsPencil?: boolean }) {
  const copy = useCopy(getMeetingStepsCopy);
  const pencil = (
    <View style={styles.pencil}>
      <Icon source={Pencil} size={14} color="mutedForeground" />
    </View>
  );
  // The spread comes first, so the placeholder, accessibility label and trailing element set here
  // win over those in `field`. A title of only spaces already counts as one and shows the pencil.
  return (
    <StepField label={copy.fieldTitle}>
      <StepInput
        {...field}
        placeholder={copy.nameMeeting}
        accessibilityLabel={copy.fieldTitle}
        trailing={showsPencil && field.value ? pencil : <OptionalHint />}
      />
    </StepField>
  );
}

const styles = StyleSheet.create({ pencil: { marginEnd: 14 } });
