/*
 * Shows a meeting's summary, folds a long one, and lets a user with edit rights change it in a
 * bottom sheet. Pressing the text mounts the editor, whose form is keyed by the meeting and shared
 * by the sheet and its fields. Saving hands that form a reader for the newest stored summary. If
 * the reader finds a text that the user hasn't seen, it throws, and the sheet shows that text so
 * that the next try can replace it knowingly. A successful save closes the sheet.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import type { MeetingRecord } from '@/meetings/data/meeting';
import { refetchIfDeleted, useUpdateMeeting } from '@/meetings/data/meetings';
import { fetchNewestMeeting } from '@/meetings/data/meetingsApi';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { hasMouse } from '@/services/device/input/focusOnDesktop';
import { haptics } from '@/services/device/system/haptics';
import { Button } from '@/ui/controls/Button';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { SummaryLink } from './SummaryLink';

const FOLDED_LINES = 7;
/**
 * Counts characters, not lines: 320 characters are shown in full, even with many line breaks,
 * while 321 are cut to 7 lines.
 */
const MAX_UNFOLDED_CHARACTERS = 320;

export function SummaryText({ meeting, canEdit }: { meeting: MeetingRecord; canEdit: boolean }) {
  const { text } = useCopy(getMeetingDetailCopy);
  const uiText = useIosUiCopy(meetingTexts);
  const [isExpanded, setExpanded] = useState(false);
  const [isEditing, setEditing] = useState(false);
  // Null and '' are treated alike: both show the placeholder text, and both open the editor with
  // an empty field.
  const summary = meeting.summary ?? '';
  const shown = summary || text('detail.noSummary');
  const isLong = summary.length > MAX_UNFOLDED_CHARACTERS;

  // A short summary has no "Show more", so it is never cut.
  const summaryText = (
    <Text
      // On phones, a selectable text would take the presses of its button.
      selectable={hasMouse() || undefined}
      size={16}
      lineHeight={25}
      color={summary ? 'foreground' : 'mutedForeground'}
      numberOfLines={isLong && !isExpanded ? FOLDED_LINES : undefined}
    >
      {shown}
    </Text>
  );

  return (
    <View>
      {canEdit ? (
        <Pressable
          accessibilityLabel={`${text('detail.editSummary')}: ${shown}`}
          // Browsers allow no selection in a control with an enlarged touch area.
          hitSlop={0}
          onPress={() => setEditing(true)}
        >
          {summaryText}
        </Pressable>
      ) : (
        summaryText
      )}
      {isLong ? (
        <SummaryLink
          label={uiText(isExpanded ? 'Show less' : 'Show more')}
          onPress={() => setExpanded(!isExpanded)}
        />
      ) : null}
      {isEditing ? (
        <SummaryEditor meetingId={meeting.id} summary={summary} onClose={() => setEditing(false)} />
      ) : null}
    </View>
  );
}

type SummaryEditorProps = { meetingId: string; summary: string; onClose: () => void };

function SummaryEditor({ meetingId, summary, onClose }: SummaryEditorProps) {
  const { text } = useCopy(getMeetingDetailCopy);
  // The form lives here rather than in SummaryFields because the sheet needs it too, for its
  // unsaved state and for discarding.
  const form = useUnsentForm(meetingId, 'summary', { summary });
  return (
    <BottomSheet
      visible
      avoidKeyboard
      title={text('detail.editSummary')}
      // "storedOnDevice": the text survives a restart, so a browser needn't ask before it closes the page.
      unsaved={form.isChanged && !form.isSaving && 'storedOnDevice'}
      onDiscard={form.discard}
      onClose={onClose}
    >
      <SummaryFields meetingId={meetingId} form={form} />
    </BottomSheet>
  );
}

/**
 * Has its own class so that instanceof can tell a conflict from a failed request, which gets a
 * different message.
 */
class SummaryChanged extends Error {}

type SummaryFieldsProps = {
  meetingId: string;
  form: ReturnType<typeof useUnsentForm<{ summary: string }>>;
};

function SummaryFields({ meetingId, form }: SummaryFieldsProps) {
  const { text } = useCopy(getMeetingDetailCopy);
  const { close } = useSheetActions();
  const { mutateAsync: update } = useUpdateMeeting();
  /** A summary that was saved elsewhere meanwhile. */
  const [otherSummary, setOtherSummary] = useState<string | null>(null);

  /** Throws if a summary was saved elsewhere that the sheet hasn't shown yet. */
  async function readLatest() {
    const summary = (await refetchIfDeleted(meetingId, fetchNewestMeeting(meetingId))).meeting.summary ?? '';
    // An earlier try may have saved the user's own text.
    const knownToUser = [form.before.summary, form.fields.summary.trim(), otherSummary];
    // Example: the sheet opened with "A", the user typed "B", and "C" is stored by now. The first
    // try throws and shows "C". On the next try "C" is in the list, so "B" may replace it, but a
    // newer "D" would throw again. While otherSummary is null it matches nothing, because the
    // summary read above is a string.
    if (!knownToUser.includes(summary)) {
      setOtherSummary(summary);
      throw new SummaryChanged();
    }
    return { summary };
  }

  // A conflict has its own alert below the field, so the field must not report a failed save as
  // well.
  const hasConflict = form.error instanceof SummaryChanged;

  // An unchanged form counts as saved: nothing is sent, and the sheet just closes. The text is
  // trimmed on sending, so one of only spaces is stored as ''. readLatest trims as well, or the
  // user's own saved text would look like someone else's.
  async function save() {
    const isSaved =
      !form.isChanged ||
      (await form.save(
        ({ summary }) => update({ id: meetingId, summary: summary.trim() }),
        (error) =>
          text(error instanceof SummaryChanged ? 'detail.summaryChanged' : 'detail.saveSummaryFailed'),
        { loadLatest: readLatest },
      ));
    // After a failed save the sheet stays open, so that the user can read the error and try again.
    if (!isSaved) return;
    haptics.success();
    close();
  }

  return (
    <View style={styles.editor}>
      <TextField
        multiline
        autoFocus
        value={form.fields.summary}
        onChangeText={(summary) => form.change({ summary })}
        accessibilityLabel={text('detail.summary')}
        error={form.hasFailed && !hasConflict ? text('detail.saveSummaryFailed') : undefined}
        lineHeight={22}
        style={styles.field}
      />
      {otherSummary === null ? null : (
        <>
          <Text role="alert" size={14} color="destructive" align="start">
            {text('detail.summaryChanged')}
          </Text>
          <Text selectable size={14} lineHeight={21} align="start">
            {otherSummary}
          </Text>
        </>
      )}
      <Button size="large" label={text('action.save')} busy={form.isSaving} onPress={() => void save()} />
    </View>
  );
}

const styles = StyleSheet.create({ editor: { gap: 14, paddingHorizontal: 12 }, field: { height: 200 } });
