/*
 * Draws the first step of the sheet: a subtitle and a list of rows, one for each way to create a
 * meeting. It keeps no state of its own. A press passes the row's step name to `onSelect`, and the
 * parent decides what to show next.
 */
import ClipboardList from 'lucide-react-native/icons/clipboard-list';
import Link from 'lucide-react-native/icons/link';
import Mic from 'lucide-react-native/icons/mic';
import Upload from 'lucide-react-native/icons/upload';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { MenuRow } from '@/ui/sheet/MenuRow';
import type { NewMeetingStep } from '../data/newMeetingForm';
import { getMeetingStepsCopy } from '../meetingSteps.copy';

export function NewMeetingLanding({ onSelect }: { onSelect: (step: NewMeetingStep) => void }) {
  const copy = useCopy(getMeetingStepsCopy);
  const { colors } = useTheme();
  // `as const` keeps each `step` a literal type, so that `onSelect(step)` fits `NewMeetingStep`;
  // as plain strings the names wouldn't type-check. The order here is the order on screen. `label`
  // and `description` are spread into `MenuRow`, so these keys must match its props.
  const ways = [
    { step: 'record', icon: Mic, label: copy.readyToRecord, description: copy.readyHint },
    { step: 'join', icon: Link, label: copy.joinLink, description: copy.joinHint },
    { step: 'upload', icon: Upload, label: copy.uploadTitle, description: 'M4A, MP3, WAV, AAC' },
    { step: 'paste', icon: ClipboardList, label: copy.paste, description: copy.pasteHint },
  ] as const;

  return (
    <View style={styles.landing}>
      <Text size={14} lineHeight={21} color="mutedForeground" align="start" style={styles.subtitle}>
        {copy.subtitle}
      </Text>
      {ways.map(({ step, icon, ...texts }, index) => (
        <View key={step} style={[styles.way, index > 0 && styles.divided, { borderColor: colors.border }]}>
          <MenuRow
            {...texts}
            icon={<Icon source={icon} size={20} color={step === 'record' ? 'primary' : 'mutedForeground'} />}
            onPress={() => onSelect(step)}
          />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  landing: { paddingHorizontal: 12, paddingBottom: 8 },
  subtitle: { marginHorizontal: 8, marginBottom: 12 },
  way: { paddingVertical: 4 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
});
