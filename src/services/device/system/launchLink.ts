import { clearInitialURL, getLinkingURL } from 'expo-linking';

/**
 * Returns the link that started the app, or null. React Native's own function would return it again after each restart
 * of the JavaScript.
 */
export const getLaunchLink = async () => getLinkingURL();

/** Whether the app was started by a link that it hasn't opened yet. */
export const hasLaunchLink = () => getLinkingURL() !== null;

/** Call this before the JavaScript restarts, for example after an update. The link has already been opened. */
export const forgetLaunchLink = () => clearInitialURL();

/** Only browsers need these: a phone knows the link that started the app, and has no page to reload. */
export const readPendingPath = async (): Promise<string | null> => null;
export const storePendingPath = async (_path: string | null) => {};
