/** The controls of the sheet for a new meeting, some of which other parts of Meetings use too. */

import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Card, useCardStyle } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Icon, type IconComponent, type IconSource } from '@/ui/controls/Icon';
import { SectionLabel as Capitals } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import { TextField, type TextFieldProps } from '@/ui/controls/TextField';
import { IconTile } from '@/ui/IconTile';
import { Row } from '@/ui/Row';
import { getMeetingStepsCopy } from '../create/meetingSteps.copy';

/** A page of the sheet, such as "Paste a transcript". */
export const Step = ({ children }: PropsWithChildren) => <View style={styles.step}>{children}</View>;

/**
 * The title is optional because a step such as `JoinStep` has only a subtitle. Without it, nothing
 * here has the heading role.
 */
export const StepHeading = ({ title, subtitle }: { title?: string; subtitle: string }) => (
  <View style={styles.heading}>
    {title ? (
      <Text role="heading" size={22} lineHeight={28} weight="serif" align="start">
        {title}
      </Text>
    ) : null}
    <Text size={14} lineHeight={21} color="mutedForeground" align="start">
      {subtitle}
    </Text>
  </View>
);

/**
 * A single Latin letter anywhere in the label is enough for the small size, so a mixed label
 * counts as Latin. `count` is a finished string and is drawn as given, after two spaces.
 */
export function SectionLabel({ label, count }: { label: string; count?: string }) {
  // Many other scripts, such as Devanagari, have no capitals, so small text is harder to read.
  const type = /[a-z]/i.test(label) ? { size: 11, lineHeight: 16 } : { size: 13, lineHeight: 19 };
  return (
    <Capitals {...type} weight="medium">
      {label}
      {count ? <Text color="primary">{`  ${count}`}</Text> : null}
    </Capitals>
  );
}

/**
 * The label is only drawn above the children and isn't linked to them, so an input inside needs
 * its own `accessibilityLabel`, as in `JoinStep`.
 */
export const StepField = ({ label, children }: PropsWithChildren<{ label: string }>) => (
  <View style={styles.field}>
    <SectionLabel label={label} />
    {children}
  </View>
);

/**
 * The caller's props are spread last and so replace the defaults, including `leading`.
 * `frameStyle` is taken out first because it must be merged: it comes after the muted fill and can
 * override it without losing the rest. A multiline field sets no "done" key, since Return has to
 * start a new line there.
 */
export function StepInput({ icon, frameStyle, ...field }: TextFieldProps & { icon?: IconComponent }) {
  const { colors } = useTheme();
  return (
    <TextField
      returnKeyType={field.multiline ? undefined : 'done'}
      focusColor="primary"
      focusFill="background"
      leading={
        icon ? (
          <View style={styles.inputIcon}>
            <Icon source={icon} size={15} color="mutedForeground" />
          </View>
        ) : null
      }
      frameStyle={[{ backgroundColor: colors.muted }, frameStyle]}
      {...field}
    />
  );
}

/** Shown at the end of an input. */
export function OptionalHint() {
  const { optional } = useCopy(getMeetingStepsCopy);
  // One line and at most 35% of the width, so that a long translation leaves room for what the
  // user types.
  return (
    <Text size={12} color="mutedForeground" numberOfLines={1} style={styles.optional}>
      {optional}
    </Text>
  );
}

/**
 * `icon` is an `IconSource`, so it may also be an element: `JoinStep` passes a numbered circle.
 * The text takes the remaining width and wraps within it.
 */
export function BulletRow({ icon, text }: { icon: IconSource; text: string }) {
  const { colors } = useTheme();
  return (
    <Row gap={10}>
      <Icon source={icon} size={15} color="primary" />
      <Text
        size={14}
        lineHeight={20}
        color={withAlpha(colors.foreground, 0.86)}
        align="start"
        style={styles.grow}
      >
        {text}
      </Text>
    </Row>
  );
}

type StepNoteProps = { text: string; icon?: IconComponent; iconColor?: string; boxed?: boolean };

/**
 * A short explanation, optionally with an icon and a card around it. The row aligns to the top, so
 * with several lines of text the icon stays beside the first; its 2 points of padding make up for
 * the smaller height.
 */
export function StepNote({ text, icon, iconColor = 'mutedForeground', boxed }: StepNoteProps) {
  // Called even if the note isn't boxed, because hooks must run in the same order on each render.
  const card = useCardStyle();
  // `styles.box` comes after the card's style so that its padding and corner radius win.
  return (
    <Row gap={8} align="flex-start" style={boxed && [card, styles.box]}>
      {icon ? (
        <View style={styles.noteIcon}>
          <Icon source={icon} size={14} color={iconColor} />
        </View>
      ) : null}
      <Text size={12.5} lineHeight={18} color="mutedForeground" align="start" style={styles.grow}>
        {text}
      </Text>
    </Row>
  );
}

export const StepCard = ({ children }: PropsWithChildren) => <Card style={styles.card}>{children}</Card>;

/**
 * `tile` is spread last, so a caller's colour or fill replaces the default. Passing `undefined`
 * explicitly also replaces it.
 */
export const StepTile = (tile: { icon: IconComponent; color?: string; fill?: string }) => (
  <IconTile color="primary" fill="muted" size={38} iconSize={18} {...tile} />
);

type StepPrimaryButtonProps = {
  label: string;
  busyLabel?: string;
  icon: IconComponent;
  onPress: () => void;
  disabled?: boolean;
  busy?: boolean;
};

/**
 * The main button of a step. While `busy`, it shows `busyLabel`, or the usual label if none is
 * given.
 */
export function StepPrimaryButton({ label, busyLabel = label, ...button }: StepPrimaryButtonProps) {
  // False or undefined while the button can be used, and spreading that adds no props. It must be
  // spread after `button` so that the muted look wins.
  const inactive =
    (button.disabled || button.busy) &&
    ({ variant: 'outline', fill: 'muted', color: 'mutedForeground' } as const);
  // Screen readers keep the usual label while the visible one changes. The opacity stays at 1 when
  // disabled because the muted colours already show the state.
  return (
    <Button
      {...button}
      {...inactive}
      size="large"
      iconSize={15}
      label={button.busy ? busyLabel : label}
      accessibilityLabel={label}
      feedback={styles.pressed}
      disabledOpacity={1}
    />
  );
}

const styles = StyleSheet.create({
  step: { gap: 14, paddingHorizontal: 20, paddingBottom: 8 },
  heading: { gap: 4 },
  field: { gap: 8 },
  inputIcon: { paddingStart: 14, marginEnd: -4 },
  optional: { maxWidth: '35%', marginEnd: 14 },
  grow: { flex: 1 },
  noteIcon: { paddingTop: 2 },
  box: { gap: 8, padding: 12, borderRadius: 12 },
  card: { gap: 12, borderRadius: 16 },
  pressed: { opacity: 0.85 },
});
