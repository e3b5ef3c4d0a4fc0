import { Fragment } from 'react';

/** A browser makes room for its keyboard itself. */
export const KeyboardWatch = Fragment;
