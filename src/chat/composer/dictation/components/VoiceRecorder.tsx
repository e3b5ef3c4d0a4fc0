import { useIsFocused } from 'expo-router';
import Mic from 'lucide-react-native/icons/mic';
import Square from 'lucide-react-native/icons/square';
import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import { getIosChatRuntimeCopy } from '@/i18n/chatRuntime.copy';
import { useCopy } from '@/i18n/useCopy';
import { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';
import { useStore } from '@/services/createStore';
import { focusOnDesktop, hasMouse } from '@/services/device/input/focusOnDesktop';
import { holdCursor } from '@/services/device/input/holdCursor';
import { useKeepAwake } from '@/services/device/screen/keepAwake';
import { onForegroundChange } from '@/services/device/system/foreground';
import { IconButton } from '@/ui/controls/IconButton';
import type { TextInputHandle } from '@/ui/controls/TextInput';
import type { Color } from '@/ui/controls/typography';
import { runningCall } from '@/voice/engine/runningCall';
import { createDictation } from '../data/dictation';

export type VoiceRecorderProps = {
  /** The input. On computers, it gets the focus after a dictation. */
  field: RefObject<TextInputHandle | null>;
  currentInputText: string;
  /** Replaces the input's whole text. */
  onTranscription: (text: string) => void;
  /** Also ends a running dictation. Its last words are still added. */
  disabled?: boolean;
  buttonSize?: number;
  iconSize?: number;
  idleBackgroundColor?: Color;
  idleIconColor?: Color;
  /** `isBusy`: a dictation is starting, recording or being transcribed. */
  onRecordingStateChange?: (isBusy: boolean) => void;
};

const RECORDING_COLOR = '#ef4444';

/** Creates a dictation for an input whose text is controlled by props. */
function dictateIntoProps() {
  let text = '';
  let report = (_text: string) => {};
  const dictation = createDictation({
    read: () => text,
    write(written) {
      // More words may arrive before the owner has re-rendered.
      text = written;
      report(written);
    },
  });
  return {
    ...dictation,
    setProps(shown: string, onTranscription: typeof report) {
      text = shown;
      report = onTranscription;
    },
  };
}

/** A microphone button: one tap starts a dictation, the next one ends it. */
export function VoiceRecorder(props: VoiceRecorderProps) {
  const { field, currentInputText, onTranscription, disabled = false } = props;
  const { buttonSize = 40, iconSize = 20, idleBackgroundColor, idleIconColor = '#a8a29e' } = props;
  const { text } = useCopy(getIosChatRuntimeCopy);
  const { aria } = useCopy(getNewMeetingCopy);
  const [dictation] = useState(dictateIntoProps);
  const status = useStore(dictation.status);
  // The call would hear the dictated words too, and answer them.
  const isInCall = useStore(runningCall) !== null;
  const button = useRef<View>(null);

  // The user may be correcting an earlier word while more words arrive.
  const restoreCursor = useRef(() => {});
  useLayoutEffect(
    () =>
      dictation.setProps(currentInputText, (written) => {
        restoreCursor.current = holdCursor(field.current, written);
        onTranscription(written);
      }),
    [dictation, field, currentInputText, onTranscription],
  );
  // Runs once the input shows the new text.
  useLayoutEffect(() => {
    restoreCursor.current();
    restoreCursor.current = () => {};
  }, [currentInputText]);
  useLayoutEffect(() => {
    // Unlike `stop`, this also cancels a dictation that is still asking for the microphone.
    if (disabled) void dictation.end();
  }, [dictation, disabled]);
  useEffect(() => {
    // Don't wait for the next render: an alert about an error later returns the focus to the element that has it now.
    return dictation.status.subscribe(() => {
      const hasEnded = ['transcribing', 'idle'].includes(dictation.status.snapshot());
      if (hasEnded) focusOnDesktop(field.current, button.current);
    });
  }, [dictation, field]);
  const isScreenFocused = useIsFocused();
  useEffect(() => {
    if (!isScreenFocused) void dictation.stop();
  }, [dictation, isScreenFocused]);
  useEffect(() => {
    const stopWatching = onForegroundChange((_isActive, state) => {
      // Don't use `end`: Android's question about the microphone also sends the app to the background.
      // On a computer, people dictate while they look at another browser tab.
      if (state === 'background' && !hasMouse()) void dictation.stop();
    });
    return () => {
      stopWatching();
      void dictation.end();
    };
  }, [dictation]);

  const reportBusy = useEffectEvent((isBusy: boolean) => props.onRecordingStateChange?.(isBusy));
  const isBusy = status !== 'idle';
  useEffect(() => reportBusy(isBusy), [isBusy]);

  const isRecording = status === 'recording';
  useKeepAwake(isRecording, 'dictation');
  const isWaiting = isBusy && !isRecording;
  return (
    <IconButton
      ref={button}
      icon={isRecording ? <Square size={iconSize - 2} color="#ffffff" fill="#ffffff" /> : Mic}
      label={isRecording ? aria.stopRecording : text('voice.record')}
      size={buttonSize}
      iconSize={iconSize}
      color={idleIconColor}
      fill={isRecording ? RECORDING_COLOR : idleBackgroundColor}
      disabled={disabled || (!isBusy && isInCall)}
      busy={status === 'transcribing'}
      // A waiting button isn't disabled, as it would lose the keyboard focus.
      style={isWaiting && { opacity: 0.5 }}
      onPress={isRecording ? dictation.stop : dictation.start}
    />
  );
}
