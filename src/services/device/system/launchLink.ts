import { clearInitialURL, getLinkingURL } from 'expo-linking';

/** Unlike React Native's own function, returns no link that `forgetLaunchLink` has cleared. */
export const getLaunchLink = async () => getLinkingURL();

/** False if no link has reached the app, or if `forgetLaunchLink` has cleared it. */
export const hasLaunchLink = () => getLinkingURL() !== null;

/** Call this before the JavaScript restarts, as the link has already been opened. */
export const forgetLaunchLink = () => clearInitialURL();

/** Only browsers need these, as phones have no page to reload. */
export const readPendingPath = async (): Promise<string | null> => null;
export const storePendingPath = async (_path: string | null) => {};
