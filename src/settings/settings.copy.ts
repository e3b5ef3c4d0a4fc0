/*
 * Supplies the texts of the settings, by key and locale. The English table defines both the texts
 * and the keys that the type checker accepts. `getSettingsCopy` looks a key up in the settings
 * table first and then in the table of the general interface, and adds helpers that build keys
 * from the names of themes and fonts. Those helpers tie the key patterns to types declared
 * elsewhere, so a renamed key can break them at compile time.
 */
import { defineCopy, fillPlaceholders, type TextValues } from '@/i18n/copy';
import { getUiMessages } from '@/i18n/uiMessages.copy';
import type { ThemeName } from '@/theme/colors';
import type { FontSize, FontStyle } from '@/theme/typefaces';
import { getVoiceDescriptions } from './voiceDescriptions.copy';

/**
 * `SettingsKey` is derived from these keys, so a removed entry turns its remaining typed uses into
 * compile errors. Names in double braces, such as `{{version}}`, must match the values that
 * callers pass. The phrase “DELETE MY ACCOUNT” is in three entries: `delete.confirmationPhrase`,
 * `delete.description` and `delete.confirmDescription`. Change them together, or the user is told
 * to type something other than the phrase.
 */
const english = {
  'common.success': 'Success',
  'common.error': 'Error',

  'settings.devices': 'Signed-in devices',
  'settings.language': 'Language',
  'settings.theme': 'Theme',
  'settings.fontSettings': 'Font settings',
  'settings.contactSupport': 'Contact support',
  'settings.termsOfService': 'Terms of Service',
  'settings.privacyPolicy': 'Privacy Policy',
  'settings.deleteAccount': 'Delete account',
  'settings.selectLanguage': 'Select language',

  'actions.saveChanges': 'Save changes',
  'actions.signOut': 'Sign out',

  'status.restartRequired': 'Restart required',
  'status.restartDescription': 'Restart Marrowtide to apply the new reading direction.',
  'status.unableToSave': 'Your language can’t be saved right now. Please try again.',

  'sidebar.editProfile': 'Edit profile',
  'sidebar.downloadData': 'Download my data',
  'sidebar.exporting': 'Exporting…',
  'sidebar.eula': 'Terms of use (EULA)',
  'sidebar.version': 'Marrowtide v{{version}}',

  'profile.editTitle': 'Edit profile',
  'profile.editDescription': 'Update your profile information',
  'profile.permissionRequired': 'Permission needed',
  'profile.photoPermission': 'Allow access to your photo library to change your avatar.',
  'profile.cameraPermission': 'Allow camera access to take a photo.',
  'profile.changeAvatar': 'Change avatar',
  'profile.changeAvatarDescription': 'Choose how to update your profile photo.',
  'profile.takePhoto': 'Take a photo',
  'profile.choosePhoto': 'Choose from library',
  'profile.displayName': 'Display name',
  'profile.displayNamePlaceholder': 'Enter your name',
  'profile.updated': 'Your profile has been updated.',
  'profile.updateFailed': 'Your profile couldn’t be saved. Please try again.',

  'theme.title': 'Choose a theme',
  'theme.description': 'Choose a color theme for the app',
  'theme.appearance': 'Appearance',
  'theme.light': 'Light',
  'theme.dark': 'Dark',
  'theme.system': 'System',
  'theme.colorTheme': 'Color theme',
  'theme.graphite': 'Graphite',
  'theme.midnight': 'Midnight',
  'theme.sage': 'Sage',
  'theme.gold': 'Gold',
  'theme.ember': 'Ember',

  'font.title': 'Font settings',
  'font.description': 'Customize how text looks',
  'font.style': 'Font style',
  'font.size': 'Font size',
  'font.preview': 'Preview',
  'font.sample': 'The tide comes in twice a day. This is how text will look throughout the app.',
  'font.modern': 'Modern',
  'font.modernDescription': 'Clean and contemporary',
  'font.classic': 'Classic',
  'font.classicDescription': 'Traditional and legible',
  'font.rounded': 'Rounded',
  'font.roundedDescription': 'Friendly and pleasant',
  'font.compact': 'Compact',
  'font.compactDescription': 'Smaller text, more content',
  'font.default': 'Default',
  'font.defaultDescription': 'Balanced and comfortable',
  'font.large': 'Large',
  'font.largeDescription': 'Larger text, easier reading',

  'export.description':
    'This creates a file with all of your Marrowtide data: chats, messages, Recipes, projects and more. You can export once per hour.',
  'export.action': 'Export',
  'export.signInAgain': 'Please sign in again to continue.',
  'export.rateLimited': 'Export limit reached',
  'export.rateLimitedDescription': 'You can export only once per hour. Please try again later.',
  'export.failureTitle': 'Export failed',
  'export.failed': 'Your data couldn’t be exported. Please try again.',
  'export.unavailable': 'Your data can’t be exported right now.',

  'delete.confirmationPhrase': 'DELETE MY ACCOUNT',
  'delete.description':
    'Your account and all of its data will be deleted for good. This can’t be undone.\n\nTo confirm, you will be asked to type “DELETE MY ACCOUNT”.',
  'delete.continue': 'Continue',
  'delete.confirmTitle': 'Confirm deletion',
  'delete.confirmDescription': 'Type “DELETE MY ACCOUNT” to continue.',
  'delete.confirmationMismatch': 'The text doesn’t match. Your account was not deleted.',
  'delete.failed': 'The account couldn’t be deleted.',
  'delete.failureTitle': 'Deletion failed',
  'delete.unavailable': 'Your account can’t be deleted right now. Please try again later.',

  'signOut.description': 'Are you sure you want to sign out?',
  'signOut.failed': 'You couldn’t be signed out. Please try again.',

  'voice.failureTitle': 'Voice not updated',
  'voice.unavailable': 'Your live voice can’t be saved right now.',
  'voice.currentSelection': 'Current selection',
  'voice.male': 'Male',
  'voice.female': 'Female',
  'voice.preview': 'Preview {{voice}}',
  'voice.stopPreview': 'Stop the preview of {{voice}}',

  'a11y.closeSettings': 'Close settings',
  'a11y.editAvatar': 'Change avatar',
  'a11y.selectTheme': 'Select the {{theme}} theme',
  'a11y.selectFontStyle': 'Select the {{style}} font style',
  'a11y.selectFontSize': 'Select the {{size}} font size',
};

