import { Linking } from 'react-native';

/** The link that started the app, or null. */
export const getLaunchLink = () => Linking.getInitialURL();
