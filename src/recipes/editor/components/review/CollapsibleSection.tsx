/*
 * Renders a divider, a pressable header and, while expanded, the children below it. One boolean
 * drives everything: the press handler flips it, the children follow it directly, and an effect
 * springs the chevron towards the matching angle. The section keeps this state itself, so a parent
 * can set the starting state but cannot open or close it later. Collapsing unmounts the children,
 * so their local state is lost, while anything kept in a store survives.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { type PropsWithChildren, useEffect, useState } from 'react';
import { Animated, LayoutAnimation } from 'react-native';
import { hasNativeDriver } from '@/services/device/screen/nativeDriver';
import { Icon, type IconSource } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Divider } from '@/ui/Divider';
import { IconTile } from '@/ui/IconTile';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { Note, TitleAndDescription } from '../editorParts';

/**
 * Children fade in as they are created, while views that are already there ease to their new
 * positions. No delete animation is given, so removed children have no fade of their own.
 */
const EXPAND_ANIMATION = {
  duration: 250,
  create: { type: 'easeInEaseOut', property: 'opacity' },
  update: { type: 'easeInEaseOut' },
} as const;

type CollapsibleSectionProps = PropsWithChildren<{
  title: string;
  subtitle: string;
  icon: IconSource;
  badge?: string;
  /**
   * Read on the first render only, where it seeds both the state and the chevron. Changing it
   * later has no effect.
   */
  defaultExpanded?: boolean;
}>;

/** A section of the recipe editor. Its children are only rendered while it is expanded. */
export function CollapsibleSection(props: CollapsibleSectionProps) {
  const { title, subtitle, icon, badge, defaultExpanded = true, children } = props;
  const reducesMotion = useReduceMotion();
  const [isExpanded, setExpanded] = useState(defaultExpanded);
  // The initializer runs once, so the same Animated.Value lives across renders. Starting at 0 or 1
  // to match defaultExpanded puts the chevron at its resting angle straight away, without a
  // visible turn on mount.
  const [rotation] = useState(() => new Animated.Value(Number(defaultExpanded)));
  // Maps 0 to 0deg and 1 to 180deg, so a value of 0.5 midway through the spring gives 90deg.
  const rotate = rotation.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] });

  useEffect(() => {
    const spring = Animated.spring(rotation, {
      toValue: Number(isExpanded),
      tension: 100,
      friction: 10,
      useNativeDriver: hasNativeDriver,
    });
    spring.start();
    // Stops the running spring on unmount or before the next one starts. After a quick second
    // press the new spring carries on from the current angle, because both drive the same value.
    return spring.stop;
  }, [rotation, isExpanded]);

  function toggle() {
    // Must come before the state update, since configureNext applies to the next layout change. It
    // is skipped under reduced motion, so the content then appears or disappears at once.
    if (!reducesMotion) LayoutAnimation.configureNext(EXPAND_ANIMATION);
    setExpanded(!isExpanded);
  }

  return (
    <>
      <Divider />
      <Pressable accessibilityLabel={title} expanded={isExpanded} haptic="lightImpact" onPress={toggle}>
        <Row gap={12}>
          <IconTile icon={icon} color="primary" />
          <TitleAndDescription
            title={title}
            afterTitle={badge ? <Tag label={badge} color="primary" /> : null}
          >
            <Note>{subtitle}</Note>
          </TitleAndDescription>
          <Animated.View style={{ transform: [{ rotate }] }}>
            <Icon source={ChevronDown} size={20} color="mutedForeground" />
          </Animated.View>
        </Row>
      </Pressable>
      {isExpanded && children}
    </>
  );
}
