/*
 * Shows one row for all parked recordings together, with their titles joined in its description.
 * The list and the action for a press both come from `useMeetingRecording`, so the row disappears
 * when that list becomes empty.
 */
import FileMusic from 'lucide-react-native/icons/file-music';
import { StyleSheet } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { StepTile } from '@/meetings/components/StepControls';
import { ListRow } from '@/ui/controls/ListRow';
import { recordingTexts } from '../recordingTexts.copy';
import { useMeetingRecording } from '../stores/recordings';

/** A row in Meetings for recordings that the service has refused. It stays until the user discards them. */
export function ParkedRecordings() {
  const uiText = useIosUiCopy(recordingTexts);
  const { parked, recording } = useMeetingRecording();
  // Must stay below the hooks, because React needs the same hooks in each render.
  if (parked.length === 0) return null;
  return (
    <ListRow
      icon={<StepTile icon={FileMusic} />}
      label={uiText('Recording kept on this device')}
      description={parked.map(({ title }) => title).join(' · ')}
      descriptionProps={{ numberOfLines: 1 }}
      chevron
      onPress={recording.askAboutParked}
      style={styles.row}
    />
  );
}

const styles = StyleSheet.create({ row: { marginHorizontal: 20, marginBottom: 8, paddingHorizontal: 0 } });
