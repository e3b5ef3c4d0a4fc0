/*
 * Edits one speaker of a transcript in a bottom sheet: the label used in this meeting, and the
 * person behind it, who is picked from a list, newly entered or left unidentified. The whole form
 * lives here as a stored draft, and the mode decides which part of it is shown. The child
 * components read the form and send back partial changes, while the action buttons turn it into a
 * request. Closing the sheet discards the draft before the owner is told.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { SectionLabel, StepCard } from '@/meetings/components/StepControls';
import { useMeetingPeople } from '@/meetings/data/people';
import { useTheme } from '@/theme/ThemeProvider';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useLargeText } from '@/ui/hooks/useLargeText';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { assignedName, createForm, hasChanged, type SpeakerForm, switchMode } from '../data/speakerForm';
import type { TranscriptSpeaker } from '../data/transcript';
import { getSpeakerEditCopy } from '../speakerEdit.copy';
import { NewPersonFields } from './NewPersonFields';
import { PeoplePicker } from './PeoplePicker';
import { SpeakerActions, type SpeakerError } from './SpeakerActions';

type SpeakerEditProps = {
  meetingId: string;
  speaker: TranscriptSpeaker;
  /** Called with all speakers of the meeting after a change. */
  onSpeakerUpdated: (speakers: TranscriptSpeaker[]) => void;
  /**
   * The owner must unmount the sheet in response, since `visible` is constantly true below.
   */
  onClose: () => void;
};

/**
 * Gives the order of the segments. Each value also needs a text under `mode.` and a matching
 * branch in the body of the sheet.
 */
const MODES = ['existing', 'create', 'none'] as const;

/**
 * Lets the user rename a speaker, or say who it is. The sheet is open while it is mounted. Pass the speaker's key as
 * its `key`.
 */
export function SpeakerEditSheet({ meetingId, speaker, onSpeakerUpdated, onClose }: SpeakerEditProps) {
  const { text, formatNumber } = useCopy(getSpeakerEditCopy);
  const { colors } = useTheme();
  const isLarge = useLargeText();
  // Called here and not in the picker, which is mounted only in the mode 'existing'. Otherwise a
  // switch of mode would lose the search and the loaded people.
  const people = useMeetingPeople({ currentMeetingId: meetingId });
  // Built again from the speaker at each render. It is both the starting point of a new draft and
  // the baseline that `hasChanged` compares the form with.
  const initialForm = createForm(speaker);
  // The draft is identified by the meeting and the speaker's key together, so two speakers, or the
  // same key in two meetings, don't share one.
  const {
    fields: form,
    change,
    discard,
  } = useUnsentForm<SpeakerForm>(`speakers of ${meetingId}`, speaker.speaker_key, initialForm);
  // Kept above `SpeakerActions`, so the message outlasts a move of the buttons between the footer
  // and the body.
  const [error, setError] = useState<SpeakerError | null>(null);
  // Null while the form names nobody to assign. It controls the hint at the bottom about how many
  // turns will be linked, and the same function enables the assign button.
  const name = assignedName(form);
  const isChanged = hasChanged(form, initialForm);
  const count = speaker.segment_count;
  const description = text(count === 1 ? 'turnOne' : 'turnOther', {
    count: formatNumber(count),
    name: speaker.raw_speaker_name,
  });
  // Discards first, because `onClose` leads to this component being unmounted. Without it, the
  // abandoned edits would come back the next time this speaker is opened.
  function close() {
    discard();
    onClose();
  }
  // Built once and placed in exactly one of two spots, the footer or the end of the form,
  // depending on `isLarge`.
  const actions = (
    <SpeakerActions
      meetingId={meetingId}
      speaker={speaker}
      form={form}
      error={error}
      onError={setError}
      onSpeakerUpdated={onSpeakerUpdated}
    />
  );

  // `unsaved` is false for an untouched form and 'storedOnDevice' for a changed one, so changing a
  // label and then typing the old one back counts as unchanged if `hasChanged` finds no
  // difference.
  return (
    <BottomSheet
      visible
      avoidKeyboard
      title={text('title')}
      description={description}
      // The form survives a restart, so a browser needn't ask before it closes the page.
      unsaved={isChanged && 'storedOnDevice'}
      onClose={close}
      // In large text, the actions take many rows, so they scroll with the form.
      footer={isLarge ? null : actions}
    >
      <View style={styles.editor}>
        {speaker.person_display_name ? (
          <StepCard>
            <View>
              <SectionLabel label={text('linkedPerson')} />
              <Text weight="semiBold" align="start">
                {speaker.person_display_name}
              </Text>
            </View>
          </StepCard>
        ) : null}
        <TextField
          label={text('labelForMeeting')}
          hint={text('labelHelp')}
          placeholder={text('labelPlaceholder')}
          value={form.label}
          onChangeText={(label) => change({ label })}
          autoCorrect={false}
          autoCapitalize="words"
        />
        <SegmentedControl
          kind="tabs"
          label={text('title')}
          stacked={isLarge}
          options={MODES.map((value) => ({ value, label: text(`mode.${value}`) }))}
          value={form.mode}
          segmentProps={(isSelected) => ({
            textSize: 12,
            style: styles.mode,
            ...(isSelected && { color: 'primary' }),
          })}
          onChange={(mode) => {
            // `switchMode` gets the whole form, not just the new mode, and its result is merged
            // like any other change. The error is cleared with it, as it may concern fields that
            // are no longer shown.
            change(switchMode(form, mode));
            setError(null);
          }}
        />
        {form.mode === 'existing' ? (
          <PeoplePicker people={people} chosen={form.person} onChange={change} />
        ) : null}
        {form.mode === 'create' ? <NewPersonFields form={form} onChange={change} /> : null}
        {form.mode === 'none' ? (
          <View style={[styles.unidentified, { borderColor: colors.border }]}>
            <Text size={13} lineHeight={19} color="mutedForeground" align="start">
              {text('unidentifiedHelp')}
            </Text>
          </View>
        ) : null}
        {name ? (
          <Text size={13} lineHeight={19} color="mutedForeground" align="start">
            {text(count === 1 ? 'linkHintOne' : 'linkHintOther', { count: formatNumber(count), name })}
          </Text>
        ) : null}
        {isLarge ? actions : null}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  editor: { gap: 14, paddingHorizontal: 12, paddingTop: 8, paddingBottom: 4 },
  mode: { minHeight: 44, paddingHorizontal: 4 },
  unidentified: { padding: 14, borderRadius: 12, borderWidth: 1, borderStyle: 'dashed' },
});
