import { useMutation } from '@tanstack/react-query';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import Save from 'lucide-react-native/icons/save';
import UserPlus from 'lucide-react-native/icons/user-plus';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { SectionLabel, StepCard } from '@/meetings/components/StepControls';
import { useMeetingPeople } from '@/meetings/data/people';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useLargeText } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import {
  assignedName,
  buildSpeakerChange,
  openForm,
  type SaveAction,
  type SpeakerForm,
  switchMode,
} from '../data/speakerForm';
import {
  resetSpeakerLabel,
  type SpeakerChange,
  saveSpeakerChange,
  type TranscriptSpeaker,
} from '../data/transcript';
import { getSpeakerEditCopy } from '../speakerEdit.copy';
import { NewPersonFields } from './NewPersonFields';
import { PeoplePicker } from './PeoplePicker';

type SpeakerEditProps = {
  meetingId: string;
  speaker: TranscriptSpeaker;
  /** With all speakers of the meeting, before the sheet closes. */
  onSpeakerUpdated: (speakers: TranscriptSpeaker[]) => void;
};

const MODES = ['existing', 'create', 'none'] as const;

/** Says who a voice is. Open for as long as it is drawn; give it the speaker's key as its own. */
export function SpeakerEditSheet({ onClose, ...edit }: SpeakerEditProps & { onClose: () => void }) {
  const { text, formatNumber } = useCopy(getSpeakerEditCopy);
  const { segment_count: count, raw_speaker_name: name } = edit.speaker;
  const description = text(count === 1 ? 'turnOne' : 'turnOther', { count: formatNumber(count), name });
  return (
    <BottomSheet visible avoidKeyboard title={text('title')} description={description} onClose={onClose}>
      <SpeakerEditor {...edit} />
    </BottomSheet>
  );
}

function SpeakerEditor({ meetingId, speaker, onSpeakerUpdated }: SpeakerEditProps) {
  const { text, formatNumber } = useCopy(getSpeakerEditCopy);
  const { colors } = useTheme();
  const { close } = useSheetActions();
  const isLarge = useLargeText();
  const people = useMeetingPeople({ currentMeetingId: meetingId });
  const [form, setForm] = useState(() => openForm(speaker));
  const [error, setError] = useState<Parameters<typeof text>[0] | null>(null);
  const request = useMutation({
    mutationFn: (change: SpeakerChange | 'reset') =>
      change === 'reset'
        ? resetSpeakerLabel(meetingId, speaker.speaker_key)
        : saveSpeakerChange(meetingId, change),
  });

  /** An answer that comes after the sheet has gone counts for nothing. */
  function send(change: SpeakerChange | 'reset') {
    setError(null);
    request.mutate(change, {
      onSuccess(speakers) {
        haptics.success();
        onSpeakerUpdated(speakers);
        close();
      },
      onError(failure) {
        console.warn(
          `[SpeakerEdit] Failed to ${change === 'reset' ? 'reset speaker label' : 'save speaker'}:`,
          failure,
        );
        setError(change === 'reset' ? 'error.reset' : 'error.save');
        haptics.error();
      },
    });
  }

  function save(action: SaveAction) {
    const change = buildSpeakerChange(speaker.speaker_key, form, action);
    if (typeof change === 'string') setError(change);
    else send(change);
  }

  const askToReset = () =>
    showAlert(text('resetTitle'), text('resetDescription', { name: speaker.raw_speaker_name }), [
      { text: text('action.cancel'), style: 'cancel' },
      { text: text('action.reset'), style: 'destructive', onPress: () => send('reset') },
    ]);

  const change = (values: Partial<SpeakerForm>) => setForm((now) => ({ ...now, ...values }));
  const name = assignedName(form);
  const count = speaker.segment_count;
  // Also while it leaves after a success: a second press would make a second person.
  const isBusy = request.isPending || request.isSuccess;
  const action = {
    variant: 'outline',
    textSize: 12,
    iconSize: 13,
    disabled: isBusy,
    disabledOpacity: 0.55,
    style: styles.action,
  } as const;

  return (
    <View style={styles.editor}>
      {speaker.person_display_name ? (
        <StepCard>
          <View>
            <SectionLabel label={text('linkedPerson')} />
            <Text weight="semiBold" align="start">
              {speaker.person_display_name}
            </Text>
          </View>
        </StepCard>
      ) : null}
      <TextField
        label={text('labelForMeeting')}
        hint={text('labelHelp')}
        placeholder={text('labelPlaceholder')}
        value={form.label}
        onChangeText={(label) => change({ label })}
        autoCorrect={false}
        autoCapitalize="words"
      />
      <SegmentedControl
        kind="tabs"
        label={text('title')}
        stacked={isLarge}
        options={MODES.map((value) => ({ value, label: text(`mode.${value}`) }))}
        value={form.mode}
        segmentProps={(isSelected) => ({
          textSize: 12,
          style: styles.mode,
          ...(isSelected && { color: 'primary' }),
        })}
        onChange={(mode) => {
          setForm(switchMode(form, mode));
          setError(null);
        }}
      />
      {form.mode === 'existing' ? (
        <PeoplePicker people={people} chosen={form.person} onChange={change} />
      ) : null}
      {form.mode === 'create' ? <NewPersonFields form={form} onChange={change} /> : null}
      {form.mode === 'none' ? (
        <View style={[styles.unidentified, { borderColor: colors.border }]}>
          <Text size={13} lineHeight={19} color="mutedForeground" align="start">
            {text('unidentifiedHelp')}
          </Text>
        </View>
      ) : null}
      {name ? (
        <Text size={13} lineHeight={19} color="mutedForeground" align="start">
          {text(count === 1 ? 'linkHintOne' : 'linkHintOther', { count: formatNumber(count), name })}
        </Text>
      ) : null}
      {error ? (
        <Text role="alert" size={13} color="destructive" align="start">
          {text(error)}
        </Text>
      ) : null}
      <View style={styles.actions}>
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
            disabled={isBusy || name === null}
            onPress={() => save('assign')}
          />
        </Row>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  editor: { gap: 14, paddingHorizontal: 12, paddingTop: 8, paddingBottom: 4 },
  mode: { minHeight: 44, paddingHorizontal: 4 },
  unidentified: { padding: 14, borderRadius: 12, borderWidth: 1, borderStyle: 'dashed' },
  actions: { gap: 8 },
  wrap: { flexWrap: 'wrap' },
  action: { flexGrow: 1, gap: 4, paddingHorizontal: 6 },
});
