/*
 * Pidgin copy for a notification inbox and its settings. The list part names filters, lanes and
 * the empty state; the settings part covers delivery channels, quiet hours, meeting reminders and
 * digests. Two functions insert a time zone and a number of minutes.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';

/**
 * The mode groups differ on purpose of their shape: email offers off, important, digest and all,
 * while social offers off, inApp and digest. A label added to one group does not carry over to
 * another. The inApp modes read "Inbox", matching bell.inbox, so rename them together.
 */
export default {
  bell: { inbox: 'Inbox', settings: 'Notification settings' },
  list: {
    loading: 'E dey load',
    allCaughtUp: 'You don see everything',
    allCaughtUpDescription: 'Important context activity, meetings and work wey don finish go show here.',
    markAllRead: 'Mark say you don read all',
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
      needsYou: { title: 'E need you' },
      upcoming: { title: 'Wey dey come' },
      updates: { title: 'Updates' },
    },
  },
  group: { markRead: 'Mark say you don read am', snooze: 'Remind me after 1 hour', archive: 'Archive' },
  settings: {
    push: {
      title: 'Push notifications',
      description: 'Updates wey no fit wait, for the devices wey you register',
    },
    delivery: { title: 'How e go reach you' },
    email: { title: 'Email' },
    emailModes: {
      off: 'Off',
      important: 'Only important ones',
      digest: 'Only summary',
      all: 'All updates wey qualify',
    },
    quietHours: {
      title: 'Quiet hours',
      description: 'Hold push notifications wey no urgent until you ready.',
    },
    useQuietHours: 'Use quiet hours',
    from: 'From',
    until: 'Reach',
    // The zone is shown exactly as passed, so "Africa/Lagos" gives "The times dey follow
    // Africa/Lagos".
    timesUse: (zone) => `The times dey follow ${zone}`,
    meetings: { title: 'Meetings' },
    remindBefore: 'Remind me before meeting',
    // The abbreviation "min" serves singular and plural alike: 1 gives "1 min" and 15 gives "15
    // min".
    minutes: (count) => `${count} min`,
    summaryPush: {
      title: 'Push when summary ready',
      description: 'Tell me when the meeting analysis don ready',
    },
    workspaces: { title: 'Workspaces and automations' },
    contextDigest: { title: 'Summary of context activity' },
    digestModes: { off: 'Off', daily: 'Every day', weekly: 'Every week' },
    automations: { title: 'Automations wey don finish' },
    automationModes: { off: 'Off', inApp: 'Inbox', push: 'Push', email: 'Email' },
    social: { title: 'Social activity' },
    socialModes: { off: 'Off', inApp: 'Inbox', digest: 'Summary' },
    saved: 'Your preferences don save',
    saveFailed: 'We no fit save your preferences',
  },
} satisfies Translation<typeof getNotificationCenterCopy>;
