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
import type { useCreateMeetingFromPaste } from '@/meetings/data/meetings';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { getMeetingCreationCopy } from '@/meetings/recording/meetingCreation.copy';
import { showAlert } from '@/services/alerts';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { useLargeText } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';
import { analyseTranscript, MAX_PASTED_TRANSCRIPT_CHARS, type StepProps } from '../data/newMeetingForm';
import { getMeetingStepsCopy } from '../meetingSteps.copy';
import { TitleField } from './TitleField';

type PasteStepProps = StepProps & {
  pasting: ReturnType<typeof useCreateMeetingFromPaste>;
  onCreated: (meetingId: string) => void;
  onTitleFocus: (hasFocus: boolean) => void;
};

export function PasteStep({ form, onWrite, pasting, onCreated, onTitleFocus }: PasteStepProps) {
  const copy = useCopy(getMeetingStepsCopy);
  const { text, formatNumber } = useCopy(getMeetingCreationCopy);
  const uiText = useIosUiCopy(meetingTexts);
  const { colors } = useTheme();
  const isOverLimit = form.transcript.length > MAX_PASTED_TRANSCRIPT_CHARS;
  const limit = formatNumber(MAX_PASTED_TRANSCRIPT_CHARS);

  function send() {
    Keyboard.dismiss();
    const title =
      form.pasteTitle.trim() || uiText('Transcript – {{p0}}', { p0: new Date().toLocaleDateString() });
    pasting.mutate(
      { title, transcript_text: form.transcript.trim() },
      {
        onSuccess: ({ id }) => onCreated(id),
        onError(error) {
          console.warn('[NewMeeting] Failed to import transcript:', error);
          showAlert(text('alert.error'), text('alert.failedPaste'));
        },
      },
    );
  }

  return (
    <Step>
      <StepHeading subtitle={copy.pasteSubtitle} />
      <StepField label={copy.transcript}>
        <StepInput
          multiline
          value={form.transcript}
          onChangeText={(transcript) => onWrite({ transcript })}
          placeholder={copy.transcriptPlaceholder}
          accessibilityLabel={copy.transcript}
          size={14}
          lineHeight={21}
          style={styles.transcript}
          {...(isOverLimit && { focusColor: 'destructive', frameStyle: { borderColor: colors.destructive } })}
        />
        {form.transcript ? <Counts transcript={form.transcript} isOverLimit={isOverLimit} /> : null}
        <StepNote
          icon={Info}
          iconColor={isOverLimit ? 'destructive' : undefined}
          text={isOverLimit ? copy.overLimit(limit) : copy.charLimit(limit)}
        />
      </StepField>
      <TitleField
        showsPencil
        value={form.pasteTitle}
        onChangeText={(pasteTitle) => onWrite({ pasteTitle })}
        onFocus={() => onTitleFocus(true)}
        onBlur={() => onTitleFocus(false)}
      />
      <StepNote text={copy.pasteFooter} />
      <StepPrimaryButton
        icon={Clipboard}
        label={copy.importTranscript}
        busyLabel={copy.importing}
        busy={pasting.isPending}
        disabled={isOverLimit || !form.transcript.trim()}
        onPress={send}
      />
    </Step>
  );
}

/** A component of its own, so that typing the title doesn't count half a million characters again. */
function Counts({ transcript, isOverLimit }: { transcript: string; isOverLimit: boolean }) {
  const copy = useCopy(getMeetingStepsCopy);
  const { formatNumber } = useCopy(getMeetingCreationCopy);
  const { colors } = useTheme();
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

const styles = StyleSheet.create({
  transcript: { minHeight: 180, maxHeight: 280 },
  counts: { justifyContent: 'space-between' },
  shrink: { flexShrink: 1 },
  chip: { alignSelf: 'flex-start', paddingHorizontal: 10, paddingVertical: 4, borderRadius: 999 },
});
