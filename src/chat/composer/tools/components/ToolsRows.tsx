/*
 * Draws three kinds of row: one that holds a setting's control, one that leads somewhere and one
 * that can be ticked. All are built on the same railed row, which gives them the line at the
 * start, the divider and the padding. They hold no state: the caller says what is active or
 * selected, and a press is only reported back. At large text sizes they stack some of their parts,
 * so that labels keep enough width.
 */
import ArrowUpRight from 'lucide-react-native/icons/arrow-up-right';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Plus from 'lucide-react-native/icons/plus';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { Pressable, type PressableProps } from '@/ui/controls/Pressable';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Text } from '@/ui/controls/Text';
import { TickBox } from '@/ui/controls/TickBox';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { Row } from '@/ui/Row';
import { useIsToolsCompact } from './ToolsBlocks';

type Look = { active?: boolean; showDivider?: boolean };

const iconColor = (isActive?: boolean) => (isActive ? 'primary' : 'mutedForeground');

/**
 * A row in the sheets of the composer's tools and of a call's sources. If it is `active`, it has a coloured line at its
 * start.
 */
function RailedRow({ active, showDivider, accent, children }: PropsWithChildren<Look & { accent?: string }>) {
  const { colors } = useTheme();
  // The line's view is there in either state, 3 points wide, and only its colour changes, so the
  // content doesn't move when the row becomes active. Without an accent the line is in the primary
  // colour and the background stays as it is. An accent replaces that colour and also tints the
  // row at 7%.
  return (
    <Row
      align="stretch"
      style={[
        styles.railed,
        showDivider && styles.divided,
        { borderColor: colors.border },
        active && accent ? { backgroundColor: withAlpha(accent, 0.07) } : null,
      ]}
    >
      <View style={[styles.rail, active && { backgroundColor: accent ?? colors.primary }]} />
      <View style={styles.content}>{children}</View>
    </Row>
  );
}

type SettingRowProps = PropsWithChildren<{
  icon: IconComponent;
  label: string;
  meta?: string;
  note: string;
  active: boolean;
}>;

/**
 * Not pressable itself, as the control in `children` takes the touches. `meta` stands beside the
 * label, or under it when stacked, and `note` below the control.
 */
export function ToolsSettingRow({ icon, label, meta, note, active, children }: SettingRowProps) {
  return (
    <RailedRow active={active}>
      <View style={styles.setting}>
        <Row gap={4} stacked={useIsToolsCompact()}>
          <Row gap={11} style={styles.fill}>
            <Icon source={icon} size={15} color={iconColor(active)} />
            <Text weight="medium" style={styles.shrink}>
              {label}
            </Text>
          </Row>
          {meta ? <SecondaryText align="start">{meta}</SecondaryText> : null}
        </Row>
        {children}
        <SecondaryText align="start">{note}</SecondaryText>
      </View>
    </RailedRow>
  );
}

/**
 * The type of the `affordance` prop is derived from these keys, so an icon added here can be
 * passed at once.
 */
const AFFORDANCES = { chevron: ChevronRight, plus: Plus, external: ArrowUpRight };

type NavRowProps = Look &
  Pick<PressableProps, 'haptic' | 'onPress' | 'disabled'> & {
    icon?: IconComponent;
    /** An emoji, shown in place of the icon. Some records have an icon's name here, which is ignored. */
    glyph?: string;
    label: string;
    subtitle?: string;
    /**
     * `false` is allowed so that callers can write `count > 0 && text`.
     */
    meta?: string | false;
    alert?: string | false;
    affordance?: keyof typeof AFFORDANCES;
  };

export function ToolsNavRow(props: NavRowProps) {
  const { icon, glyph, label, subtitle, meta, alert, affordance = 'chevron', active, showDivider } = props;
  const { isRtl } = useReadingDirection();
  // The hook has to come first: behind the check of the texts, `&&` would skip it on some renders,
  // and hooks must run on every one. Without `meta` or `alert` the end of the row holds just a
  // small icon, which fits beside the label, so nothing is stacked.
  const isStacked = useIsToolsCompact() && Boolean(meta || alert);

  // The accessibility label joins the texts that exist, so a `meta` of `false` leaves no stray
  // comma. A glyph with two Latin letters in a row, such as "book", is taken for a name and `icon`
  // is drawn instead; an emoji has no such letters and is shown as text. In right-to-left reading
  // the icon at the end is flipped, so that an arrow points the other way.
  return (
    <Pressable
      accessibilityLabel={[label, subtitle, meta, alert].filter(Boolean).join(', ')}
      feedback="highlight"
      haptic={props.haptic}
      disabled={props.disabled}
      onPress={props.onPress}
    >
      <RailedRow active={active} showDivider={showDivider}>
        <Row gap={isStacked ? 4 : 12} stacked={isStacked}>
          <Row gap={11} style={subtitle ? styles.fill : styles.label}>
            {glyph && !/[a-z]{2}/i.test(glyph) ? (
              <Text size={17}>{glyph}</Text>
            ) : (
              icon && <Icon source={icon} size={16} color={iconColor(active)} />
            )}
            <View style={subtitle ? styles.texts : styles.shrink}>
              <Text weight="medium" align="start">
                {label}
              </Text>
              {subtitle ? (
                <SecondaryText align="start" numberOfLines={2}>
                  {subtitle}
                </SecondaryText>
              ) : null}
            </View>
          </Row>
          <Row gap={8} style={isStacked ? styles.indented : styles.trailing}>
            <Row style={[styles.facts, !isStacked && styles.atEnd]}>
              {meta ? (
                <Text
                  size={13}
                  weight={active ? 'semiBold' : 'regular'}
                  color={iconColor(active)}
                  style={styles.shrink}
                >
                  {meta}
                </Text>
              ) : null}
              {alert ? (
                <Text size={13} weight="semiBold" color="destructive" style={styles.shrink}>
                  {alert}
                </Text>
              ) : null}
            </Row>
            <View style={isRtl && styles.mirrored}>
              <Icon source={AFFORDANCES[affordance]} size={16} color="mutedForeground" />
            </View>
          </Row>
        </Row>
      </RailedRow>
    </Pressable>
  );
}

