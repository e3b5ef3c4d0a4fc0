/*
 * Renders the home screen: a greeting, two tabs with suggestions or the agenda, and a button that
 * opens more suggestions in a sheet. The parent passes in the events, chats and handlers, while
 * the selected tab and the sheet's visibility are local state. One `now` feeds the greeting, the
 * glow and both tabs. The suggestions are computed from the data in each render and then go
 * through `useStableRows`, which decides what is displayed.
 */
import CalendarClock from 'lucide-react-native/icons/calendar-clock';
import { use, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { formatLocaleDate } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import type { CalendarEvent } from '@/meetings/data/calendar/events';
import { scrollDragProps } from '@/services/device/screen/scrollDrag';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Chevron } from '@/ui/controls/Chevron';
import { EmptyState } from '@/ui/controls/EmptyState';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useNow } from '@/ui/hooks/useNow';
import { ListFailure, ListSpinner } from '@/ui/list/ListStates';
import type { ListSource } from '@/ui/list/listSource';
import { IsScreenOnTop } from '@/ui/overlay/layers';
import { Row } from '@/ui/Row';
import { getChipEmptyStateCopy } from '../chipEmptyState.copy';
import { upcomingHomeEvents } from '../data/agenda';
import { greetingKey } from '../data/greeting';
import { homeActions, type RecentChat } from '../data/homeActions';
import { useStableRows } from '../data/useStableRows';
import { getHomeDesignCopy } from '../homeDesign.copy';
import { AIResponseIcon } from './AIResponseIcon';
import { ExploreSheet } from './ExploreSheet';
import { type HomeActionHandlers, HomeActionList } from './HomeActionList';
import { HomeGlow } from './HomeGlow';
import { TodayAgenda } from './TodayAgenda';

type Props = HomeActionHandlers & {
  calendarEvents: CalendarEvent[];
  /** Tells whether a calendar without events is still loading, has failed to load or is really empty. */
  calendarSource: ListSource;
  /** The newest first. */
  recentChats: RecentChat[];
  /**
   * A missing count is treated as 0 when the suggestions are chosen.
   */
  contextCount?: number;
  /** Whether chats or contexts are still loading. */
  isLoading?: boolean;
  /**
   * Without a name, the greeting is shown alone, without the comma.
   */
  userName?: string;
  /** False while the drawer or the settings cover the home screen. */
  motionEnabled?: boolean;
  /** Called before the sheet with the general suggestions opens. */
  onExplore: () => void;
  onOpenMeetings: () => void;
  onStartMeeting: () => void;
};

type Tab = 'forYou' | 'upcoming';

/** The home screen, which is an empty chat. */
export function ChatEmptyState(props: Props) {
  // Whatever isn't named here ends up in `handlers`, which is passed on to the suggestions in the
  // panel and in the sheet. A new prop that isn't a handler must therefore be named here, or it is
  // passed on too.
  const {
    calendarEvents,
    calendarSource,
    recentChats,
    contextCount = 0,
    isLoading = false,
    userName,
    motionEnabled = true,
    ...handlers
  } = props;
  const { explore } = useCopy(getHomeDesignCopy);
  const [tab, setTab] = useState<Tab>('forYou');
  // While the sheet is open, the glow behind it is inactive as well.
  const [isExploring, setExploring] = useState(false);
  // Read once for the whole screen, so that the greeting, the date and the choice of events can't
  // disagree within a render.
  const now = useNow();
  // The input can differ in each render, as time passes and chats or events arrive. Both sources
  // count as loading here, since the suggestions are made from events as well as chats. The result
  // can be missing, in which case the list is left out and its space stays empty.
  const rows = useStableRows(homeActions(calendarEvents, recentChats, contextCount, now), {
    isLoading: isLoading || calendarSource.isLoading,
    // Rows that the user is looking at keep their places.
    isOnScreen: use(IsScreenOnTop) && motionEnabled && tab === 'forYou',
  });

  // In the upcoming tab, the order of the cases matters. Events that are already there come first,
  // so a reload or a failed one doesn't hide them. Only without any does the source's state count:
  // loading shows the spinner, an error shows the failure, and just a source with neither leads to
  // the message that nothing is planned. For example, two upcoming events and a failed reload
  // still give the agenda. The button below belongs to both tabs.
  return (
    <View style={styles.fill}>
      <HomeGlow hour={new Date(now).getHours()} active={motionEnabled && !isExploring} />
      <ScrollView
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
        {...scrollDragProps()}
        showsVerticalScrollIndicator={false}
      >
        <Greeting now={now} userName={userName} />
        <Tabs selected={tab} onSelect={setTab} />
        <View style={styles.panel}>
          {tab === 'forYou' ? (
            <View style={styles.actions}>
              {rows && <HomeActionList actions={rows} handlers={handlers} />}
            </View>
          ) : upcomingHomeEvents(calendarEvents, now).length > 0 ? (
            <TodayAgenda events={calendarEvents} onOpenMeetings={handlers.onOpenMeetings} />
          ) : calendarSource.isLoading ? (
            <ListSpinner fillsScreen />
          ) : calendarSource.isError ? (
            <ListFailure source={calendarSource} failedAction="load" />
          ) : (
            <NothingUpcoming onStartMeeting={handlers.onStartMeeting} />
          )}
          <Button
            variant="plain"
            label={explore}
            textSize={14}
            weight="medium"
            color="mutedForeground"
            trailingIcon={<Chevron size={15} />}
            onPress={() => {
              handlers.onExplore();
              // The sheet is a sibling of the scroll view and only reads this flag; it resets it
              // through `onClose`.
              setExploring(true);
            }}
            style={styles.explore}
          />
        </View>
      </ScrollView>
      <ExploreSheet visible={isExploring} onClose={() => setExploring(false)} handlers={handlers} />
    </View>
  );
}

