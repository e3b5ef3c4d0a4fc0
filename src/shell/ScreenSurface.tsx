import { useIsFocused } from 'expo-router';
import { type PropsWithChildren, use, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSurfaceFocus } from '@/services/device/input/surfaceFocus';
import { NameScreen } from '@/ui/hooks/useScreenName';
import { IsAboveCallBar, IsScreenOnTop } from '@/ui/overlay/layers';
import { ScreenOnTop } from '@/ui/overlay/ScreenOnTop';
import { SurfaceBoundary } from '@/ui/overlay/SurfaceBoundary';
import { goBack } from '@/ui/ScreenHeader';

/**
 * Wraps each screen. If one can't be rendered, the others keep working. A covered screen gets no focus and no input, as
 * a browser only makes covered tabs transparent.
 */
export function ScreenSurface({ children }: PropsWithChildren) {
  const isParentOnTop = use(IsScreenOnTop);
  const isOnTop = useIsFocused() && isParentOnTop;
  const [name, setName] = useState<string>();
  return (
    <View {...useSurfaceFocus(isOnTop, name)} {...(!isOnTop && { inert: true })} style={styles.screen}>
      <SurfaceBoundary leaveLabel="back" onLeave={goBack}>
        <ScreenOnTop value={isOnTop}>
          <IsAboveCallBar value={true}>
            <NameScreen value={setName}>{children}</NameScreen>
          </IsAboveCallBar>
        </ScreenOnTop>
      </SurfaceBoundary>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
