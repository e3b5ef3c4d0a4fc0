/*
 * Puts the sizes and colours of plan cards on the shared `Tag`. `WarningTag` builds on `FactTag`,
 * which gets its border colour from `useTint`.
 */
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet } from 'react-native';
import { Tag, type TagProps } from '@/ui/Tag';
import { useTint } from './planLook';
import { layout } from './planParts';

/** Shows a state in small capital letters. */
export const Badge = (tag: TagProps) => (
  <Tag {...tag} labelProps={{ size: 9.5, style: layout.eyebrow }} style={styles.slim} />
);

/** Shows a fact about a step, with a thin border in its colour. */
export function FactTag({ border = 0.3, ...tag }: TagProps & { border?: number }) {
  // `border` has an effect only with a `color`; without one, the tag gets the neutral border at
  // 0.5. The caller's props are spread last, so a `style` or `labelProps` among them replaces the
  // whole default.
  const tint = useTint();
  const { color } = tag;
  return (
    <Tag
      tint={color ?? 'foreground'}
      fill={color ? 0.08 : 0.04}
      labelProps={{ size: 10.5, weight: 'medium' }}
      style={[styles.slim, styles.framed, { borderColor: color ? tint(color, border) : tint('border', 0.5) }]}
      {...tag}
    />
  );
}

export const WarningTag = ({ label }: { label: string }) => (
  <FactTag color="warning" border={0.4} icon={TriangleAlert} label={label} />
);

const styles = StyleSheet.create({
  slim: { gap: 3, paddingHorizontal: 7, paddingVertical: 2 },
  framed: { maxWidth: 140, borderWidth: StyleSheet.hairlineWidth },
});
