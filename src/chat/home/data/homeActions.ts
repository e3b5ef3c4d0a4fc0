import type { CalendarEvent } from '@/meetings/data/calendar/events';
import { upcomingHomeEvents } from './agenda';

export type RecentChat = { id: string; title: string };

export type HomeAction =
  | { kind: 'meeting'; event: CalendarEvent }
  | { kind: 'resume'; chat: RecentChat }
  | { kind: 'sources'; count: number }
  | { kind: 'focus' | 'research' | 'write' };

/** Always three: what is the user's own comes first, and the general starts fill up. */
export function selectHomeActions(
  events: CalendarEvent[],
  recentChats: RecentChat[],
  contextCount: number,
  now: number,
) {
  const [event] = upcomingHomeEvents(events, now, 1);
  const chat = recentChats.find(({ id }) => id);
  const actions: (HomeAction | undefined)[] = [
    event && { kind: 'meeting', event },
    chat && { kind: 'resume', chat },
    { kind: 'focus' },
    contextCount > 0 ? { kind: 'sources', count: contextCount } : undefined,
    { kind: 'research' },
    { kind: 'write' },
  ];
  return actions.filter((action) => action !== undefined).slice(0, 3);
}

/** The same actions: those that stand in a place already keep it, and new ones take those that are free. */
export function inTheirPlaces(actions: HomeAction[], places: HomeAction['kind'][]) {
  const added = actions.filter(({ kind }) => !places.includes(kind));
  const standing = places.map((place) => actions.find(({ kind }) => kind === place) ?? added.shift());
  return [...standing, ...added].filter((action) => action !== undefined);
}
