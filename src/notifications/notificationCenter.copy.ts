/*
 * Holds the English texts of the notification list and its settings, and passes them to
 * `defineCopy`, whose result components read through `useCopy`. Two helpers turn a lane or
 * category into its text, so callers needn't know where these names and the copy keys differ. Both
 * take the copy as an argument, so the caller decides which one is read.
 */
import { defineCopy } from '@/i18n/copy';
import type { Category, Lane } from './data/notification';

/**
 * The keys of `emailModes` and `digestModes` are also the values to save, because
 * `PREFERENCE_CHOICES` passes both objects on as options. Renaming `digest`, for example, would
 * change what is stored and not just the text.
 */
const english = {
  bell: { inbox: 'Inbox', settings: 'Notification settings' },
  list: {
    loading: 'Loading',
    allCaughtUp: 'You’re all caught up',
    allCaughtUpDescription: 'Important Context activity, meetings, and completed work will appear here.',
    markAllRead: 'Mark all read',
    tryAgain: 'Try again',
    filterNotifications: 'Filter notifications',
    filters: {
      all: 'All',
      contexts: 'Contexts',
      meetings: 'Meetings',
      automations: 'Automations',
      account: 'Account',
      social: 'Social',
    },
    lanes: {
      needsYou: { title: 'Needs you' },
      upcoming: { title: 'Coming up' },
      updates: { title: 'Updates' },
    },
  },
  group: { markRead: 'Mark as read', snooze: 'Remind me in 1 hour', archive: 'Archive' },
  settings: {
    push: { title: 'Push notifications', description: 'Time-sensitive updates on your registered devices' },
    delivery: { title: 'Delivery' },
    email: { title: 'Email' },
    emailModes: {
      off: 'Off',
      important: 'Important only',
      digest: 'Digest only',
      all: 'All eligible updates',
    },
    quietHours: {
      title: 'Quiet hours',
      description: 'Hold non-critical push notifications until you’re ready.',
    },
    useQuietHours: 'Use quiet hours',
    from: 'From',
    until: 'Until',
    timesUse: (zone: string) => `Times use ${zone}`,
    meetings: { title: 'Meetings' },
    remindBefore: 'Remind me before a meeting',
    minutes: (count: number) => `${count} min`,
    summaryPush: {
      title: 'Summary-ready push',
      description: 'Let me know when meeting intelligence is ready',
    },
    workspaces: { title: 'Workspaces & automations' },
    contextDigest: { title: 'Context activity digest' },
    digestModes: { off: 'Off', daily: 'Daily', weekly: 'Weekly' },
    automations: { title: 'Automation completions' },
    automationModes: { off: 'Off', inApp: 'Inbox', push: 'Push', email: 'Email' },
    social: { title: 'Social activity' },
    socialModes: { off: 'Off', inApp: 'Inbox', digest: 'Digest' },
    saved: 'Preferences saved',
    saveFailed: 'Could not save preferences',
  },
};

export const getNotificationCenterCopy = defineCopy('notificationCenter', english);

/**
 * Only `needs_you` differs from its key here. Other lanes are looked up by their own name, so a
 * new lane needs an entry in `list.lanes`.
 */
export const laneTitle = ({ list }: typeof english, lane: Lane) =>
  list.lanes[lane === 'needs_you' ? 'needsYou' : lane].title;

/**
 * `system` has no filter, so it gets a fixed name. Any other category needs a key of the same name
 * in `list.filters`.
 */
export const categoryName = ({ list }: typeof english, category: Category) =>
  category === 'system' ? 'Marrowtide' : list.filters[category];
