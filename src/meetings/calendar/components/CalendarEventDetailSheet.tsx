/*
 * Shows one calendar event in a bottom sheet: its time, the buttons to join the call and to book
 * the notetaker, the guests, the description and the user's own notes. What depends on missing
 * data is left out, except that an event without a meeting link gets a note in place of the
 * buttons. The sheet changes nothing about the event itself: booking, saving and closing go to the
 * caller, and the new state comes back through `event`. It owns the notes form, which the notes
 * section edits, because closing the sheet must know of unsaved text.
 */
import Bot from 'lucide-react-native/icons/bot';
import Calendar from 'lucide-react-native/icons/calendar';
import Check from 'lucide-react-native/icons/check';
import Clock from 'lucide-react-native/icons/clock';
import Crown from 'lucide-react-native/icons/crown';
import ExternalLink from 'lucide-react-native/icons/external-link';
import Users from 'lucide-react-native/icons/users';
import Video from 'lucide-react-native/icons/video';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { BulletRow, StepCard, StepNote } from '@/meetings/components/StepControls';
import type { CalendarAttendee, CalendarEvent } from '@/meetings/data/calendar/events';
import { getMeetingFormats } from '@/meetings/data/meetingFormats';
import { useEventTitle } from '@/meetings/data/shownTitles';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Avatar } from '@/ui/controls/Avatar';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { Divider } from '@/ui/Divider';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import {
  displayName,
  getInitials,
  NOTES_FORM,
  platformName,
  REPLY_LABELS,
  toPlainText,
} from '../data/eventDetails';
import { joinCall } from '../data/joinCall';
import { EventNotes } from './EventNotes';
import { EventSection } from './EventSection';

/**
 * The caller holds the event and carries out each change to it.
 */
type CalendarEventDetailSheetProps = {
  event: CalendarEvent;
  /**
   * Shows the notetaker button as busy while a booking or cancellation is under way.
   */
  isMutatingBot: boolean;
  /**
   * Called for booking as well as for cancelling. The button's look follows `bot_scheduled`, so it
   * changes only when the caller passes an updated event.
   */
  onToggleNotetaker: () => void;
  /**
   * Receives the trimmed text, which is empty if the user has cleared the notes.
   */
  onSaveNotes: (notes: string) => Promise<unknown>;
  onClose: () => void;
};

