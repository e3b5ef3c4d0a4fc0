import { preferTimedEvents } from '@/meetings/calendar/data/agenda';
import type { CalendarEvent } from '@/meetings/data/calendar/events';
import { upcomingHomeEvents } from './agenda';

export type RecentChat = { id: string; title: string };

export type HomeAction =
  | { kind: 'meeting'; event: CalendarEvent }
  | { kind: 'resume'; chat: RecentChat }
  | { kind: 'sources'; count: number }
  | { kind: 'focus' | 'research' | 'write' };

const SHOWN_COUNT = 3;

/** Suggestions for every user. The home screen shows those that fit, a sheet all of them. */
export const GENERAL_STARTS = [
  { kind: 'focus' },
  { kind: 'research' },
  { kind: 'write' },
] as const satisfies HomeAction[];

/** Returns all suggestions that apply, the most important first. */
export function homeActions(
  events: CalendarEvent[],
  recentChats: RecentChat[],
  contextCount: number,
  now: number,
) {
  const [event] = preferTimedEvents(upcomingHomeEvents(events, now, events.length));
  const chat = recentChats.find(({ id }) => id);
  const [mostGeneral, ...others] = GENERAL_STARTS;
  const actions: (HomeAction | undefined)[] = [
    event && { kind: 'meeting', event },
    chat && { kind: 'resume', chat },
    mostGeneral,
    contextCount > 0 ? { kind: 'sources', count: contextCount } : undefined,
    ...others,
  ];
  return actions.filter((action) => action !== undefined);
}

/** Returns the three suggestions to show. Those on screen (`shownKinds`) keep their places while they apply. */
export function keepPlaces(actions: HomeAction[], shownKinds: HomeAction['kind'][]) {
  const others = actions.filter(({ kind }) => !shownKinds.includes(kind));
  const shown = shownKinds.flatMap(
    (shownKind) => actions.find(({ kind }) => kind === shownKind) ?? others.shift() ?? [],
  );
  return [...shown, ...others].slice(0, SHOWN_COUNT);
}
