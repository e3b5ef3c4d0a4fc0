import { View } from 'react-native';

/** Holds the blocks of a text, one below the other. */
export const TextColumn = View;
