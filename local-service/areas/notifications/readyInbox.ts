// Adds a sample inbox, with notifications in every section ("lane"). Those with the same link are grouped.

import type { Area } from '../../core/service';
import { daysAgo } from '../../core/time';
import { contexts } from '../../records/contexts';
import { conversations } from '../../records/conversations';
import { meetings } from '../../records/meetings/meetings';
import { type NewNotification, notifications } from '../../records/notifications';

/**
 * Fractions of a day are fine: 30 hours are 1.25 days.
 */
const hoursAgo = (hours: number) => daysAgo(hours / 24);

/**
 * Fills the inbox through the same `send` that other notifications use. The ages are spread from a
 * few minutes to three days, so the samples include both read and unread ones.
 */
const readyInbox: Area = (_app, service) => {
  const { send } = notifications(service);
  const { chats } = conversations(service);
  const meetingStore = meetings(service);

  // Runs last, because the notifications link to the samples of other areas.
  service.addSampleData(({ id: userId }) => {
    // The name has to match the sample context exactly, since the link below is built from its id.
    const charter = contexts(service).projects.find(({ name }) => name === 'Charter contracts');
    // Anything older than a day starts as read: 30 hours is read, 0.4 hours is not. The
    // notification is spread last, so it could set its own time or state.
    const notify = (hours: number, notification: NewNotification) =>
      send(userId, { createdAt: hoursAgo(hours), isRead: hours > 24, ...notification });

    notify(0.4, {
      lane: 'needs_you',
      category: 'contexts',
      type: 'context.shared',
      icon: 'user-plus',
      message: 'Ines Varga shared “Charter contracts” with you',
      actionLabel: 'Open context',
      href: `/contexts/${charter?.id}`,
    });
    notify(30, {
      category: 'account',
      type: 'account.new_device',
      icon: 'shield-alert',
      message: 'A new device signed in to your account',
      href: '/inbox',
    });
    notify(0.1, {
      lane: 'upcoming',
      category: 'meetings',
      type: 'meeting.reminder',
      icon: 'calendar-clock',
      message: 'Your next meeting starts soon',
      href: '/meetings',
    });

    // Only meetings with a summary qualify, because the notification says that one is ready.
    const summarised = meetingStore.meetingsOf(userId).filter(({ record }) => record.summary);
    for (const [index, { record }] of summarised.slice(0, 3).entries()) {
      // Up to three meetings, at 2, 22 and 42 hours. The first two are therefore unread and the
      // third is read.
      notify(2 + index * 20, {
        category: 'meetings',
        type: 'meeting.summary.ready',
        icon: 'video',
        message: 'A meeting summary is ready',
        actionLabel: 'Read summary',
        href: `/meetings?meetingId=${record.id}`,
      });
    }

    const chat = chats.find(({ user_id }) => user_id === userId);
    // Without a chat there is nothing to link to, so the loop doesn't run. Otherwise the two share
    // a link, one unread at 5 hours and one read at 29.
    for (const hours of chat ? [5, 29] : []) {
      notify(hours, {
        category: 'automations',
        type: 'automation.completed',
        icon: 'clipboard-check',
        message: `“${chat?.title}” has been brought up to date`,
        href: `/chat/${chat?.id}`,
      });
    }
    // The oldest of the samples, so it comes last in an inbox sorted by newest first.
    notify(72, {
      category: 'system',
      type: 'welcome',
      icon: 'sparkles',
      message: 'Welcome to Marrowtide',
      href: '/',
    });
  }, 'last');
};

export default readyInbox;
