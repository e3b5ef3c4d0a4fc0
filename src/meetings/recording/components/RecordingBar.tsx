/*
 * Floats a single button below the top inset, which stops and saves the recording. A press
 * switches it to its saving state and calls `stopRecordings`. The bar never switches back by
 * itself, but stays like this until its parent removes it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useIosUiCopy } from '@/i18n/uiText';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Dot } from '@/ui/Dot';
import { recordingTexts } from '../recordingTexts.copy';
import { stopRecordings } from '../stores/recordings';

/** Shown if the user was signed out while recording. The microphone is still open, and anybody can stop it. */
export function RecordingBar() {
  const uiText = useIosUiCopy(recordingTexts);
  const { colors } = useTheme();
  const { top } = useSafeAreaInsets();
  const [isStopping, setStopping] = useState(false);

  // The state disables the button, so it takes no second press during the save.
  function stop() {
    setStopping(true);
    stopRecordings();
  }

  // This view spans the full width. `box-none` lets touches beside the button reach the screen
  // below.
  return (
    <View pointerEvents="box-none" style={[styles.place, { top: top + 8 }]}>
      <Button
        variant="secondary"
        icon={<Dot size={8} color={colors.destructive} />}
        label={isStopping ? uiText('Saving') : `${uiText('Recording')} · ${uiText('Stop & save')}`}
        disabled={isStopping}
        onPress={stop}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', start: 0, end: 0, alignItems: 'center' },
});
