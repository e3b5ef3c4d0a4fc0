import type { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';

type Copy = ReturnType<typeof getNotificationCenterCopy>['settings'];
/** Returns a setting's title, and a label for each of its values. */
export type Choice = (copy: Copy) => { title: string; options: Record<string, string> };

/**
 * The settings with several options. Their type and parser are derived from this table. `PreferenceSections` places
 * their rows.
 */
export const PREFERENCE_CHOICES = {
  email_mode: ({ email, emailModes }) => ({ title: email.title, options: emailModes }),
  context_digest: ({ contextDigest, digestModes }) => ({ title: contextDigest.title, options: digestModes }),
  automation_completion: ({ automations, automationModes: { off, inApp, push, email } }) => ({
    title: automations.title,
    options: { off, in_app: inApp, push, email },
  }),
  social_delivery: ({ social, socialModes: { off, inApp, digest } }) => ({
    title: social.title,
    options: { off, in_app: inApp, digest },
  }),
} satisfies Record<string, Choice>;

export type ChoiceField = keyof typeof PREFERENCE_CHOICES;

export const CHOICE_FIELDS = Object.keys(PREFERENCE_CHOICES) as ChoiceField[];
