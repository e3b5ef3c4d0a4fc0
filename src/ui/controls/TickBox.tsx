/*
 * Draws a square or round box from its props alone, with a check icon inside when ticked. It has
 * no press handler, role or state, so the surrounding control must supply these and tell screen
 * readers whether it is ticked.
 */
import Check from 'lucide-react-native/icons/check';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from './Icon';
import { type Color, resolveColor } from './typography';

type TickBoxProps = {
  isTicked: boolean;
  /** Draws a circle, for a single choice out of several. */
  round?: boolean;
  fill?: Color;
  tick?: Color;
  outline?: Color;
};

/** Only draws a check box. The row around it is the control. */
export function TickBox(props: TickBoxProps) {
  const { isTicked, fill = 'primary', tick = 'primaryForeground', outline = 'mutedForeground' } = props;
  const { colors } = useTheme();
  // One colour serves as border and, when ticked, as background, so a ticked box looks solid.
  // `outline` therefore matters only while it is unticked.
  const borderColor = resolveColor(colors, isTicked ? fill : outline);
  return (
    <View
      style={[
        styles.box,
        props.round && styles.round,
        { borderColor },
        isTicked && { backgroundColor: borderColor },
      ]}
    >
      {isTicked ? <Icon source={Check} size={13} color={tick} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    width: 20,
    height: 20,
    borderRadius: 6,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  round: { width: 22, height: 22, borderRadius: 11 },
});
