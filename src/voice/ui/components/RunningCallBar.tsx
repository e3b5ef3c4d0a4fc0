import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { showChat } from '@/chat/screen/data/showChat';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from '@/ui/centredColumn';
import { callBarHeight } from '@/ui/overlay/layers';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import { tabNavigatorKeyOfCall } from '@/voice/engine/runningCall';
import { LiveVoiceBar } from './LiveVoiceBar';

/** Shown at the bottom of every screen but the call's own. */
export function RunningCallBar({ call }: { call: LiveVoiceController }) {
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();

  return (
    <View
      onLayout={({ nativeEvent }) => callBarHeight.set(nativeEvent.layout.height)}
      style={{ paddingTop: 8, paddingBottom: bottom, backgroundColor: colors.background }}
    >
      <View style={styles.column}>
        <LiveVoiceBar
          call={call}
          workLabel={null}
          // Opens the chat screen to which the call belongs, and then the call's chat there.
          onExpand={() =>
            showChat({}, { afterOpening: call.goToChat, tabNavigatorKey: tabNavigatorKeyOfCall.get(call) })
          }
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ column: centredColumn });
