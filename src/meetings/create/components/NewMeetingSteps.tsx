/*
 * Shows the header of the new meeting sheet and, in a scroll view below it, the one step that the
 * `step` prop names. The parent owns the step and the picked file: a landing row or the back
 * button goes through `selectStep` to `onPick`, and the new step comes back as a prop. The join
 * and paste steps hand over the id of the new meeting themselves. Recording and uploading go
 * through the shared recording session, which `useCloseWhenDone` watches to close the sheet.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import X from 'lucide-react-native/icons/x';
import { useEffect, useEffectEvent, useRef } from 'react';
import { Keyboard, ScrollView, StyleSheet } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { MeetingRecorder } from '@/meetings/recording/components/MeetingRecorder';
import {
  isUploadingOrProcessing,
  meetingIdOf,
  type RecordingSession,
} from '@/meetings/recording/data/recordingSession';
import { getMeetingCreationCopy } from '@/meetings/recording/meetingCreation.copy';
import { useMeetingRecording } from '@/meetings/recording/stores/recordings';
import { haptics } from '@/services/device/system/haptics';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useKeepFocusInside } from '@/ui/hooks/useKeepFocusInside';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { Row } from '@/ui/Row';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import type { NewMeetingStep, PickedProps } from '../data/newMeetingForm';
import { getMeetingStepsCopy } from '../meetingSteps.copy';
import { JoinStep } from './JoinStep';
import { NewMeetingLanding } from './NewMeetingLanding';
import { PasteStep } from './PasteStep';
import { UploadStep } from './UploadStep';

type NewMeetingStepsProps = PickedProps & {
  step: NewMeetingStep;
  /** Whether the sheet can't be closed, as it is recording or saving. */
  isLocked: boolean;
  onMeetingCreated: (meetingId: string) => void;
};

/** The header of the sheet for a new meeting, and its current step. */
export function NewMeetingSteps({ step, isLocked, picked, onPick, onMeetingCreated }: NewMeetingStepsProps) {
  const copy = useCopy(getMeetingStepsCopy);
  const { text } = useCopy(getMeetingCreationCopy);
  const { common } = useCopy(getIosSurfaceLabelsCopy);
  const { isRtl } = useReadingDirection();
  const { session } = useMeetingRecording();
  // Only `closeAsUser` asks about unsaved content.
  const { close, dismiss: closeAsUser, select: closeAndThen } = useSheetActions();
  const scroll = useRef<ScrollView>(null);
  // A ref and not state, since only event handlers read it and a change needs no new render.
  const hasLastFieldFocus = useRef(false);
  useCloseWhenDone(session, close);

  function selectStep(next: NewMeetingStep) {
    haptics.lightImpact();
    Keyboard.dismiss();
    // The `key` of the scroll view mounts a new one for the next step. If this were still true,
    // its first `onLayout` would scroll to the end instead of leaving the step at the top.
    hasLastFieldFocus.current = false;
    onPick({ step: next });
  }

  function hideKeyboardAndClose() {
    Keyboard.dismiss();
    closeAsUser();
  }

  /** Keeps a step's last field above the keyboard while it has the focus. */
  function keepLastFieldVisible(hasFocus: boolean) {
    // The flag outlives this one scroll: when the scroll view changes its height while the field
    // has the focus, `onLayout` scrolls to the end again, without animation.
    hasLastFieldFocus.current = hasFocus;
    if (hasFocus) scroll.current?.scrollToEnd();
  }

  // The id is passed on through the sheet's own action, and not by calling `onMeetingCreated` next
  // to `close`, so that the sheet controls when the callback runs.
  const closeWithMeeting = (meetingId: string) => closeAndThen(() => onMeetingCreated(meetingId));
  const titles = {
    landing: copy.title,
    record: text('tab.record'),
    join: copy.sendNotetaker,
    upload: copy.uploadTitle,
    paste: copy.pasteTitle,
  };
  // Any session status but "idle" removes the back button, so a recording or an upload under way
  // can't be left for another step. The title then takes the padding of `alone`, as on the
  // landing.
  const hasBack = step !== 'landing' && session.status === 'idle';

  return (
    <>
      <Row {...useKeepFocusInside(step)} style={styles.header}>
        {hasBack ? (
          <IconButton
            icon={isRtl ? ChevronRight : ChevronLeft}
            label={common.back}
            disabled={isLocked}
            onPress={() => selectStep('landing')}
          />
        ) : null}
        <Text
          role="heading"
          size={25}
          weight="serif"
          align="start"
          style={[styles.title, !hasBack && styles.alone]}
        >
          {titles[step]}
        </Text>
        <IconButton
          icon={X}
          label={text('a11y.close')}
          color="mutedForeground"
          disabled={isLocked}
          disabledOpacity={0.4}
          onPress={hideKeyboardAndClose}
        />
      </Row>
      <ScrollView
        // Scrolls each step to the top.
        key={step}
        ref={scroll}
        style={styles.scroll}
        bounces={false}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="interactive"
        onLayout={() => hasLastFieldFocus.current && scroll.current?.scrollToEnd({ animated: false })}
      >
        {step === 'landing' ? <NewMeetingLanding onSelect={selectStep} /> : null}
        {step === 'record' ? (
          <MeetingRecorder onCancel={hideKeyboardAndClose} afterClosing={closeAndThen} />
        ) : null}
        {step === 'join' ? <JoinStep onCreated={closeWithMeeting} /> : null}
        {step === 'upload' ? <UploadStep picked={picked} onPick={onPick} /> : null}
        {step === 'paste' ? (
          <PasteStep onCreated={closeWithMeeting} onTitleFocus={keepLastFieldVisible} />
        ) : null}
      </ScrollView>
    </>
  );
}

/** Closes the sheet when a meeting was created, or when the user hides an upload. */
function useCloseWhenDone(session: RecordingSession, close: () => void) {
  const { uiVisible } = session;
  const meetingId = meetingIdOf(session);
  const [isIdle, isBeingSent] = [session.status === 'idle', isUploadingOrProcessing(session)];
  // Remembers that an id was seen since the sheet was mounted. The session may no longer have one
  // when it is idle again, and the sheet must still close then.
  const hasMadeMeeting = useRef(false);
  const wasVisible = useRef(uiVisible);
  // Lets the effect call the latest `close` without depending on it. As a dependency, a new
  // function from a render would run the effect again and overwrite `wasVisible` between real
  // changes.
  const closeSheet = useEffectEvent(close);
  useEffect(() => {
    if (meetingId) hasMadeMeeting.current = true;
    // Being idle isn't enough, because a session in which nothing has been made yet is idle too,
    // and the sheet would close as soon as it opened.
    const isDone = hasMadeMeeting.current && isIdle;
    // Needs a change from visible to hidden. If `uiVisible` turns false during an upload, the ref
    // still holds true from the run before, and the sheet closes. If the upload starts while
    // `uiVisible` is already false, the ref holds false and the sheet stays open.
    const isUploadHidden = wasVisible.current && isBeingSent;
    // Must come after the line above has read the old value. The other way round, a hidden session
    // would find false here, and hiding an upload would never close the sheet.
    wasVisible.current = uiVisible;
    if (!uiVisible && (isDone || isUploadHidden)) closeSheet();
  }, [isIdle, isBeingSent, uiVisible, meetingId]);
}

const styles = StyleSheet.create({
  header: { paddingHorizontal: 8, paddingBottom: 6 },
  title: { flex: 1 },
  alone: { paddingHorizontal: 12 },
  scroll: { flexGrow: 0, flexShrink: 1 },
});
