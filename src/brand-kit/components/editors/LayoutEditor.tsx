/*
 * Draws, for each entry of `LAYOUT_CHOICES`, a group of steps with small previews and a row to
 * type an exact number of pixels. Both write to the same 'layout' draft through `merge`. Choosing
 * a step sets its name and its pixels together, while typing a number changes only the pixels and
 * leaves the step selected. The three preview components at the end turn a step's `previewValue`
 * into a gap, a corner radius or a shadow.
 */
import { View } from 'react-native';
import { ChoiceGroup } from '@/brand-kit/components/ChoiceGroup';
import { EditorScaffold } from '@/brand-kit/components/EditorScaffold';
import { WrappingRow } from '@/brand-kit/components/fields';
import { getBrandKitCopy } from '@/brand-kit/data/brandKitCopy';
import { LAYOUT_CHOICES } from '@/brand-kit/data/layoutSteps';
import { type KitEditorProps, useWholeSectionForm } from '@/brand-kit/data/useSectionForm';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';

/**
 * A larger number is lowered to this limit, not refused.
 */
const MAX_PIXELS = 64;

export function LayoutEditor(props: KitEditorProps) {
  const { canManage, onBack } = props;
  const { editorText } = useCopy(getBrandKitCopy);
  const { draft, save, merge } = useWholeSectionForm(props, 'layout');

  return (
    <EditorScaffold
      title={editorText('layoutTitle')}
      subtitle={editorText(canManage ? 'layoutSubtitle' : 'readOnly')}
      onBack={onBack}
      save={save}
    >
      {LAYOUT_CHOICES.map(({ field, label, pixelField, pixelLabel, steps }) => {
        // `PREVIEWS` is declared further down, which works because it is read only on render,
        // after the whole module has run.
        const Preview = PREVIEWS[field];
        // The description shows the step's real pixels, but the drawing uses `previewValue`, a
        // separate number suited to the small sample.
        const options = steps.map((step) => ({
          value: step.value,
          label: editorText(step.label),
          description: `${editorText(pixelLabel)}: ${step.pixels}px`,
          preview: <Preview amount={step.previewValue} />,
        }));
        // Writes both fields in one merge, so a number typed earlier gives way to the step's own.
        // If 20 was typed and the chosen step has 12 pixels, the field goes back to 12.
        const choose = (chosen: string) =>
          merge({ [field]: chosen, [pixelField]: steps.find(({ value }) => value === chosen)?.pixels });
        return (
          <View key={field} style={{ gap: 10 }}>
            <ChoiceGroup
              label={editorText(label)}
              options={options}
              value={draft[field]}
              disabled={!canManage}
              onChange={choose}
            />
            <PxOverrideRow
              label={editorText(pixelLabel)}
              value={draft[pixelField]}
              disabled={!canManage}
              onCommit={(pixels) => merge({ [pixelField]: pixels })}
            />
          </View>
        );
      })}
    </EditorScaffold>
  );
}

type OverrideProps = {
  label: string;
  /**
   * Undefined means that no number is set: the field is then empty, shows its placeholder and has
   * no clear button.
   */
  value?: number;
  disabled: boolean;
  /**
   * A call without a number removes the override.
   */
  onCommit: (pixels?: number) => void;
};

/** Changes the number of pixels that the chosen step has set. */
function PxOverrideRow({ label, value, disabled, onCommit }: OverrideProps) {
  const { text, editorText } = useCopy(getBrandKitCopy);
  // Runs on each change of the text. Input with other characters, such as "1a" or "-4", is
  // ignored, and the field goes on showing `value`. An empty text commits undefined, but "0" is a
  // text with a character in it and commits 0. "99" passes the pattern and is then lowered to 64.
  const type = (typed: string) => {
    if (/^\d{0,3}$/.test(typed)) onCommit(typed ? Math.min(MAX_PIXELS, Number(typed)) : undefined);
  };
  return (
    <WrappingRow>
      <Text size={13} color="mutedForeground" align="start" style={{ flex: 1, minWidth: 120 }}>
        {label}
      </Text>
      <TextField
        accessibilityLabel={label}
        placeholder={editorText('auto')}
        value={value?.toString() ?? ''}
        onChangeText={type}
        keyboardType="number-pad"
        maxLength={3}
        editable={!disabled}
        containerStyle={{ width: 96 }}
        style={{ textAlign: 'right', writingDirection: 'ltr' }}
      />
      {value === undefined || disabled ? null : (
        <Button
          variant="plain"
          label={text('clear')}
          accessibilityLabel={editorText('clearField', { label })}
          onPress={() => onCommit()}
        />
      )}
    </WrappingRow>
  );
}

/**
 * The unit of `amount` depends on the component: a length for the bars and the square, but an
 * opacity for the shadow.
 */
type PreviewProps = { amount: number };

function DensityDots({ amount: gap }: PreviewProps) {
  const { colors } = useTheme();
  const bar = {
    width: 22,
    height: 2.5,
    borderRadius: 2,
    backgroundColor: withAlpha(colors.foreground, 0.45),
  };
  return (
    <View style={{ gap }}>
      <View style={bar} />
      <View style={bar} />
      <View style={bar} />
    </View>
  );
}

/**
 * The square's side is 26, so a radius of 13 or more draws a circle, and larger steps look the
 * same.
 */
function RadiusSquare({ amount: borderRadius }: PreviewProps) {
  const { primary } = useTheme().colors;
  return (
    <View
      style={{
        width: 26,
        height: 26,
        borderRadius,
        borderWidth: 1.5,
        borderColor: withAlpha(primary, 0.55),
        backgroundColor: withAlpha(primary, 0.25),
      }}
    />
  );
}

function ShadowDemo({ amount }: PreviewProps) {
  const { foreground } = useTheme().colors;
  // One number sets the offset, the blur and the opacity. For 0.25 the offset is 1.5 rounded to
  // 2px, the blur is 2px and the opacity 0.25. The lower bounds of 1px and 0.5px apply to small
  // amounts, such as 0.
  const boxShadow = `0px ${Math.max(1, Math.round(amount * 6))}px ${Math.max(0.5, amount * 8)}px ${withAlpha(foreground, amount)}`;
  return (
    <View
      style={{
        width: 28,
        height: 22,
        borderRadius: 6,
        backgroundColor: withAlpha(foreground, 0.05),
        boxShadow,
      }}
    />
  );
}

/**
 * The keys must match the `field` names in `LAYOUT_CHOICES`, since the editor looks up its preview
 * by them.
 */
const PREVIEWS = { density: DensityDots, radius: RadiusSquare, shadow_intensity: ShadowDemo };
