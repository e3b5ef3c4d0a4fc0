/*
 * Lets the user choose an audio file, shows its facts, and starts the upload. The file and the
 * title belong to the parent: they arrive in `picked` and change only through `onPick`. `pick`
 * fills them from `pickAudioFile`, and `send` gives them to the recording store. Nothing here
 * waits for the upload, whose progress is the business of the recording session.
 */
import Bell from 'lucide-react-native/icons/bell';
import FileCheck from 'lucide-react-native/icons/file-check';
import FileMusic from 'lucide-react-native/icons/file-music';
import Upload from 'lucide-react-native/icons/upload';
import X from 'lucide-react-native/icons/x';
import { Keyboard, StyleSheet } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { Step, StepHeading, StepNote, StepPrimaryButton, StepTile } from '@/meetings/components/StepControls';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { getMeetingCreationCopy } from '@/meetings/recording/meetingCreation.copy';
import { useMeetingRecording } from '@/meetings/recording/stores/recordings';
import { MAX_RECORDING_UPLOAD_SIZE_MB } from '@/services/device/media/speech';
import { formatFileSize } from '@/services/formatFileSize';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { ListRow } from '@/ui/controls/ListRow';
import { fileExtensionLabel, type PickedProps, withoutExtension } from '../data/newMeetingForm';
import { pickAudioFile } from '../data/pickAudioFile';
import { getMeetingStepsCopy } from '../meetingSteps.copy';
import { TitleField } from './TitleField';

/**
 * The division isn't rounded: a maximum of 2048 MB would read "2 GB", and 1536 MB would read "1.5
 * GB".
 */
const LIMIT = `${MAX_RECORDING_UPLOAD_SIZE_MB / 1024} GB`;

/** Creates a meeting from an audio file. The user may close the sheet during the upload. */
export function UploadStep({ picked: { file, uploadTitle }, onPick }: PickedProps) {
  const copy = useCopy(getMeetingStepsCopy);
  const { text } = useCopy(getMeetingCreationCopy);
  const { inOwnDigits } = useLocalization();
  const labels = useCopy(getIosSurfaceLabelsCopy).meetings;
  const uiText = useIosUiCopy(meetingTexts);
  const { colors } = useTheme();
  const { recording } = useMeetingRecording();

  // Takes the first of these that isn't empty: the typed title, the file name without its
  // extension, the default title. Without a typed title, "call.final.m4a" gives "call.final",
  // while ".m4a" leaves nothing and so gets the default.
  const titleFor = (name: string) =>
    uploadTitle.trim() || withoutExtension(name) || text('upload.defaultTitle');

  async function pick() {
    Keyboard.dismiss();
    const chosen = await pickAudioFile();
    // After a cancelled or refused choice, the current file and title stay as they are. A title
    // typed before choosing is kept, because `titleFor` prefers it to the file name.
    if (chosen) onPick({ file: chosen, uploadTitle: titleFor(chosen.name) });
  }

  function send() {
    // The button is disabled without a file as well, but the type checker needs this check to
    // allow `file.uri` below.
    if (!file) return;
    // The title is worked out again, since the user may have emptied the field after choosing the
    // file.
    recording.startUploadCapture({
      audioUri: file.uri,
      title: titleFor(file.name),
      fileName: file.name,
      mimeType: file.mimeType,
    });
  }

  const card = [styles.card, { backgroundColor: colors.card, borderColor: colors.border }];
  // Compares with undefined so that a size of 0 still counts as known. "call.m4a" with 1024 bytes
  // gives "1.0 KB" and "M4A". A file with neither size nor extension gives two nulls, which are
  // filtered out below, and a general text takes their place.
  const facts = file
    ? [file.size === undefined ? null : inOwnDigits(formatFileSize(file.size)), fileExtensionLabel(file.name)]
    : [];

  // Removing the file empties the title only if it still equals the file name without its
  // extension. For "call.final.m4a", the title "call.final" goes, while "Final call" stays for the
  // next file.
  return (
    <Step>
      <StepHeading subtitle={copy.uploadSubtitle} />
      {file ? (
        <ListRow
          icon={<StepTile icon={FileMusic} />}
          label={file.name}
          labelProps={{ numberOfLines: 2 }}
          description={facts.filter(Boolean).join('  ·  ') || text('upload.audio')}
          trailing={
            <IconButton
              icon={X}
              iconSize={16}
              color="mutedForeground"
              label={labels.removeSelectedFile}
              onPress={() =>
                // The next file brings its own title.
                onPick({
                  file: null,
                  ...(uploadTitle === withoutExtension(file.name) && { uploadTitle: '' }),
                })
              }
            />
          }
          style={card}
        />
      ) : (
        <ListRow
          icon={<StepTile icon={Upload} />}
          label={text('upload.choose')}
          description={text('upload.help')}
          accessibilityLabel={labels.chooseAudioFile}
          onPress={pick}
          style={card}
        />
      )}
      <TitleField showsPencil value={uploadTitle} onChangeText={(title) => onPick({ uploadTitle: title })} />
      <StepNote icon={FileCheck} text={uiText('M4A, MP3, WAV or AAC  ·  up to {{p0}}', { p0: LIMIT })} />
      <StepNote
        icon={Bell}
        text={uiText(
          "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.",
        )}
      />
      <StepPrimaryButton icon={Upload} label={labels.uploadAndTranscribe} disabled={!file} onPress={send} />
    </Step>
  );
}

const styles = StyleSheet.create({
  card: { minHeight: 76, paddingHorizontal: 14, paddingVertical: 14, borderRadius: 16, borderWidth: 1 },
});
