import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '@/theme/ThemeProvider';
import { column } from '@/ui/column';
import { barBelowScreens } from '@/ui/overlay/layers';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import { LiveVoiceBar } from './LiveVoiceBar';

/** Below the screens: whoever has an open microphone sees it, and can end it. */
export function RunningCallBar({ call }: { call: LiveVoiceController }) {
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();

  function showCall() {
    // Its chat lies at the bottom of the stack. A notification may have laid a second one on top.
    if (router.canDismiss()) router.dismissAll();
    router.navigate('/');
    call.goToChat();
  }
  return (
    <View
      onLayout={({ nativeEvent }) => barBelowScreens.set(nativeEvent.layout.height)}
      style={{ paddingTop: 8, paddingBottom: bottom, backgroundColor: colors.background }}
    >
      <View style={styles.column}>
        <LiveVoiceBar call={call} workLabel={null} onExpand={showCall} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ column });
