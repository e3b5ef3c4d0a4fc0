import { keptRecords } from '@/services/kept';

const notes = keptRecords('photo_picker_', { days: 1 });

/** Stored while the user picks photos for a message, since Android may end the app meanwhile. */
export const openPicker = () => notes.at('message');