/**
 * Takes the time from the parent instead of reading the clock, so it changes together with the
 * rest of the screen.
 */
function Greeting({ now, userName }: { now: number; userName?: string }) {
  const { colors } = useTheme();
  const { t, intlLocale } = useLocalization();
  // `getHours` uses the device's time zone: at 23:30 local time the hour is 23, even if it is
  // already the next day in UTC.
  const greeting = t(greetingKey(new Date(now).getHours()));
  return (
    <View style={styles.greeting}>
      <AIResponseIcon size={44} color={colors.primary} />
      <Text
        size={11}
        weight="medium"
        color="mutedForeground"
        align="center"
        maxFontSizeMultiplier={1.5}
        style={styles.date}
      >
        {formatLocaleDate(intlLocale, now, { weekday: 'long', month: 'long', day: 'numeric' })}
      </Text>
      <Text role="heading" size={30} weight="serifItalic" align="center" maxFontSizeMultiplier={1.5}>
        {userName ? `${greeting}, ${userName}` : greeting}
      </Text>
    </View>
  );
}

/**
 * Has no state of its own: a press only reports the tab, and the parent passes the new selection
 * back.
 */
function Tabs({ selected, onSelect }: { selected: Tab; onSelect: (tab: Tab) => void }) {
  const { colors } = useTheme();
  // The keys must match the `Tab` values, as the label is looked up by tab below. Both hooks run
  // in every render, whichever tab is selected, which keeps their order constant.
  const labels = {
    forYou: useCopy(getHomeDesignCopy).forYou,
    upcoming: useCopy(getChipEmptyStateCopy).word.upcoming,
  };
  return (
    <Row role="tablist" gap={24} style={[styles.tabs, { borderBottomColor: colors.border }]}>
      {(['forYou', 'upcoming'] as const).map((tab) => {
        // Both tabs have a bottom border of the same width, transparent if not selected, so a
        // change of tab doesn't move the labels.
        const isSelected = tab === selected;
        return (
          <Pressable
            key={tab}
            role="tab"
            selected={isSelected}
            onPress={() => onSelect(tab)}
            style={[styles.tab, { borderBottomColor: isSelected ? colors.primary : 'transparent' }]}
          >
            <Text
              size={14}
              weight={isSelected ? 'semiBold' : 'regular'}
              color={isSelected ? 'foreground' : 'mutedForeground'}
            >
              {labels[tab]}
            </Text>
          </Pressable>
        );
      })}
    </Row>
  );
}

/**
 * For a calendar that has neither events to show nor a loading or failed source. The handler is
 * wrapped so that it is called without arguments.
 */
function NothingUpcoming({ onStartMeeting }: { onStartMeeting: () => void }) {
  const { empty, emptyDetail, newMeeting } = useCopy(getHomeDesignCopy);
  return (
    <EmptyState
      icon={<Icon source={CalendarClock} size={26} color="primary" />}
      title={empty}
      description={emptyDetail}
      actions={[{ variant: 'soft', label: newMeeting, onPress: () => onStartMeeting() }]}
      style={styles.nothing}
    />
  );
}

/**
 * `flexGrow` lets short content fill the screen and be centred, while longer content can still
 * scroll. Of the panel's 288 points, the space for suggestions takes 3 × 64 = 192, which leaves 96
 * for the button below.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: {
    flexGrow: 1,
    justifyContent: 'center',
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    paddingHorizontal: 28,
    paddingVertical: 12,
  },
  greeting: { alignItems: 'center', gap: 6, paddingBottom: 22 },
  date: { marginTop: 4, textTransform: 'uppercase' },
  tabs: { borderBottomWidth: StyleSheet.hairlineWidth },
  tab: { minHeight: 44, justifyContent: 'center', borderBottomWidth: 2 },
  // As high as a full agenda, so that the tabs don't move.
  panel: { minHeight: 288 },
  // Space for three rows, which appear later.
  actions: { minHeight: 3 * 64 },
  nothing: { gap: 12, padding: 12 },
  explore: { alignSelf: 'center', gap: 4 },
});
