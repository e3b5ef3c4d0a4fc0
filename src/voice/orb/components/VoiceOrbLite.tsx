/*
 * Draws the orb as two stacked SVG layers, the glow behind the body. The colours come from the
 * mode and the theme during a render, so they change in one step. The motion comes from the shared
 * values of `useOrbValues`, which the two animated styles read without a new render. `Halo` and
 * `Body` are still pictures with the same centre, so both grow around one point.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { oklchToCss } from '../data/oklch';
import { ORB_GRAIN_DATA_URI } from '../data/orbGrain';
import { lookFor } from '../data/orbLook';
import { deriveOrbPalette, resolveStops } from '../data/orbPalette';
import type { VoiceOrbProps } from '../data/orbProps';
import { useOrbValues } from './useOrbValues';

const GRAIN = { uri: ORB_GRAIN_DATA_URI };
/** A factor for the opacity of each gradient stop. Phones would ignore it in the colour. */
const HALO_ALPHA = 0.55;

/** The orb without a shader. Only the opacity and the scale of its two layers are animated. */
export function VoiceOrbLite(props: VoiceOrbProps & { size: number }) {
  const { size, mode, primaryHex, accentColor } = props;
  const { drain, colorMix, alert, breathDepth, energyDepth, halo } = lookFor(mode);
  const { presence, breath, energy, onset } = useOrbValues(props);
  const stops = resolveStops(deriveOrbPalette(primaryHex, accentColor), { drain, colorMix, alert });
  // The id is used in `url(#…)`, where the punctuation in React's ids could break the reference.
  // Each orb needs its own id, so that it doesn't pick up another orb's gradients.
  const id = useId().replace(/[^a-z\d]/gi, '');
  const box = Math.round(size * 1.9);

  // In `listening`, full `energy` and `onset` would give 0.26 + 0.95 + 0.4 = 1.61, hence the limit
  // of 1. `presence` multiplies the whole sum, so a loud voice can't light up a hidden orb.
  const haloStyle = useAnimatedStyle(() => ({
    opacity: Math.min(1, presence.get() * (halo + energy.get() * 0.95 + onset.get() * 0.4)),
    transform: [{ scale: 1 + energy.get() * 0.17 + onset.get() * 0.06 + breath.get() * 0.015 }],
  }));
  // At most 1 + 0.012 + 0.24 + 0.045 = 1.297, in `speaking`, so the body stays within the box of
  // 1.9 times its size.
  const bodyStyle = useAnimatedStyle(() => ({
    opacity: presence.get(),
    transform: [{ scale: 1 + breath.get() * breathDepth + energy.get() * energyDepth + onset.get() * 0.045 }],
  }));

  return (
    <View style={{ width: box, height: box }}>
      <Animated.View style={[styles.layer, haloStyle]}>
        <Halo id={id} box={box} color={oklchToCss(stops.rim)} />
      </Animated.View>
      <Animated.View style={[styles.layer, bodyStyle]}>
        <Body id={id} size={size} stops={stops} />
        <View style={[styles.grain, { width: size, height: size, borderRadius: size / 2 }]}>
          <RemoteImage source={GRAIN} fit="cover" cachePolicy="memory" style={StyleSheet.absoluteFill} />
        </View>
      </Animated.View>
    </View>
  );
}

function Halo({ id, box, color }: { id: string; box: number; color: string }) {
  // With a `size` of 160, the box is 304, and the body's edge is at 80 / 152 = 0.53 of the
  // gradient. The strongest part, up to 0.42, is therefore hidden behind the body.
  return (
    <Svg width={box} height={box}>
      <Defs>
        <RadialGradient id={`${id}-halo`}>
          <Stop offset={0.42} stopColor={color} stopOpacity={0.5 * HALO_ALPHA} />
          <Stop offset={0.72} stopColor={color} stopOpacity={0.14 * HALO_ALPHA} />
          <Stop offset={1} stopColor={color} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Circle cx={box / 2} cy={box / 2} r={box / 2} fill={`url(#${id}-halo)`} />
    </Svg>
  );
}

function Body({ id, size, stops }: { id: string; size: number; stops: ReturnType<typeof resolveStops> }) {
  const side = Math.round(size * 1.06);
  const centre = side / 2;
  const radius = size / 2;
  // A stroke is centred on its path, so the rim's circle is smaller by half this width. Its outer
  // edge then meets the body's edge.
  const rimWidth = Math.max(1, 0.035 * radius);
  const hotspot = oklchToCss(stops.hotspot);
  return (
    <Svg width={side} height={side}>
      <Defs>
        <RadialGradient id={`${id}-body`} cx="33%" cy="30%" fx="33%" fy="30%" r="78%">
          <Stop offset={0} stopColor={hotspot} />
          <Stop offset={0.28} stopColor={oklchToCss(stops.light)} />
          <Stop offset={0.68} stopColor={oklchToCss(stops.core)} />
          <Stop offset={1} stopColor={oklchToCss(stops.shadow)} />
        </RadialGradient>
        <RadialGradient id={`${id}-spec`}>
          <Stop offset={0} stopColor={hotspot} stopOpacity={0.4} />
          <Stop offset={1} stopColor={hotspot} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Circle cx={centre} cy={centre} r={radius} fill={`url(#${id}-body)`} />
      <Circle
        cx={centre - 0.34 * radius}
        cy={centre - 0.4 * radius}
        r={0.48 * radius}
        fill={`url(#${id}-spec)`}
      />
      <Circle
        cx={centre}
        cy={centre}
        r={Math.max(0, radius - rimWidth / 2)}
        fill="none"
        stroke={oklchToCss(stops.rim, 0.34)}
        strokeWidth={rimWidth}
      />
    </Svg>
  );
}

/**
 * The grain image is square, and its wrapper's round corners and `overflow` cut it to the body's
 * circle.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  grain: { position: 'absolute', overflow: 'hidden', opacity: 0.16 },
});
