/*
 * Shows the sheet in which the user names and styles a new context, then creates it and opens it.
 * The form hook holds the fields, and each input passes on only the field it changes. Submitting
 * sends a trimmed copy through the hook's save function, so the hook learns whether creation
 * succeeded. Only after a success, and only if the sheet is still open, does it close and lead to
 * the new context. One radio group component draws both the icons and the colours.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { getContextsTabCopy } from '@/contexts/contextsTab.copy';
import { NEW_CONTEXT_COLOR, type NewContext, useCreateContext } from '@/contexts/data/contextChanges';
import { CONTEXT_ICON } from '@/contexts/data/contextRecord';
import { openOwnContext } from '@/contexts/data/contextRoutes';
import { useCopy } from '@/i18n/useCopy';
import { lookUp } from '@/services/parse';
import { getColorNames } from '@/theme/colorNames.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Avatar } from '@/ui/controls/Avatar';
import { Button } from '@/ui/controls/Button';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { Row } from '@/ui/Row';
import { SideScroll } from '@/ui/SideScroll';
import { BottomSheet } from '@/ui/sheet/BottomSheet';

const CONTEXT_ICON_CHOICES = ['📁', '📚', '💡', '🔧', '📝', '🎯', '🚀', '💻', '📊', '🔬', '📖', '⚡'];
/**
 * Each entry serves three purposes: it is the stored value, the swatch's background and the key
 * for looking up a spoken colour name. A colour without a name is announced by its hex code.
 */
const CONTEXT_COLOR_CHOICES =
  '#6366f1 #8b5cf6 #ec4899 #ef4444 #f97316 #eab308 #22c55e #14b8a6 #0ea5e9 #3b82f6'.split(' ');

/**
 * `satisfies Required` makes compilation fail when `NewContext` gains a field without a starting
 * value here, even an optional one. The constants for icon and colour should also occur in the
 * choices above, or no option appears selected at first.
 */
const NEW_FORM = {
  name: '',
  description: '',
  icon: CONTEXT_ICON,
  color: NEW_CONTEXT_COLOR,
} satisfies Required<NewContext>;

/** The typed text is kept when the sheet closes, until the context has been created. */
export function CreateContextSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { create: copy, errors } = useCopy(getContextsTabCopy);
  const colorNames = useCopy(getColorNames);
  const creation = useCreateContext();
  const { fields: form, change, save } = useUnsentForm('new context', 'context', NEW_FORM);
  const isStillOpen = useIsStillActive(visible);
  // The trimmed name decides whether the button is enabled, so a name of spaces alone can't be
  // submitted. The field itself keeps the text as typed, since trimming there would swallow the
  // space between two words.
  const name = form.name.trim();

  // The new id has to leave the save callback through an outer variable, because `save` returns
  // only whether it succeeded. The empty initial value is never used for opening, as a failed save
  // returns first.
  const [isPending, submit] = useSingleFlight(async () => {
    let id = '';
    const isSaved = await save(
      async () => {
        // The trimmed values replace those spread from the form, so they must come after it. A
        // description of "  Race notes " is sent as "Race notes", and one of spaces alone becomes
        // undefined, not an empty string.
        const body = { ...form, name, description: form.description.trim() || undefined };
        id = (await creation.mutateAsync(body)).id;
      },
      () => ({ title: errors.title, message: errors.create }),
      { isFailureShownInForm: false },
    );
    // The user may have closed the sheet while the request ran. The context then exists all the
    // same, but opening it would pull the user away from wherever they are now.
    if (!isSaved || !isStillOpen()) return;
    onClose();
    openOwnContext(id);
  });

  // The fields and choices are locked while the request runs, so the form can't drift from what
  // was sent. A failure isn't drawn in this sheet, in line with `isFailureShownInForm` being
  // false.
  return (
    <BottomSheet
      avoidKeyboard
      visible={visible}
      onClose={onClose}
      title={copy.title}
      contentStyle={styles.form}
      footer={
        <Button
          size="large"
          label={copy.action}
          disabled={!name}
          busy={isPending}
          spinnerReplaces="content"
          onPress={() => submit()}
        />
      }
    >
      <TextField
        autoFocusOnDesktop
        label={copy.name}
        placeholder={copy.namePlaceholder}
        autoCapitalize="sentences"
        editable={!isPending}
        value={form.name}
        onChangeText={(typed) => change({ name: typed })}
      />
      <TextField
        multiline
        scrollEnabled={false}
        label={copy.description}
        placeholder={copy.descriptionPlaceholder}
        editable={!isPending}
        value={form.description}
        onChangeText={(description) => change({ description })}
      />
      <Choices
        label={copy.icon}
        values={CONTEXT_ICON_CHOICES}
        chosen={form.icon}
        nameOf={copy.selectIcon}
        ring="primary"
        disabled={isPending}
        onChoose={(icon) => change({ icon })}
        draw={(emoji) => <Avatar initials={emoji} textSize={19} weight="regular" fill="inputSurface" />}
      />
      <Choices
        label={copy.color}
        values={CONTEXT_COLOR_CHOICES}
        chosen={form.color}
        nameOf={(hex) => copy.selectColor(lookUp(colorNames, hex) ?? hex)}
        ring="foreground"
        disabled={isPending}
        onChoose={(color) => change({ color })}
        draw={(backgroundColor) => <View style={[styles.swatch, { backgroundColor }]} />}
      />
    </BottomSheet>
  );
}

type ChoicesProps = {
  label: string;
  values: string[];
  chosen: string;
  /**
   * Supplies the accessibility label, because the options show only an emoji or a colour and no
   * text.
   */
  nameOf: (value: string) => string;
  draw: (value: string) => ReactNode;
  ring: 'primary' | 'foreground';
  disabled: boolean;
  onChoose: (value: string) => void;
};

/**
 * A row of options of which one is chosen, scrolling sideways when they don't fit. It keeps no
 * state: the parent passes the chosen value back in after `onChoose`. The values serve as keys, so
 * they must differ from each other. Unselected options have a transparent border and not a missing
 * one, so nothing moves when the choice changes.
 */
function Choices({ label, values, chosen, nameOf, draw, ring, disabled, onChoose }: ChoicesProps) {
  const { colors } = useTheme();
  return (
    <View style={styles.choices}>
      <Text size={13} weight="medium" color="mutedForeground" align="start">
        {label}
      </Text>
      <SideScroll inset={20}>
        <Row role="radiogroup" aria-label={label} gap={4}>
          {values.map((value) => (
            <Pressable
              key={value}
              role="radio"
              accessibilityLabel={nameOf(value)}
              selected={value === chosen}
              disabled={disabled}
              onPress={() => onChoose(value)}
              style={[styles.choice, { borderColor: value === chosen ? colors[ring] : 'transparent' }]}
            >
              {draw(value)}
            </Pressable>
          ))}
        </Row>
      </SideScroll>
    </View>
  );
}

/**
 * The 2 point border lies within the 44 point option, which leaves 40 points inside. A 32 point
 * swatch therefore has a gap of 4 points to its ring on every side.
 */
const styles = StyleSheet.create({
  form: { gap: 16, paddingHorizontal: 20 },
  choices: { gap: 6 },
  choice: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    borderWidth: 2,
  },
  swatch: { width: 32, height: 32, borderRadius: 16 },
});
