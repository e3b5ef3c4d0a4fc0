import { deviceRecords } from '@/services/deviceRecords';

const records = deviceRecords('photo_picker_', { days: 1 });

/** Exists while the user picks photos to attach. If Android ends the app meanwhile, the next start recovers them. */
export const photoPickerRecord = () => records.at('message');
