import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useCreateMeetingFromPaste, useCreateMeetingFromUrl } from '@/meetings/data/meetings';
import { canHideUi } from '@/meetings/recording/data/recordingSession';
import { useMeetingRecording } from '@/meetings/recording/stores/recordings';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { SheetFrame } from '@/ui/sheet/SheetFrame';
import { NOTHING_PICKED, NOTHING_WRITTEN } from '../data/newMeetingForm';
import { getMeetingStepsCopy } from '../meetingSteps.copy';
import { NewMeetingSteps } from './NewMeetingSteps';

type NewMeetingSheetProps = {
  visible: boolean;
  /** Once the sheet has left. */
  onClose: () => void;
  /** For a link or a transcript, after `onClose`. */
  onMeetingCreated: (meetingId: string) => void;
};

export function NewMeetingFrame({ visible, onClose, onMeetingCreated }: NewMeetingSheetProps) {
  const copy = useCopy(getMeetingStepsCopy);
  const { session, recording } = useMeetingRecording();
  const [picked, setPicked] = useState(NOTHING_PICKED);
  const written = useUnsentForm('new meeting', 'written', NOTHING_WRITTEN);
  const form = { ...picked, ...written.fields };
  const [opening, setOpening] = useState(0);
  const joining = useCreateMeetingFromUrl(written.discard);
  const pasting = useCreateMeetingFromPaste(written.discard);

  // An upload goes on out of sight: who comes back sees it.
  const showProgress = useEffectEvent(recording.restoreUi);
  useEffect(() => {
    if (visible) showProgress();
  }, [visible]);

  // Its owner may hide it without a close, as when the new meeting opens.
  if (!visible && picked !== NOTHING_PICKED) setPicked(NOTHING_PICKED);

  const step = session.status === 'idle' ? form.step : 'record';
  const isLocked = !canHideUi(session.status) || joining.isPending || pasting.isPending;
  const isWritten = [form.transcript, form.link].some((text) => text.trim());

  function finishClose() {
    if (session.status !== 'idle' && session.uiVisible) recording.hideUi();
    // Work that began while it was leaving keeps it visible: it comes in again.
    if (recording.state.snapshot().session.uiVisible) setOpening(opening + 1);
    setPicked(NOTHING_PICKED);
    // A recording may have closed it, which throws no transcript away.
    if (!isWritten) written.discard();
    onClose();
  }

  /** A stray tap must not throw a pasted transcript away. */
  function mayCloseByBackdrop() {
    if (!Keyboard.isVisible()) return step !== 'paste' || !form.transcript.trim();
    Keyboard.dismiss();
    return false;
  }

  return (
    <SheetFrame
      key={opening}
      visible={visible}
      label={copy.title}
      page={`${step} ${session.status}`}
      avoidKeyboard
      locked={isLocked}
      unsaved={isWritten && step !== 'record'}
      onDiscard={written.discard}
      onBackdropPress={mayCloseByBackdrop}
      onClose={finishClose}
    >
      <NewMeetingSteps
        step={step}
        form={form}
        isLocked={isLocked}
        joining={joining}
        pasting={pasting}
        onPick={(change) => setPicked((now) => ({ ...now, ...change }))}
        onWrite={written.change}
        onMeetingCreated={onMeetingCreated}
      />
    </SheetFrame>
  );
}
