/*
 * Draws the buttons of the speaker sheet and sends what they ask for: a reset, a new label, a
 * cleared person or an assigned one. Saves pass through `save`, which builds the change and stops
 * at a form error, then `send`, which makes the request; a confirmed reset goes straight to
 * `send`. One mutation serves them all, so its state locks all the buttons together. On success
 * the new speakers go to the parent before the sheet closes.
 */
import { useMutation } from '@tanstack/react-query';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import Save from 'lucide-react-native/icons/save';
import UserPlus from 'lucide-react-native/icons/user-plus';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { Row } from '@/ui/Row';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import {
  assignedName,
  buildSpeakerChange,
  type FormError,
  type SaveAction,
  type SpeakerForm,
} from '../data/speakerForm';
import {
  resetSpeakerLabel,
  type SpeakerChange,
  saveSpeakerChange,
  type TranscriptSpeaker,
} from '../data/transcript';
import { getSpeakerEditCopy } from '../speakerEdit.copy';

/**
 * The values are also keys of the copy, since `text(error)` shows them directly. A new error
 * therefore needs a text of the same name.
 */
export type SpeakerError = FormError | 'error.save' | 'error.reset';

type SpeakerActionsProps = {
  meetingId: string;
  speaker: TranscriptSpeaker;
  form: SpeakerForm;
  error: SpeakerError | null;
  /**
   * Null clears the message. The parent holds the error, because it clears it as well when the
   * mode changes.
   */
  onError: (error: SpeakerError | null) => void;
  onSpeakerUpdated: (speakers: TranscriptSpeaker[]) => void;
};

export function SpeakerActions({
  meetingId,
  speaker,
  form,
  error,
  onError,
  onSpeakerUpdated,
}: SpeakerActionsProps) {
  const { text } = useCopy(getSpeakerEditCopy);
  const { close } = useSheetActions();
  // The `onSuccess` given here runs even if the sheet has been unmounted in the meantime, so the
  // transcript still gets the updated speakers.
  const request = useMutation({
    mutationFn: (change: SpeakerChange | 'reset') =>
      change === 'reset'
        ? resetSpeakerLabel(meetingId, speaker.speaker_key)
        : saveSpeakerChange(meetingId, change),
    onSuccess: onSpeakerUpdated,
  });
  const isStillOpen = useIsStillActive();

  // Clears the old message first, so that it isn't shown during a new attempt. After a failure the
  // mutation is neither pending nor successful, which enables the buttons again.
  function send(change: SpeakerChange | 'reset') {
    const failure = change === 'reset' ? 'error.reset' : 'error.save';
    onError(null);
    request
      .mutateAsync(change, {
        // Unlike the callback on the hook, this one is skipped once the component is unmounted, so
        // a late answer neither vibrates nor closes anything.
        onSuccess() {
          haptics.success();
          close();
        },
      })
      .catch((error) => {
        console.warn(
          `[SpeakerEdit] Failed to ${change === 'reset' ? 'reset speaker label' : 'save speaker'}:`,
          error,
        );
        haptics.error();
        // With the sheet gone there is no place for the inline message, so the failure appears as
        // an alert instead.
        if (isStillOpen()) onError(failure);
        else showAlert(text(failure));
      });
  }

  function save(action: SaveAction) {
    // The result is either a string, which is an error to show, or the change to send. With an
    // error no request is made.
    const changeOrError = buildSpeakerChange(speaker.speaker_key, form, action);
    if (typeof changeOrError === 'string') onError(changeOrError);
    else send(changeOrError);
  }

  // A reset is sent only from the confirmation's destructive button; cancelling leaves the form as
  // it was.
  const askToReset = () =>
    showAlert(text('resetTitle'), text('resetDescription', { name: speaker.raw_speaker_name }), [
      { text: text('action.cancel'), style: 'cancel' },
      { text: text('action.reset'), style: 'destructive', onPress: () => send('reset') },
    ]);

  // Stays true while the sheet closes after a success, so that a second press doesn't create a second person.
  const isBusy = request.isPending || request.isSuccess;
  // Spread first on each button, so that props written after it win. The two person buttons
  // replace `disabled`, and must repeat `isBusy` in their own condition or they would stay active
  // during a request.
  const action = {
    variant: 'outline',
    textSize: 12,
    iconSize: 13,
    disabled: isBusy,
    disabledOpacity: 0.55,
    style: styles.action,
  } as const;

  // Clearing needs something to clear or the mode 'none'. A speaker without `person_id` in mode
  // 'existing' gives `!(undefined || false)`, so the button is disabled until the mode changes.
  // Assigning needs a name from `assignedName`. Saving the label has no such condition, so its
  // problems surface through `buildSpeakerChange`.
  return (
    <View style={styles.actions}>
      {error ? (
        <Text role="alert" size={13} color="destructive" align="start">
          {text(error)}
        </Text>
      ) : null}
      <Row gap={8} style={styles.wrap}>
        <Button {...action} icon={RotateCcw} label={text('action.resetLabel')} onPress={askToReset} />
        <Button {...action} icon={X} label={text('action.cancel')} onPress={close} />
        <Button
          {...action}
          icon={Save}
          label={text('action.saveLabel')}
          busy={request.isPending}
          onPress={() => save('label-only')}
        />
      </Row>
      <Row gap={8} style={styles.wrap}>
        <Button
          {...action}
          icon={X}
          label={text('action.clearPerson')}
          disabled={isBusy || !(speaker.person_id || form.mode === 'none')}
          onPress={() => save('clear')}
        />
        <Button
          {...action}
          variant="primary"
          fill="success"
          color="successForeground"
          icon={UserPlus}
          label={text('action.assignPerson')}
          busy={request.isPending}
          disabled={isBusy || assignedName(form) === null}
          onPress={() => save('assign')}
        />
      </Row>
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { gap: 8 },
  wrap: { flexWrap: 'wrap' },
  action: { flexGrow: 1, gap: 4, paddingHorizontal: 6 },
});
