import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import type { MeetingRecord } from '@/meetings/data/meeting';
import { useUpdateMeeting } from '@/meetings/data/meetings';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { Button } from '@/ui/controls/Button';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { SummaryLink } from './SummaryLink';

const FOLDED_LINES = 7;
const FOLDS_FROM = 320;

/** The written summary. A press edits it. */
export function SummaryText({ meeting, canEdit }: { meeting: MeetingRecord; canEdit: boolean }) {
  const { text } = useCopy(getMeetingDetailCopy);
  const uiText = useIosUiCopy(meetingTexts);
  const [isExpanded, setExpanded] = useState(false);
  const [isEditing, setEditing] = useState(false);
  const summary = meeting.summary ?? '';
  const isLong = summary.length > FOLDS_FROM;

  // One that can't be unfolded is never cut, however many lines large text makes of it.
  const words = (
    <Text size={16} lineHeight={25} numberOfLines={isLong && !isExpanded ? FOLDED_LINES : undefined}>
      {summary}
    </Text>
  );

  return (
    <View>
      {canEdit ? (
        <Pressable
          accessibilityLabel={`${text('detail.editSummary')}: ${summary}`}
          onPress={() => setEditing(true)}
        >
          {words}
        </Pressable>
      ) : (
        words
      )}
      {isLong ? (
        <SummaryLink
          label={uiText(isExpanded ? 'Show less' : 'Show more')}
          onPress={() => setExpanded(!isExpanded)}
        />
      ) : null}
      <BottomSheet
        visible={isEditing}
        avoidKeyboard
        title={text('detail.editSummary')}
        onClose={() => setEditing(false)}
      >
        <SummaryEditor meetingId={meeting.id} summary={summary} />
      </BottomSheet>
    </View>
  );
}

function SummaryEditor({ meetingId, summary }: { meetingId: string; summary: string }) {
  const { text } = useCopy(getMeetingDetailCopy);
  const { close } = useSheetActions();
  const updating = useUpdateMeeting();
  const [draft, setDraft] = useState(summary);

  const save = () =>
    updating.mutate(
      { id: meetingId, summary: draft.trim() },
      {
        onSuccess() {
          haptics.success();
          close();
        },
        onError: () => showAlert(text('status.error'), text('detail.saveSummaryFailed')),
      },
    );

  return (
    <View style={styles.editor}>
      <TextField
        multiline
        autoFocus
        value={draft}
        onChangeText={setDraft}
        accessibilityLabel={text('detail.summary')}
        lineHeight={22}
        style={styles.field}
      />
      <Button size="large" label={text('action.save')} busy={updating.isPending} onPress={save} />
    </View>
  );
}

const styles = StyleSheet.create({ editor: { gap: 14, paddingHorizontal: 12 }, field: { height: 200 } });
