import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { column } from '@/ui/column';
import { lazyPart } from '@/ui/lazyPart';
import { callAtHand, runningCall } from '@/voice/engine/runningCall';

const LiveVoiceBar = lazyPart(() => import('./LiveVoiceBar'), 'LiveVoiceBar');

/** Below every screen but that of the call itself: whoever has an open microphone sees it, and can end it. */
export function RunningCallBar() {
  const call = useStore(runningCall);
  const atHand = useStore(callAtHand);
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  if (!call || call === atHand) return null;

  function showCall() {
    // Its chat lies at the bottom of the stack. A notification may have laid a second one on top.
    if (router.canDismiss()) router.dismissAll();
    router.navigate('/');
    call?.goToChat();
  }
  return (
    <View style={{ paddingTop: 8, paddingBottom: bottom, backgroundColor: colors.background }}>
      <View style={styles.column}>
        <LiveVoiceBar call={call} workLabel={null} onExpand={showCall} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ column });