/**
 * Takes a locale and returns the table for it. It knows the settings' own keys but not the shared
 * ones, so callers that need both use `getSettingsCopy`.
 */
export const getSettingsMessages = defineCopy('settings', english);

/** These texts come from the table that the rest of the interface uses. */
type SharedKey =
  | `settings.${'title' | 'account' | 'personalization' | 'liveVoice'}`
  | `actions.${'save' | 'cancel' | 'close' | 'retry'}`;

/**
 * Lets callers use one key type without knowing which table has the text. `askToConfirm`, for
 * example, mixes `actions.cancel` from the shared table with keys from the table above.
 */
export type SettingsKey = keyof typeof english | SharedKey;

/**
 * The returned functions hold on to the `locale` given here, so after a change of language the
 * copy must be got again.
 */
export function getSettingsCopy(locale?: unknown) {
  // Typed as partial on purpose: a shared key can then be looked up here too, and its result may
  // be undefined, which the fallback in `text` relies on.
  const own: Partial<Record<SettingsKey, string>> = getSettingsMessages(locale);
  // `actions.signOut` is found in the settings' own table. `actions.cancel` isn't there, so it
  // comes from the interface's table. The cast holds because a key that is missing from the first
  // table is expected to be a shared one.
  const text = (key: SettingsKey, values?: TextValues) =>
    fillPlaceholders(own[key] ?? getUiMessages(locale)[key as SharedKey], values);
  // `font('modern')` reads `font.modern` and `font.modernDescription`. Styles and sizes share the
  // `font.` prefix, so a name used for both would get the same texts. A new style or size needs
  // both entries, or the template keys don't compile.
  const font = (name: FontStyle | FontSize) => ({
    name: text(`font.${name}`),
    description: text(`font.${name}Description`),
  });

  // `voiceDescription` goes through a Map because its word is any string. Indexing the object
  // directly with a word such as “constructor” would find an inherited property instead of falling
  // back to the word.
  return {
    text,
    // Compiles only while every `ThemeName` has a `theme.` entry in the table.
    themeName: (name: ThemeName) => text(`theme.${name}`),
    fontStyle: font,
    fontSize: font,
    /** A word that the table lacks stays as it is. */
    voiceDescription: (word: string) =>
      new Map(Object.entries(getVoiceDescriptions(locale))).get(word) ?? word,
  };
}
