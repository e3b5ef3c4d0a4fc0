/*
 * Builds the body of the notification settings from one `NotificationSettings` record. It keeps no
 * copy: values are read from `shown`, and changes go to the editor, or first to a sheet through
 * `onOpen` for choices and quiet times. The rules for derived values and changed lists come from
 * `preferenceRules`, so the rows only connect them. While the editor has something pending, every
 * control is disabled.
 */
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { categoryName, getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';
import { lookUp } from '@/services/parse';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { type Choice, type ChoiceField, PREFERENCE_CHOICES } from '../data/preferenceChoices';
import {
  effectivePushEnabled,
  isPushDeliverable,
  type NotificationSettings,
  OVERRIDE_CATEGORIES,
  OVERRIDE_CHANNELS,
  type QuietTimeField,
  quietTime,
  setChannelMuted,
  toggleReminder,
} from '../data/preferenceRules';
import { getNotificationPreferencesCopy } from '../notificationPreferences.copy';
import type { EditorState, PreferencesEditor } from '../stores/preferencesEditor';
import { Checks, PreferenceLink, PreferenceSection, ToggleRow } from './PreferenceRows';
import type { OpenSheet } from './PreferenceSheet';

/**
 * The reminders on offer. A stored value outside this list, such as 15, has no chip but survives a
 * toggle: with [15], pressing 30 gives [15, 30].
 */
const REMINDER_MINUTES = [10, 30, 60];

type Props = {
  shown: NotificationSettings;
  editor: PreferencesEditor;
  state: EditorState;
  onOpen: (sheet: OpenSheet) => void;
};

export function PreferenceSections({ shown, editor, state, onOpen }: Props) {
  const { settings: copy } = useCopy(getNotificationCenterCopy);
  const disabled = state.pending !== null;

  const choice = (field: ChoiceField) => {
    const { title, options }: ReturnType<Choice> = PREFERENCE_CHOICES[field](copy);
    // A value without a label in `options` is shown as it's stored, such as one that another
    // client has set.
    const value = shown[field] ?? '';
    return (
      <PreferenceLink
        label={title}
        value={lookUp(options, value) ?? value}
        disabled={disabled}
        onPress={() => onOpen({ kind: 'choice', title, field, options })}
      />
    );
  };

  // The sheet's title joins the section and the row, as in "Quiet hours · From", since "From"
  // alone wouldn't say what is being set.
  const time = (field: QuietTimeField, label: string) => (
    <PreferenceLink
      label={label}
      value={quietTime(shown, field)}
      disabled={disabled}
      onPress={() => onOpen({ kind: 'time', title: `${copy.quietHours.title} · ${label}`, field })}
    />
  );

  // The push switch combines the stored wish with the device permission: with `push_enabled` true
  // but permission not granted, it's off. The two times and the zone appear only while quiet hours
  // are on, and the zone also needs a stored `timezone`.
  return (
    <View style={styles.sections}>
      <PreferenceSection>
        <ToggleRow
          label={copy.push.title}
          description={copy.push.description}
          value={effectivePushEnabled(shown.push_enabled, isPushDeliverable(state.permission))}
          disabled={disabled}
          onChange={editor.togglePush}
        />
      </PreferenceSection>

      <PreferenceSection title={copy.delivery.title}>{choice('email_mode')}</PreferenceSection>

      <PreferenceSection title={copy.quietHours.title}>
        <ToggleRow
          label={copy.useQuietHours}
          description={copy.quietHours.description}
          value={shown.quiet_hours_enabled}
          disabled={disabled}
          onChange={(isOn) => editor.toggleQuietHours(isOn, shown)}
        />
        {shown.quiet_hours_enabled && time('quiet_hours_start', copy.from)}
        {shown.quiet_hours_enabled && time('quiet_hours_end', copy.until)}
        {shown.quiet_hours_enabled && shown.timezone ? (
          <View style={styles.zone}>
            <SecondaryText align="start">{copy.timesUse(shown.timezone)}</SecondaryText>
          </View>
        ) : null}
      </PreferenceSection>

      <PreferenceSection title={copy.meetings.title}>
        <Checks
          label={copy.remindBefore}
          disabled={disabled}
          items={REMINDER_MINUTES.map((minutes) => ({
            key: String(minutes),
            label: copy.minutes(minutes),
            selected: shown.meeting_reminder_minutes.includes(minutes),
            // Passes the whole new list, as an edit replaces the field: from [10, 30], pressing 60
            // gives [10, 30, 60] and pressing 10 gives [30].
            onPress: () =>
              editor.edit({
                meeting_reminder_minutes: toggleReminder(shown.meeting_reminder_minutes, minutes),
              }),
          }))}
        />
        <ToggleRow
          label={copy.summaryPush.title}
          description={copy.summaryPush.description}
          value={shown.meeting_summary_push}
          disabled={disabled}
          onChange={(isOn) => editor.edit({ meeting_summary_push: isOn })}
        />
      </PreferenceSection>

      <PreferenceSection title={copy.workspaces.title}>
        {choice('context_digest')}
        {choice('automation_completion')}
        {choice('social_delivery')}
      </PreferenceSection>

      <MuteSection shown={shown} editor={editor} disabled={disabled} />
    </View>
  );
}

function MuteSection({ shown, editor, disabled }: Pick<Props, 'shown' | 'editor'> & { disabled: boolean }) {
  const center = useCopy(getNotificationCenterCopy);
  const { muteTitle, muteDescription } = useCopy(getNotificationPreferencesCopy);
  const overrides = shown.category_overrides;
  // Must have a name for each of `OVERRIDE_CHANNELS`, which index it below.
  const channelNames = {
    in_app: center.bell.inbox,
    push: center.settings.automationModes.push,
    email: center.settings.email.title,
  };

  return (
    <PreferenceSection title={muteTitle} note={muteDescription}>
      {OVERRIDE_CATEGORIES.map((category) => (
        <Checks
          key={category}
          label={categoryName(center, category)}
          disabled={disabled}
          items={OVERRIDE_CHANNELS.map((channel) => {
            // A missing category or channel isn't muted, nor is one set to true. With `{ social: {
            // push: false } }`, only the Push chip under Social is selected.
            const isMuted = overrides[category]?.[channel] === false;
            return {
              key: channel,
              label: channelNames[channel],
              accessibilityLabel: `${muteTitle}: ${categoryName(center, category)}, ${channelNames[channel]}`,
              selected: isMuted,
              // The edit holds all overrides and not just this category's: `mergeEdits` compares
              // each category with what the user saw, and would take one that has gone missing as
              // unmuted.
              onPress: () =>
                editor.edit({ category_overrides: setChannelMuted(overrides, category, channel, !isMuted) }),
            };
          })}
        />
      ))}
    </PreferenceSection>
  );
}

const styles = StyleSheet.create({ sections: { gap: 24 }, zone: { paddingVertical: 12 } });
