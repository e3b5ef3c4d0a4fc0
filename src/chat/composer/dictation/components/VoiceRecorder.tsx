import { useIsFocused } from 'expo-router';
import Mic from 'lucide-react-native/icons/mic';
import Square from 'lucide-react-native/icons/square';
import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import { getIosChatRuntimeCopy } from '@/i18n/chatRuntime.copy';
import { useCopy } from '@/i18n/useCopy';
import { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';
import { useStore } from '@/services/createStore';
import { inviteTyping } from '@/services/device/input/inviteTyping';
import { onForegroundChange } from '@/services/device/system/foreground';
import { IconButton } from '@/ui/controls/IconButton';
import type { TextInputHandle } from '@/ui/controls/TextInput';
import type { Color } from '@/ui/controls/typography';
import { createDictation } from '../data/dictation';

export type VoiceRecorderProps = {
  /** The input: who has spoken types on there. */
  field: RefObject<TextInputHandle | null>;
  currentInputText: string;
  /** Replaces the input's whole text. */
  onTranscription: (text: string) => void;
  /** Ends a dictation as well, which then brings its last words. */
  disabled?: boolean;
  /** False while something else listens to the user. */
  canStart?: boolean;
  buttonSize?: number;
  iconSize?: number;
  idleBackgroundColor?: Color;
  idleIconColor?: Color;
  /** Whether it is starting, recording or transcribing. */
  onRecordingStateChange?: (isBusy: boolean) => void;
};

const RECORDING_COLOR = '#ef4444';

/** A dictation into an input whose text comes, and goes back, as props. */
function dictateIntoProps() {
  let text = '';
  let report = (_text: string) => {};
  const dictation = createDictation({
    read: () => text,
    write(written) {
      // The next words may come before the owner has drawn these.
      text = written;
      report(written);
    },
  });
  return {
    ...dictation,
    follow(shown: string, onTranscription: typeof report) {
      text = shown;
      report = onTranscription;
    },
  };
}

/** The microphone beside an input: a tap starts a dictation, another ends it. */
export function VoiceRecorder(props: VoiceRecorderProps) {
  const { field, currentInputText, onTranscription, disabled = false, canStart = true } = props;
  const { buttonSize = 40, iconSize = 20, idleBackgroundColor, idleIconColor = '#a8a29e' } = props;
  const { text } = useCopy(getIosChatRuntimeCopy);
  const { aria } = useCopy(getNewMeetingCopy);
  const [dictation] = useState(dictateIntoProps);
  const status = useStore(dictation.status);
  const button = useRef<View>(null);

  useLayoutEffect(
    () => dictation.follow(currentInputText, onTranscription),
    [dictation, currentInputText, onTranscription],
  );
  useLayoutEffect(() => {
    if (disabled) void dictation.end();
  }, [dictation, disabled]);
  useEffect(() => {
    // At once: an alert that tells of the end gives the focus back to who has it then.
    return dictation.status.subscribe(() => {
      const hasEnded = ['transcribing', 'idle'].includes(dictation.status.snapshot());
      if (hasEnded) inviteTyping(field.current, button.current);
    });
  }, [dictation, field]);
  const isScreenFocused = useIsFocused();
  useEffect(() => {
    if (!isScreenFocused) void dictation.stop();
  }, [dictation, isScreenFocused]);
  useEffect(() => {
    const stopWatching = onForegroundChange((_isActive, state) => {
      if (state === 'background') void dictation.stop();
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
      disabled={disabled || (!isBusy && !canStart)}
      busy={status === 'transcribing'}
      // Not disabled meanwhile, which would cost it the keyboard's focus.
      style={isWaiting && { opacity: 0.5 }}
      onPress={isRecording ? dictation.stop : dictation.start}
    />
  );
}