/** The sheet is open while it is mounted. Pass the event's id as its `key`. */
export function CalendarEventDetailSheet({
  event,
  isMutatingBot,
  onToggleNotetaker,
  onSaveNotes,
  onClose,
}: CalendarEventDetailSheetProps) {
  const { text, formatNumber, formatDate, formatTimeRange, formatDurationBetween } =
    useCopy(getMeetingFormats);
  const { colors } = useTheme();
  // Stacks the two buttons, which otherwise share one row.
  const isCompact = useIsCompact();
  // `link` decides between the buttons and the note that there is no meeting link, so the
  // notetaker can't be booked from here without one.
  const { start_time: start, end_time: end, meeting_url: link, attendees, bot_scheduled: isBooked } = event;
  // If nothing is left as plain text, the whole description section is hidden.
  const description = toPlainText(event.description);
  // An event without notes counts as one with empty notes, so the form and the notes section can
  // work with a string.
  const storedNotes = event.user_notes ?? '';
  // The form belongs to this event's id. The sheet uses it to warn about unsaved notes and to
  // discard them, while `EventNotes` changes and saves the same form.
  const notesForm = useUnsentForm(event.id, NOTES_FORM, { notes: storedNotes });
  // Spread into the button only when the notetaker is booked; otherwise `false` is spread, which
  // adds no props. The border has the same colour at 0.4 instead of 0.1, so it stands out from the
  // fill.
  const bookedStyle = { color: 'primary', fill: withAlpha(colors.primary, 0.1) };

  return (
    <BottomSheet
      visible
      avoidKeyboard
      title={text('calendar.upcoming')}
      // The notes survive a restart, so a browser needn't ask before it closes the page.
      unsaved={notesForm.isChanged && !notesForm.isSaving && 'storedOnDevice'}
      onDiscard={notesForm.discard}
      onClose={onClose}
    >
      <View style={styles.content}>
        <View style={styles.facts}>
          <Text size={19} lineHeight={26} weight="semiBold" align="start">
            {useEventTitle(event.title)}
          </Text>
          <BulletRow
            icon={Calendar}
            text={formatDate(start, { weekday: 'long', month: 'long', day: 'numeric' })}
          />
          <BulletRow
            icon={Clock}
            text={`${formatTimeRange(start, end)} · ${formatDurationBetween(start, end)}`}
          />
          {link ? <BulletRow icon={Video} text={platformName(link) ?? text('calendar.videoCall')} /> : null}
        </View>
        {link ? (
          <Row gap={10} align="stretch" stacked={isCompact}>
            <Button
              icon={ExternalLink}
              label={text('calendar.joinMeeting')}
              textSize={14}
              onPress={() => joinCall(link)}
              style={styles.action}
            />
            <Button
              variant="outline"
              icon={isBooked ? Check : Bot}
              label={text(isBooked ? 'calendar.notetakerJoin' : 'calendar.record')}
              textSize={14}
              {...(isBooked && bookedStyle)}
              selected={isBooked}
              busy={isMutatingBot}
              spinnerReplaces="content"
              haptic="mediumImpact"
              onPress={onToggleNotetaker}
              style={[styles.action, isBooked && { borderColor: withAlpha(colors.primary, 0.4) }]}
            />
          </Row>
        ) : (
          <StepNote boxed icon={Video} text={text('calendar.noMeetingUrl')} />
        )}
        {attendees.length > 0 ? (
          <EventSection
            icon={Users}
            title={text('calendar.participants', { count: formatNumber(attendees.length) })}
          >
            <StepCard>
              {attendees.map((attendee, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: a guest may have neither name nor address
                <Fragment key={index}>
                  {index > 0 ? <Divider /> : null}
                  <Attendee attendee={attendee} organizer={event.organizer_email} />
                </Fragment>
              ))}
            </StepCard>
          </EventSection>
        ) : null}
        {description ? (
          <EventSection icon={Calendar} title={text('calendar.fromCalendar')}>
            <StepCard>
              <Text selectable size={14} lineHeight={21}>
                {description}
              </Text>
            </StepCard>
          </EventSection>
        ) : null}
        <EventNotes stored={storedNotes} form={notesForm} onSave={onSaveNotes} />
      </View>
    </BottomSheet>
  );
}

/**
 * One guest with initials, name and reply. The address gets its own line only if there is a name
 * too, since it would have nothing to add to otherwise. In the compact layout, the three parts
 * stand below each other.
 */
function Attendee({ attendee, organizer }: { attendee: CalendarAttendee; organizer: string | null }) {
  const { text } = useCopy(getMeetingFormats);
  const isCompact = useIsCompact();
  // Either can be missing: the initials come from the name, then from the address, then from an
  // empty string.
  const { name, email } = attendee;
  // A status that has no label gives undefined, and then no reply is shown.
  const reply = REPLY_LABELS.get(attendee.response_status);
  // The organizer is known by the flag or by a matching address. The null check matters when the
  // event has no organizer address: null === null would give a crown to each guest without an
  // address.
  const isOrganizer = attendee.is_organizer || (email !== null && email === organizer);

  return (
    <Row gap={isCompact ? 4 : 12} stacked={isCompact}>
      <Avatar
        initials={getInitials(name ?? email ?? '')}
        size={34}
        textSize={12}
        fill="muted"
        color="foreground"
      />
      <View style={!isCompact && styles.grow}>
        <Row gap={6}>
          <Text size={14} weight="medium" align="start" style={styles.shrink}>
            {displayName(attendee, text('calendar.guest'))}
          </Text>
          {isOrganizer ? <Icon source={Crown} size={13} color="warning" /> : null}
        </Row>
        {name && email ? (
          <Text size={12} color="mutedForeground" align="start">
            {email}
          </Text>
        ) : null}
      </View>
      {reply ? (
        <Text size={12} weight="medium" color="mutedForeground" align="start">
          {text(reply)}
        </Text>
      ) : null}
    </Row>
  );
}

/**
 * `action` lets both buttons share the row's width. `grow` is left out when the guest's row is
 * stacked, and `shrink` lets a long name give way to the crown beside it.
 */
const styles = StyleSheet.create({
  content: { gap: 20, paddingHorizontal: 12, paddingBottom: 8 },
  facts: { gap: 8 },
  action: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 12 },
  grow: { flex: 1 },
  shrink: { flexShrink: 1 },
});
