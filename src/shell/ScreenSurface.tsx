import { useIsFocused } from 'expo-router';
import { type PropsWithChildren, use, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSurfaceFocus } from '@/services/device/input/surfaceFocus';
import { NameScreen } from '@/ui/hooks/useScreenName';
import { EndsAtBar, ScreenOnTop } from '@/ui/overlay/layers';
import { SurfaceBoundary } from '@/ui/overlay/SurfaceBoundary';
import { goBack } from '@/ui/ScreenHeader';

/**
 * Stands around each screen. Once that is covered nothing reaches it: a browser's tabs only turn transparent.
 * If it can't be drawn, the others live on.
 */
export function ScreenSurface({ children }: PropsWithChildren) {
  const isAroundOnTop = use(ScreenOnTop);
  const isOnTop = useIsFocused() && isAroundOnTop;
  const [name, setName] = useState<string>();
  return (
    <View {...useSurfaceFocus(isOnTop, name)} {...(!isOnTop && { inert: true })} style={styles.screen}>
      <SurfaceBoundary leaves="back" onLeave={goBack}>
        <ScreenOnTop value={isOnTop}>
          <EndsAtBar value={true}>
            <NameScreen value={setName}>{children}</NameScreen>
          </EndsAtBar>
        </ScreenOnTop>
      </SurfaceBoundary>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
