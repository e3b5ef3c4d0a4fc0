import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ORB_CORE } from '../data/orbGeometry';
import type { VoiceOrbProps } from '../data/orbProps';
import { ORB_BOX_RATIO } from '../data/orbUniforms';
import { VoiceOrbGLNative } from './VoiceOrbGLNative';
import { VoiceOrbLite } from './VoiceOrbLite';

/**
 * The orb of a call, which moves with the voices. `VoiceOrbLite` replaces the shader with reduced motion, or if the
 * shader fails.
 */
export function VoiceOrb({ size = ORB_CORE, ...orb }: VoiceOrbProps) {
  const [isUnsupported, setUnsupported] = useState(false);
  const box = Math.round(size * ORB_BOX_RATIO);
  return (
    <View aria-hidden testID="voice-orb" style={[styles.box, { width: box, height: box }]}>
      {isUnsupported || orb.reduceMotion ? (
        <VoiceOrbLite {...orb} size={size} />
      ) : (
        // The drawing keeps its first size, so a new size needs a new component.
        <VoiceOrbGLNative
          key={box}
          {...orb}
          size={size}
          box={box}
          onUnsupported={() => setUnsupported(true)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
