/*
 * React Native's modal serves unchanged, as the system shows it natively.
 */
import { Modal as SystemWindow } from 'react-native';

export const Modal = SystemWindow;
