import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { isLive } from '@/meetings/recording/data/recordingSession';
import { useMeetingRecording } from '@/meetings/recording/stores/recordings';
import { SheetFrame } from '@/ui/sheet/SheetFrame';
import { NOTHING_PICKED } from '../data/newMeetingForm';
import { discardUnsentMeetings, useCallForm, useTranscriptForm } from '../data/unsentMeetings';
import { getMeetingStepsCopy } from '../meetingSteps.copy';
import { NewMeetingSteps } from './NewMeetingSteps';

type NewMeetingSheetProps = {
  visible: boolean;
  /** Called once the sheet is off the screen. */
  onClose: () => void;
  /** Called after `onClose` if a meeting was created from a call link or a transcript. */
  onMeetingCreated: (meetingId: string) => void;
};

/** The sheet in which the user creates a meeting: from a recording, a call's link, an audio file or a transcript. */
export function NewMeetingFrame({ visible, onClose, onMeetingCreated }: NewMeetingSheetProps) {
  const copy = useCopy(getMeetingStepsCopy);
  const { session, recording } = useMeetingRecording();
  const [picked, setPicked] = useState(NOTHING_PICKED);
  const [call, transcript] = [useCallForm(), useTranscriptForm()];
  const [reopenCount, setReopenCount] = useState(0);

  useEffect(() => (visible ? recording.showInSheet() : undefined), [visible, recording]);

  // Forgets the step and the picked file if the parent hides the sheet itself.
  if (!visible && picked !== NOTHING_PICKED) setPicked(NOTHING_PICKED);

  const step = session.status === 'idle' ? picked.step : 'record';
  const isLocked = isLive(session) || call.isSaving || transcript.isSaving;
  const hasFormText = [call, transcript].some(({ fields }) => Object.values(fields).join('').trim());

  const hasUploadInput = picked.file !== null || picked.uploadTitle.trim() !== '';

  function finishClose() {
    if (session.status !== 'idle' && session.uiVisible) recording.hideUi();
    // `session` is from the last render. If a recording or an upload has begun since, the parent keeps the sheet
    // visible, and the new key opens it again.
    if (recording.state.snapshot().session.uiVisible) setReopenCount(reopenCount + 1);
    setPicked(NOTHING_PICKED);
    // Keeps a half-written form, since the sheet also closes by itself after a recording.
    if (!hasFormText) discardUnsentMeetings();
    onClose();
  }

  /** A press outside the sheet first closes the keyboard. It never discards a pasted transcript. */
  function mayCloseByBackdrop() {
    if (!Keyboard.isVisible()) return step !== 'paste' || !transcript.fields.transcript.trim();
    Keyboard.dismiss();
    return false;
  }

  return (
    <SheetFrame
      key={reopenCount}
      visible={visible}
      label={copy.title}
      page={`${step} ${session.status}`}
      avoidKeyboard
      locked={isLocked}
      // "storedOnDevice": the forms survive a restart, so a browser needn't ask before it closes the page.
      unsaved={step !== 'record' && (hasUploadInput || (hasFormText && 'storedOnDevice'))}
      onDiscard={discardUnsentMeetings}
      onBackdropPress={mayCloseByBackdrop}
      onClose={finishClose}
    >
      <NewMeetingSteps
        step={step}
        picked={picked}
        isLocked={isLocked}
        onPick={(change) => setPicked((current) => ({ ...current, ...change }))}
        onMeetingCreated={onMeetingCreated}
      />
    </SheetFrame>
  );
}
