/*
 * Shows the form from which a meeting recording is started: a title, the microphone with a flat
 * level line, the limits of a recording and what follows it. The title lives in the session, so
 * what is typed here goes through the recording object and returns as the field's value. Pressing
 * the button starts that same recording, which therefore needs no title passed to it. The default
 * title is refreshed on mount and whenever the recording or the locale changes.
 */
import Circle from 'lucide-react-native/icons/circle';
import Folder from 'lucide-react-native/icons/folder';
import Mic from 'lucide-react-native/icons/mic';
import Smartphone from 'lucide-react-native/icons/smartphone';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Timer from 'lucide-react-native/icons/timer';
import Users from 'lucide-react-native/icons/users';
import { useEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import {
  BulletRow,
  OptionalHint,
  Step,
  StepCard,
  StepField,
  StepHeading,
  StepInput,
  StepNote,
  StepPrimaryButton,
  StepTile,
} from '@/meetings/components/StepControls';
import { MAX_SPEECH_RECORDING_SECONDS } from '@/services/device/media/speech';
import { isDevelopmentHost } from '@/services/device/system/developmentHost';
import { haptics } from '@/services/device/system/haptics';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ListRow } from '@/ui/controls/ListRow';
import { Divider } from '@/ui/Divider';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import { recordingTexts } from '../recordingTexts.copy';
import { useMeetingRecording } from '../stores/recordings';
import { useBackgroundNote } from './useBackgroundNote';

/**
 * The bars are fixed decoration that doesn't react to sound. Their order and number never change,
 * so the index can serve as the React key.
 */
const IDLE_BARS = Array.from({ length: 46 }, (_, index) => index);

export function StartForm() {
  const { text, formatNumber } = useCopy(getMeetingCreationCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy).meetings;
  const uiText = useIosUiCopy(recordingTexts);
  const { locale } = useLocalization();
  const { colors } = useTheme();
  const { session, recording } = useMeetingRecording();
  const backgroundNote = useBackgroundNote();
  // The default title contains the current time, in the user's language.
  useEffect(() => recording.refreshDefaultTitle(), [recording, locale]);

  // Closes the keyboard and gives the haptic tap first, so the press is answered before the
  // recorder has started. `void` marks the promise as deliberately not awaited: this handler uses
  // no result, and the form reads its state from the session.
  function start() {
    Keyboard.dismiss();
    haptics.mediumImpact();
    void recording.start();
  }

  // The limit is kept in seconds. A limit of 5400, for example, would give 90, which is then
  // written in the user's number format.
  const minutes = formatNumber(MAX_SPEECH_RECORDING_SECONDS / 60);

  return (
    <Step>
      <StepHeading title={labels.recordThisMeeting} subtitle={text('record.description')} />
      <StepField label={text('a11y.title')}>
        <StepInput
          value={session.title}
          onChangeText={recording.updateTitle}
          placeholder={text('title.placeholder')}
          accessibilityLabel={text('a11y.title')}
          trailing={<OptionalHint />}
        />
      </StepField>
      <StepCard>
        <ListRow
          icon={<StepTile icon={Mic} />}
          label={uiText('Device microphone')}
          description={uiText('Your level appears here once recording starts')}
          style={styles.source}
        />
        <View style={styles.baseline}>
          {IDLE_BARS.map((index) => (
            <View
              key={index}
              style={[styles.bar, { backgroundColor: withAlpha(colors.mutedForeground, 0.3) }]}
            />
          ))}
        </View>
        <Divider />
        <StepNote
          icon={Timer}
          text={`${uiText('Records up to')} ${minutes} ${uiText('minutes, then stops and saves on its own.')}`}
        />
        <StepNote icon={Smartphone} text={backgroundNote} />
      </StepCard>
      <StepField label={uiText('WHEN YOU STOP')}>
        <BulletRow icon={Users} text={uiText('A transcript with every speaker separated')} />
        <BulletRow icon={Sparkles} text={uiText('A summary and the action items people agreed to')} />
        <BulletRow icon={Folder} text={uiText('Saved straight to Meetings — nothing to file')} />
      </StepField>
      <StepPrimaryButton icon={Circle} label={text('a11y.record')} onPress={start} />
      {isDevelopmentHost ? (
        <StepNote
          text={uiText(
            'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.',
          )}
        />
      ) : null}
    </Step>
  );
}

/**
 * The zeros in `source` remove the row's own spacing, as the card around it already sets the
 * layout. The 46 bars take up 46 × 3 = 138 points, and `space-between` divides the remaining width
 * into equal gaps, so the line fills a card of any greater width. A radius of 1.5 is half a bar's
 * width, which rounds the ends fully.
 */
const styles = StyleSheet.create({
  source: { minHeight: 0, paddingHorizontal: 0, paddingVertical: 0 },
  baseline: { flexDirection: 'row', justifyContent: 'space-between', paddingVertical: 4 },
  bar: { width: 3, height: 5, borderRadius: 1.5 },
});
