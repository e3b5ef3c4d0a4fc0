import type { CalendarEvent } from '@/meetings/data/calendar/events';
import { upcomingHomeEvents } from './agenda';

export type RecentChat = { id: string; title: string };

export type HomeAction =
  | { kind: 'meeting'; event: CalendarEvent }
  | { kind: 'resume'; chat: RecentChat }
  | { kind: 'sources'; count: number }
  | { kind: 'focus' | 'research' | 'write' };

const SHOWN = 3;

/** What is the user's own comes first, and the general starts fill up. */
export function homeActions(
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
  return actions.filter((action) => action !== undefined);
}

/** Always three: the first, or those that stand there already, as long as there is such an action. */
export function inTheirPlaces(actions: HomeAction[], places: HomeAction['kind'][]) {
  const others = actions.filter(({ kind }) => !places.includes(kind));
  const standing = places.flatMap(
    (place) => actions.find(({ kind }) => kind === place) ?? others.shift() ?? [],
  );
  return [...standing, ...others].slice(0, SHOWN);
}
