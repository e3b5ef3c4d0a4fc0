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
import { describeMeetingUrl, detectPlatformFromUrl } from '@/meetings/data/callLinks';
import type { useCreateMeetingFromUrl } from '@/meetings/data/meetings';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { getMeetingCreationCopy } from '@/meetings/recording/meetingCreation.copy';
import { showAlert } from '@/services/alerts';
import { hasStatus } from '@/services/apiErrors';
import { haptics } from '@/services/device/system/haptics';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Avatar } from '@/ui/controls/Avatar';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { ListRow } from '@/ui/controls/ListRow';
import type { StepProps } from '../data/newMeetingForm';
import { getMeetingStepsCopy } from '../meetingSteps.copy';
import { TitleField } from './TitleField';

type JoinStepProps = StepProps & {
  joining: ReturnType<typeof useCreateMeetingFromUrl>;
  onCreated: (meetingId: string) => void;
};

export function JoinStep({ form, onWrite, joining, onCreated }: JoinStepProps) {
  const copy = useCopy(getMeetingStepsCopy);
  const { text, formatNumber } = useCopy(getMeetingCreationCopy);
  const uiText = useIosUiCopy(meetingTexts);
  const { colors } = useTheme();
  const platform = detectPlatformFromUrl(form.link);
  const room = describeMeetingUrl(form.link);

  function send() {
    Keyboard.dismiss();
    haptics.mediumImpact();
    const request = { meeting_url: form.link.trim(), title: form.joinTitle.trim() || undefined };
    joining.mutate(request, {
      onSuccess({ id }) {
        haptics.success();
        onCreated(id);
      },
      onError(error) {
        console.warn('[NewMeeting] Failed to join meeting:', error);
        if (!hasStatus(error, 400)) return showAlert(text('alert.error'), text('alert.failedJoin'));
        showAlert(
          text('alert.failedJoin'),
          uiText('Enter a Zoom, Google Meet or Microsoft Teams meeting link.'),
        );
      },
    });
  }

  return (
    <Step>
      <StepHeading subtitle={copy.sendSubtitle} />
      <StepField label={copy.meetingLink}>
        <StepInput
          icon={Link}
          value={form.link}
          onChangeText={(link) => onWrite({ link })}
          placeholder={copy.meetingLinkPlaceholder}
          accessibilityLabel={copy.meetingLink}
          keyboardType="url"
          autoCapitalize="none"
          autoCorrect={false}
          trailing={
            form.link ? (
              <IconButton
                icon={X}
                iconSize={16}
                color="mutedForeground"
                label={copy.clearLink}
                onPress={() => onWrite({ link: '' })}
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
      <TitleField value={form.joinTitle} onChangeText={(joinTitle) => onWrite({ joinTitle })} />
      <StepNote boxed icon={Megaphone} text={copy.everyoneTold} />
      <StepPrimaryButton
        icon={UserPlus}
        label={copy.sendTheNotetaker}
        busyLabel={copy.sending}
        busy={joining.isPending}
        disabled={!form.link.trim()}
        onPress={send}
      />
    </Step>
  );
}

const styles = StyleSheet.create({ detected: { borderRadius: 12 } });
