import { keptRecords } from '@/services/kept';

const records = keptRecords('photo_picker_', { days: 1 });

/**
 * A record that exists while the user picks photos for a message. If Android ends the app meanwhile, the next start
 * finds it and recovers the photos.
 */
export const photoPickerRecord = () => records.at('message');
