/*
 * Lets the user paste a transcript and creates a meeting from it. The text and the title live in
 * the form of `useTranscriptForm`: typing goes through `change`, and the button sends a trimmed
 * copy through `save`. The length of the text steers the screen, since over the limit the field,
 * the counts and the note turn red and the button is disabled. A successful import passes the new
 * meeting's id to `onCreated`.
 */
import Clipboard from 'lucide-react-native/icons/clipboard';
import Info from 'lucide-react-native/icons/info';
import { Keyboard, StyleSheet } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import {
  Step,
  StepField,
  StepHeading,
  StepInput,
  StepNote,
  StepPrimaryButton,
} from '@/meetings/components/StepControls';
import { useCreateMeetingFromPaste } from '@/meetings/data/meetings';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { getMeetingCreationCopy } from '@/meetings/recording/meetingCreation.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { useLargeText } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';
import { analyseTranscript, MAX_PASTED_TRANSCRIPT_CHARS } from '../data/newMeetingForm';
import { useTranscriptForm } from '../data/unsentMeetings';
import { getMeetingStepsCopy } from '../meetingSteps.copy';
import { TitleField } from './TitleField';

type PasteStepProps = {
  onCreated: (meetingId: string) => void;
  /**
   * Gets true when the title field gains the focus and false when it loses it. Both calls are
   * needed, because the parent keeps scrolling to the end for as long as the last value was true.
   */
  onTitleFocus: (hasFocus: boolean) => void;
};

export function PasteStep({ onCreated, onTitleFocus }: PasteStepProps) {
  const copy = useCopy(getMeetingStepsCopy);
  const { text, formatNumber } = useCopy(getMeetingCreationCopy);
  const uiText = useIosUiCopy(meetingTexts);
  const { colors } = useTheme();
  const { mutateAsync: importTranscript } = useCreateMeetingFromPaste();
  const { fields, change, save, isSaving } = useTranscriptForm();
  const { transcript, title } = fields;
  // Measures the text as typed, in UTF-16 units, so spaces at the ends count although `send` trims
  // them, and many emoji count as two. Exactly 500,000 is still accepted; 500,001 is over the
  // limit.
  const isOverLimit = transcript.length > MAX_PASTED_TRANSCRIPT_CHARS;
  const limit = formatNumber(MAX_PASTED_TRANSCRIPT_CHARS);

  function send() {
    Keyboard.dismiss();
    // Built once at the press, so the import sends the text as it was then, even if the form
    // changes while saving. A title of only spaces trims to an empty string and is replaced by the
    // default title with today's date.
    const request = {
      title: title.trim() || uiText('Transcript – {{p0}}', { p0: new Date().toLocaleDateString() }),
      transcript_text: transcript.trim(),
    };
    // The form shows no errors itself, so an alert does.
    void save(
      () => importTranscript(request, { onSuccess: ({ id }) => onCreated(id) }),
      () => ({ title: text('alert.error'), message: text('alert.failedPaste') }),
      { isFailureShownInForm: false },
    );
  }

  return (
    <Step>
      <StepHeading subtitle={copy.pasteSubtitle} />
      <StepField label={copy.transcript}>
        <StepInput
          autoFocusOnDesktop
          multiline
          value={transcript}
          onChangeText={(typed) => change({ transcript: typed })}
          placeholder={copy.transcriptPlaceholder}
          accessibilityLabel={copy.transcript}
          size={14}
          lineHeight={21}
          style={styles.transcript}
          {...(isOverLimit && { focusColor: 'destructive', frameStyle: { borderColor: colors.destructive } })}
        />
        {transcript ? <Counts transcript={transcript} isOverLimit={isOverLimit} /> : null}
        <StepNote
          icon={Info}
          iconColor={isOverLimit ? 'destructive' : undefined}
          text={isOverLimit ? copy.overLimit(limit) : copy.charLimit(limit)}
        />
      </StepField>
      <TitleField
        showsPencil
        value={title}
        onChangeText={(typed) => change({ title: typed })}
        onFocus={() => onTitleFocus(true)}
        onBlur={() => onTitleFocus(false)}
      />
      <StepNote text={copy.pasteFooter} />
      <StepPrimaryButton
        icon={Clipboard}
        label={copy.importTranscript}
        busyLabel={copy.importing}
        busy={isSaving}
        disabled={isOverLimit || !transcript.trim()}
        onPress={send}
      />
    </Step>
  );
}

/** Separate, so that typing the title doesn't count a long transcript again. */
function Counts({ transcript, isOverLimit }: { transcript: string; isOverLimit: boolean }) {
  const copy = useCopy(getMeetingStepsCopy);
  const { formatNumber } = useCopy(getMeetingCreationCopy);
  const { colors } = useTheme();
  // For "ASHA: High tide.", "  asha : Yes." and "Tomas: When?" on three lines, this gives 8 words
  // and 2 speakers, so the chip is shown. Prose without labelled lines gives 0 speakers, which
  // hides the chip. `characters` is the same length that the limit is checked against.
  const { words, characters, speakers } = analyseTranscript(transcript);

  return (
    <Row gap={8} stacked={useLargeText()} style={styles.counts}>
      <Text size={12} color={isOverLimit ? 'destructive' : 'mutedForeground'} style={styles.shrink}>
        {copy.wordsChars(formatNumber(words), formatNumber(characters))}
      </Text>
      {speakers > 0 ? (
        <Row gap={6} style={[styles.chip, { backgroundColor: colors.muted }]}>
          <Dot color={colors.success} />
          <Text size={12} weight="medium">
            {copy.speakers(speakers, formatNumber(speakers))}
          </Text>
        </Row>
      ) : null}
    </Row>
  );
}

/**
 * The height of the transcript field is held between 180 and 280, so a long text can't push the
 * title and the button far down the sheet.
 */
const styles = StyleSheet.create({
  transcript: { minHeight: 180, maxHeight: 280 },
  counts: { justifyContent: 'space-between' },
  shrink: { flexShrink: 1 },
  chip: { alignSelf: 'flex-start', paddingHorizontal: 10, paddingVertical: 4, borderRadius: 999 },
});
