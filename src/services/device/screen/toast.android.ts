/*
 * Uses Android's own toast, with the longer of its two durations.
 */
import { ToastAndroid } from 'react-native';

export const toast = (text: string) => ToastAndroid.show(text, ToastAndroid.LONG);
