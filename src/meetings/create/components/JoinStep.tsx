/*
 * Lets the user paste a call link, shows which platform it belongs to and sends the notetaker
 * there. The text lives in the form from `useCallForm`, which `NewMeetingFrame` reads too: it
 * locks the sheet during saving and asks before unsent text is lost. Pressing the button runs
 * `send`, which passes the request through the form's `save` and reports the new meeting's id to
 * `onCreated`.
 */
import Check from 'lucide-react-native/icons/check';
import Link from 'lucide-react-native/icons/link';
import Megaphone from 'lucide-react-native/icons/megaphone';
import UserPlus from 'lucide-react-native/icons/user-plus';
import Video from 'lucide-react-native/icons/video';
import X from 'lucide-react-native/icons/x';
import { Keyboard, StyleSheet } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import {
  BulletRow,
  Step,
  StepField,
  StepHeading,
  StepInput,
  StepNote,
  StepPrimaryButton,
} from '@/meetings/components/StepControls';
import { describeMeetingUrl, detectPlatformFromUrl, findCallLink } from '@/meetings/data/callLinks';
import { useCreateMeetingFromUrl } from '@/meetings/data/meetings';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { getMeetingCreationCopy } from '@/meetings/recording/meetingCreation.copy';
import { hasStatus } from '@/services/apiErrors';
import { haptics } from '@/services/device/system/haptics';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Avatar } from '@/ui/controls/Avatar';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { ListRow } from '@/ui/controls/ListRow';
import { useCallForm } from '../data/unsentMeetings';
import { getMeetingStepsCopy } from '../meetingSteps.copy';
import { TitleField } from './TitleField';

/** Sends a notetaker to a video call: a bot that joins and records it. */
export function JoinStep({ onCreated }: { onCreated: (meetingId: string) => void }) {
  const copy = useCopy(getMeetingStepsCopy);
  const { text, formatNumber } = useCopy(getMeetingCreationCopy);
  const uiText = useIosUiCopy(meetingTexts);
  const { colors } = useTheme();
  const { mutateAsync: join } = useCreateMeetingFromUrl();
  // `change` takes just the fields that differ, so typing a link leaves the title alone.
  // `isSaving` drives the busy button.
  const { fields, change, save, isSaving } = useCallForm();
  const { link, title } = fields;
  // Worked out again from the text on each render, so the row with the platform appears and
  // disappears as the user types. Without a platform, `room` isn't shown either.
  const platform = detectPlatformFromUrl(link);
  // The part of the link that identifies the call, such as "Room abc-defg-hij".
  const room = describeMeetingUrl(link);

  // A 400 is taken to mean that the link was refused, so the alert says which links work. For
  // other errors, the same "failed to join" text moves from the title to the message, under a
  // general title.
  const describeFailure = (error: unknown) =>
    hasStatus(error, 400)
      ? {
          title: text('alert.failedJoin'),
          message: uiText('Enter a Zoom, Google Meet or Microsoft Teams meeting link.'),
        }
      : { title: text('alert.error'), message: text('alert.failedJoin') };

  // The button requires some text but no detected platform, so an unrecognised link can be sent
  // too, and the answer to it decides what the user sees.
  function send() {
    Keyboard.dismiss();
    haptics.mediumImpact();
    // `findCallLink` gets the whole text of the field. A title of spaces becomes `undefined`, so
    // the request has no title instead of a blank one.
    const request = { meeting_url: findCallLink(link), title: title.trim() || undefined };
    // The only place that reports the new meeting. After a failure the user stays on this step,
    // and `describeFailure` supplies the alert.
    const onSuccess = ({ id }: { id: string }) => {
      haptics.success();
      onCreated(id);
    };
    // The form shows no errors itself, so an alert does.
    void save(() => join(request, { onSuccess }), describeFailure, { isFailureShownInForm: false });
  }

  // The clear button appears once the field has text, even if that is just a space, while the send
  // button ignores surrounding spaces. The three lines about the notetaker are numbered by
  // position and use their text as the key, so no two may be the same.
  return (
    <Step>
      <StepHeading subtitle={copy.sendSubtitle} />
      <StepField label={copy.meetingLink}>
        <StepInput
          autoFocusOnDesktop
          icon={Link}
          value={link}
          onChangeText={(typed) => change({ link: typed })}
          placeholder={copy.meetingLinkPlaceholder}
          accessibilityLabel={copy.meetingLink}
          keyboardType="url"
          autoCapitalize="none"
          autoCorrect={false}
          trailing={
            link ? (
              <IconButton
                icon={X}
                iconSize={16}
                color="mutedForeground"
                label={copy.clearLink}
                onPress={() => change({ link: '' })}
              />
            ) : null
          }
        />
        {platform ? (
          <ListRow
            label={copy.detected(platform)}
            description={room && uiText(room.wording, room)}
            descriptionProps={{ color: 'foreground' }}
            icon={<Icon source={Video} size={20} color="primary" />}
            trailing={<Icon source={Check} size={18} color="success" />}
            style={[styles.detected, { backgroundColor: withAlpha(colors.primary, 0.13) }]}
          />
        ) : null}
      </StepField>
      <StepField label={copy.whatNotetakerDoes}>
        {[copy.stepAsk, copy.stepRecord, copy.stepLeave].map((line, index) => (
          <BulletRow
            key={line}
            text={line}
            icon={
              <Avatar
                initials={formatNumber(index + 1)}
                size={22}
                textSize={11}
                fill="muted"
                color="foreground"
              />
            }
          />
        ))}
      </StepField>
      <TitleField value={title} onChangeText={(typed) => change({ title: typed })} />
      <StepNote boxed icon={Megaphone} text={copy.everyoneTold} />
      <StepPrimaryButton
        icon={UserPlus}
        label={copy.sendTheNotetaker}
        busyLabel={copy.sending}
        busy={isSaving}
        disabled={!link.trim()}
        onPress={send}
      />
    </Step>
  );
}

const styles = StyleSheet.create({ detected: { borderRadius: 12 } });
