import { Linking } from 'react-native';

/** The link that started the app, or null. */
export const getLaunchLink = () => Linking.getInitialURL();

/** A phone names the link of its start itself, and loads no page anew. */
export const recallHeldPath = async (): Promise<string | null> => null;
export const rememberHeldPath = async (_path: string | null) => {};
