import Check from 'lucide-react-native/icons/check';
import NotebookPen from 'lucide-react-native/icons/notebook-pen';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';
import { MAX_NOTES_LENGTH } from '../data/eventDetails';
import { EventSection } from './EventSection';

type EventNotesProps = {
  /** Read once: a refresh of the events must not touch what is being typed. */
  initialNotes: string;
  onSave: (notes: string) => Promise<unknown>;
};

export function EventNotes({ initialNotes, onSave }: EventNotesProps) {
  const { text, formatNumber } = useCopy(getMeetingDetailCopy);
  const isCompact = useIsCompact();
  const [notes, setNotes] = useState(initialNotes);
  const [saved, setSaved] = useState(initialNotes.trim());
  const isTooLong = notes.length > MAX_NOTES_LENGTH;
  const trimmed = notes.trim();

  const [isSaving, save] = useSingleFlight(() =>
    onSave(trimmed).then(
      () => {
        setSaved(trimmed);
        haptics.success();
      },
      (error) => {
        console.warn('[CalendarEvent] Failed to save notes:', error);
        showAlert(text('calendar.saveNotesFailed'));
      },
    ),
  );

  const state = (
    <Row gap={4} style={styles.state}>
      {trimmed !== saved ? (
        <Button
          label={text('action.save')}
          busy={isSaving}
          disabled={isTooLong}
          haptic="lightImpact"
          onPress={() => save()}
        />
      ) : saved ? (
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
        value={notes}
        onChangeText={setNotes}
        placeholder={text('calendar.notesPlaceholder')}
        accessibilityLabel={text('calendar.yourNotes')}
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
  // As high as the button, so that the field doesn't jump at the first letter.
  state: { minHeight: 44 },
  notes: { minHeight: 120 },
  below: { justifyContent: 'space-between' },
  hint: { flexShrink: 1 },
});