/**
 * `meta` has to be given, but '' leaves its line out.
 */
export type PickerRowProps = {
  icon?: IconComponent;
  glyph?: string;
  label: string;
  meta: string;
  badge?: string | false;
  badgeIcon?: IconComponent;
  selected: boolean;
  /** Replaces the theme's colour. */
  accent?: string;
  onPress: () => void;
  showDivider?: boolean;
  accessibilityLabel?: string;
};

/**
 * Acts as a checkbox whose tick follows `selected`. Its accessibility label is `label` alone
 * unless the caller gives one, so facts from `meta` or `badge` have to be put into
 * `accessibilityLabel`, as the people tab does with the email and the count.
 */
export function ToolsPickerRow(props: PickerRowProps) {
  const { icon, glyph, label, meta, badge, badgeIcon, selected, accent, onPress, showDivider } = props;
  const { colors } = useTheme();
  const isCompact = useIsToolsCompact();

  // When not selected, the tile and its icon are muted. When selected, they take the accent, or
  // the primary colour if there is none, with the tile at 14%. The tick box gets the accent and a
  // white tick whether or not the row is selected, and keeps its own colours without an accent.
  return (
    <Pressable
      role="checkbox"
      selected={selected}
      accessibilityLabel={props.accessibilityLabel ?? label}
      feedback="highlight"
      haptic="selection"
      onPress={onPress}
    >
      <RailedRow active={selected} accent={accent} showDivider={showDivider}>
        <Row gap={12}>
          <View
            style={[
              styles.tile,
              { backgroundColor: selected ? withAlpha(accent ?? colors.primary, 0.14) : colors.muted },
            ]}
          >
            {glyph ? (
              <Text size={16} scaled={false} numberOfLines={1}>
                {glyph}
              </Text>
            ) : (
              icon && <Icon source={icon} size={16} color={(selected && accent) || iconColor(selected)} />
            )}
          </View>
          <View style={styles.texts}>
            <Row gap={isCompact ? 3 : 6} stacked={isCompact}>
              <Text weight="medium" align="start" numberOfLines={2} style={styles.shrink}>
                {label}
              </Text>
              {badge ? (
                <Row
                  gap={4}
                  style={[styles.badge, isCompact && styles.alone, { backgroundColor: colors.muted }]}
                >
                  {badgeIcon && <Icon source={badgeIcon} size={10} color="mutedForeground" />}
                  <Text size={10} weight="medium" color="mutedForeground">
                    {badge}
                  </Text>
                </Row>
              ) : null}
            </Row>
            {meta ? <SecondaryText align="start">{meta}</SecondaryText> : null}
          </View>
          <TickBox
            isTicked={selected}
            {...(accent && { fill: accent, tick: '#ffffff' })}
            outline={withAlpha(colors.mutedForeground, 0.35)}
          />
        </Row>
      </RailedRow>
    </Pressable>
  );
}

/**
 * `indented` lines up stacked text with the label in `ToolsNavRow`: the icon's 16 plus the gap of
 * 11 is 27, so it has to change with either of them. `alone` keeps a stacked badge at the start
 * and at its own width.
 */
const styles = StyleSheet.create({
  railed: { minHeight: 52 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  rail: { width: 3 },
  content: { flex: 1, justifyContent: 'center', paddingStart: 17, paddingEnd: 20, paddingVertical: 8 },
  setting: { gap: 9, paddingVertical: 4 },
  fill: { flexGrow: 1, flexShrink: 1 },
  /** Text at the end of the row shrinks before the label does. */
  label: { flexGrow: 1, maxWidth: '90%' },
  shrink: { flexShrink: 1 },
  texts: { flex: 1, gap: 1 },
  trailing: { maxWidth: '50%', flexShrink: 1, marginStart: 'auto' },
  facts: { flexShrink: 1, flexWrap: 'wrap', columnGap: 8 },
  atEnd: { justifyContent: 'flex-end' },
  indented: { paddingStart: 27 },
  mirrored: { transform: [{ scaleX: -1 }] },
  tile: { width: 32, height: 32, borderRadius: 9, alignItems: 'center', justifyContent: 'center' },
  badge: { paddingHorizontal: 7, paddingVertical: 2, borderRadius: 999 },
  alone: { alignSelf: 'flex-start' },
});
