/*
 * Opens links on phones, either as a page over the app or in whatever app the device has for them.
 * Where a `permission` is given, nothing opens until it resolves to true. Failures become false,
 * except in `openWithSystem`, whose rejection reaches the caller.
 */
import { openBrowserAsync, WebBrowserPresentationStyle } from 'expo-web-browser';
import { Linking } from 'react-native';
import { delayModalsDuring } from '../screen/systemWindows';
import type { OpenInItsApp, OpenWebPage, OpenWithSystem } from './webPage.types';

export const openWebPage: OpenWebPage = async (url, permission) => {
  if (permission && !(await permission)) return false;
  // Any result counts as success, even if the user closes the page at once.
  return delayModalsDuring(
    openBrowserAsync(url, {
      presentationStyle: WebBrowserPresentationStyle.FULL_SCREEN,
      dismissButtonStyle: 'close',
      readerMode: false,
    }),
  ).then(
    () => true,
    () => false,
  );
};

export const openInItsApp: OpenInItsApp = async (url, permission) => {
  if (permission && !(await permission)) return false;
  return Linking.openURL(url).then(
    () => true,
    () => false,
  );
};

export const openWithSystem: OpenWithSystem = async (url) => {
  await Linking.openURL(url);
};

/** Whether the device may lack a mail program without `openWithSystem` rejecting. */
export const mayIgnoreMailLinks = () => false;
