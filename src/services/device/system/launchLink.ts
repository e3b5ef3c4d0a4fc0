import { clearInitialURL, getLinkingURL } from 'expo-linking';

/** The link that started the app, or null. Not React Native's: the system names that one at each start of the scripts. */
export const getLaunchLink = async () => getLinkingURL();

/** Whether the app was started by a link that it hasn't opened yet. */
export const hasLaunchLink = () => getLinkingURL() !== null;

/** Before the scripts start anew, as for an update: it has been opened. */
export const forgetLaunchLink = () => clearInitialURL();

/** A phone names the link of its start itself, and loads no page anew. */
export const recallHeldPath = async (): Promise<string | null> => null;
export const rememberHeldPath = async (_path: string | null) => {};
