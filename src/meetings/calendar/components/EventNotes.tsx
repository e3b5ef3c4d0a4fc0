/*
 * Lets the user write notes on an event and save them. The text lives in the caller's form, so
 * typing goes into `form` and comes back as `notes`, and the component keeps no state of its own.
 * Saving first compares the service's notes with those the form started from, so that notes saved
 * elsewhere aren't overwritten.
 */
import Check from 'lucide-react-native/icons/check';
import NotebookPen from 'lucide-react-native/icons/notebook-pen';
import { StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { haptics } from '@/services/device/system/haptics';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import type { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { Row } from '@/ui/Row';
import { MAX_NOTES_LENGTH } from '../data/eventDetails';
import { EventSection } from './EventSection';

type EventNotesProps = {
  /** The notes that the service has. */
  stored: string;
  /**
   * Shared with the sheet, which reads from it whether there are unsaved notes.
   */
  form: ReturnType<typeof useUnsentForm<{ notes: string }>>;
  onSave: (notes: string) => Promise<unknown>;
};

export function EventNotes({ stored, form, onSave }: EventNotesProps) {
  const { text, formatNumber } = useCopy(getMeetingDetailCopy);
  const isCompact = useIsCompact();
  const { notes } = form.fields;
  // Typing past the limit is possible. It turns the counter red and disables the button until the
  // text is short enough.
  const isTooLong = notes.length > MAX_NOTES_LENGTH;
  const failure = text('calendar.saveNotesFailed');

  async function save() {
    // Another device may have saved other notes since the user began to write.
    const isKnown = stored.trim() === form.before.notes?.trim() || notes.includes(stored);
    // If the form started from "A", the service now has "B" and the user wrote "A1", this makes
    // "B", an empty line and "A1". A second attempt finds "B" in the text and doesn't add it
    // again. Empty stored notes are part of any text, so nothing is added for them.
    if (!isKnown) form.change({ notes: `${stored}\n\n${notes}` });
    // The text to send comes from the form's argument, as `notes` is still the value from before
    // the change above.
    const isSaved = await form.save(
      ({ notes: written = '' }) => onSave(written.trim()),
      () => failure,
    );
    if (isSaved) haptics.success();
  }

  // Changed notes show the button, unchanged ones the saved mark, and blank ones nothing.
  const state = (
    <Row gap={4} style={styles.state}>
      {form.isChanged ? (
        <Button
          label={text('action.save')}
          busy={form.isSaving}
          disabled={isTooLong}
          haptic="lightImpact"
          onPress={() => void save()}
        />
      ) : notes.trim() ? (
        <>
          <Icon source={Check} size={14} color="success" />
          <Text role="status" size={13} weight="medium" color="success">
            {text('calendar.saved')}
          </Text>
        </>
      ) : null}
    </Row>
  );

  return (
    <EventSection icon={NotebookPen} title={text('calendar.yourNotes')} trailing={state}>
      <TextField
        multiline
        growsWithText
        value={notes}
        onChangeText={(written) => form.change({ notes: written })}
        placeholder={text('calendar.notesPlaceholder')}
        accessibilityLabel={text('calendar.yourNotes')}
        error={form.hasFailed ? failure : undefined}
        focusColor="primary"
        scrollEnabled={false}
        style={styles.notes}
      />
      <Row gap={isCompact ? 2 : 12} stacked={isCompact} style={styles.below}>
        <Text size={12} color="mutedForeground" align="start" style={styles.hint}>
          {text('calendar.notesHint')}
        </Text>
        <Text size={12} color={isTooLong ? 'destructive' : 'mutedForeground'} align="start">
          {`${formatNumber(notes.length)}/${formatNumber(MAX_NOTES_LENGTH)}`}
        </Text>
      </Row>
    </EventSection>
  );
}

const styles = StyleSheet.create({
  // As high as the button, so that the field doesn't move when the button appears.
  state: { minHeight: 44 },
  notes: { minHeight: 120 },
  below: { justifyContent: 'space-between' },
  hint: { flexShrink: 1 },
});
