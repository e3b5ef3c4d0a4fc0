/*
 * Edits the fonts of a brand: a family for each role, weights for the roles other than mono, a
 * spacing scale, a fallback stack and notes. All of it lives in one 'typography' draft. Changes to
 * a role go through `editFace`, and the two texts through `merge`. A press on a family row stores
 * the role in `pickingRole`, which opens the one font sheet that all roles share, and the sheet's
 * choice is written to that role. `FacePreview` then loads the font and shows a sample in it.
 */
import TypeIcon from 'lucide-react-native/icons/type';
import { useState } from 'react';
import { View } from 'react-native';
import { EditorScaffold } from '@/brand-kit/components/EditorScaffold';
import { Hint, KitField, LimitedField, WrappingRow } from '@/brand-kit/components/fields';
import { FontPickerSheet } from '@/brand-kit/components/pickers/FontPickerSheet';
import { getBrandKitCopy } from '@/brand-kit/data/brandKitCopy';
import { BRAND_LIMITS, type BrandFace, TYPE_ROLES, type TypeRole } from '@/brand-kit/data/brandKitRecord';
import { faceWeightToCss, systemFamily } from '@/brand-kit/data/fontCatalogue';
import { withFace } from '@/brand-kit/data/sectionEdits';
import { type KitEditorProps, useWholeSectionForm } from '@/brand-kit/data/useSectionForm';
import { useGoogleFont } from '@/brand-kit/data/webFonts';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/Card';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Chip } from '@/ui/controls/Chip';
import { Icon } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { Row } from '@/ui/Row';

/**
 * `size` is the sample's font size before the user's font scale is applied.
 */
const ROLES = {
  heading: { label: 'heading', size: 22 },
  body: { label: 'body', size: 16 },
  mono: { label: 'monospace', size: 14 },
} as const;
/**
 * The number is what the draft stores, and the word is the copy key for the chip's label.
 */
const WEIGHTS = [
  [300, 'light'],
  [400, 'regular'],
  [500, 'medium'],
  [600, 'semibold'],
  [700, 'bold'],
  [800, 'heavy'],
] as const;
/**
 * The first word is stored and the second is a copy key, and they can differ: 'standard' is shown
 * with the label for 'balanced'. The scale is kept in the `body` face, although its chips stand in
 * a section of their own.
 */
const SCALES = [
  ['compact', 'compact'],
  ['standard', 'balanced'],
  ['spacious', 'spacious'],
] as const;
/**
 * Stands in for the translated sample in the mono role, so it looks the same in each language.
 */
const CODE_SAMPLE = 'const brand = "on point";';

export function TypographyEditor(props: KitEditorProps) {
  const { canManage, onBack } = props;
  const { editorText } = useCopy(getBrandKitCopy);
  // `edit` takes a function from the old draft to the new one, while `merge` takes just the
  // changed fields. An emptied fallback or notes field is merged as undefined, not as an empty
  // string.
  const { draft, save, edit, merge } = useWholeSectionForm(props, 'typography');
  // The role whose font is being picked, or undefined while the sheet is closed. The sheet also
  // needs `canManage`, so it hides if that right goes away while it is open. Its `onSelect` does
  // not reset this role; only `onClose` does.
  const [pickingRole, setPickingRole] = useState<TypeRole>();
  // The role is a parameter because the chips know theirs from the loop, while the sheet takes it
  // from `pickingRole`. A member set to undefined in `change` stands for "no choice".
  const editFace = (role: TypeRole, change: BrandFace) => edit((now) => withFace(now, role, change));
  // Shared by the weight chips and the spacing chips, so both look and respond alike.
  const chip = { disabled: !canManage, disabledOpacity: 0.55, haptic: 'selection' } as const;

  return (
    <EditorScaffold
      title={editorText('typographyTitle')}
      subtitle={editorText(canManage ? 'typographySubtitle' : 'readOnly')}
      onBack={onBack}
      save={save}
    >
      {TYPE_ROLES.map((role) => {
        const label = editorText(ROLES[role].label);
        // A role without stored settings falls back to an empty object, so both values are
        // undefined and the row shows the system default. `Number(weight)` is then NaN, which
        // equals no weight, so no chip is selected. Chips work as toggles: with 600 chosen,
        // pressing 600 again clears the weight, and pressing 700 replaces it.
        const { family, weight } = draft[role] ?? {};
        return (
          <Card key={role}>
            <KitField
              label={label}
              help={editorText('typographyRoleHelp')}
              trailing={<Icon source={TypeIcon} size={18} color="mutedForeground" />}
            />
            <ListRow
              chevron
              label={editorText('family')}
              value={family ?? editorText('systemDefault')}
              accessibilityLabel={editorText('chooseFont', { label })}
              disabled={!canManage}
              onPress={() => setPickingRole(role)}
              style={{ paddingHorizontal: 0 }}
            />
            {role === 'mono' ? null : (
              <>
                <Hint>{editorText('weight').toLocaleUpperCase()}</Hint>
                <WrappingRow>
                  {WEIGHTS.map(([value, name]) => (
                    <Chip
                      key={value}
                      {...chip}
                      label={editorText(name)}
                      accessibilityLabel={`${label}, ${editorText('weight')}: ${editorText(name)}`}
                      selected={Number(weight) === value}
                      onPress={() => editFace(role, { weight: Number(weight) === value ? undefined : value })}
                    />
                  ))}
                </WrappingRow>
              </>
            )}
            <FacePreview
              face={role}
              family={family}
              weight={typeof weight === 'number' ? weight : undefined}
            />
          </Card>
        );
      })}
      <KitField label={editorText('spacing')} help={editorText('spacingHelp')}>
        <Row gap={8}>
          {SCALES.map(([scale, name]) => (
            <Chip
              key={scale}
              {...chip}
              label={editorText(name)}
              selected={draft.body?.scale === scale}
              onPress={() => editFace('body', { scale: draft.body?.scale === scale ? undefined : scale })}
              style={{ flex: 1 }}
            />
          ))}
        </Row>
      </KitField>
      <LimitedField
        label={editorText('fallbackStack')}
        placeholder={editorText('fallbackPlaceholder')}
        maxLength={BRAND_LIMITS.fallbackMax}
        autoCapitalize="none"
        autoCorrect={false}
        editable={canManage}
        value={draft.fallback ?? ''}
        onChangeText={(typed) => merge({ fallback: typed || undefined })}
      />
      <LimitedField
        multiline
        label={editorText('notes')}
        placeholder={editorText('notesPlaceholder')}
        maxLength={BRAND_LIMITS.notesMax}
        editable={canManage}
        value={draft.notes ?? ''}
        onChangeText={(typed) => merge({ notes: typed || undefined })}
      />
      <FontPickerSheet
        visible={canManage && pickingRole !== undefined}
        title={pickingRole ? editorText('font', { label: editorText(ROLES[pickingRole].label) }) : ''}
        selected={pickingRole && draft[pickingRole]?.family}
        onClose={() => setPickingRole(undefined)}
        onSelect={(family) => pickingRole && editFace(pickingRole, { family })}
      />
    </EditorScaffold>
  );
}

/** Shows a sample text in the chosen font. */
function FacePreview({ face, family = '', weight }: { face: TypeRole; family?: string; weight?: number }) {
  const { editorText } = useCopy(getBrandKitCopy);
  const { colors, fontFamily, fontScale } = useTheme();
  // Called even if no family is chosen, because hooks must run in the same order on every render.
  const { loadedFamily, status } = useGoogleFont(family, weight);
  // While `loadedFamily` is missing, the sample is drawn in the theme's own font, regular for mono
  // and semibold for the others. The size is scaled here: a heading of 22 with a font scale of 1.5
  // becomes 33.
  const style = {
    flex: 1,
    color: colors.foreground,
    fontSize: ROLES[face].size * fontScale,
    fontFamily: loadedFamily ?? fontFamily[face === 'mono' ? 'regular' : 'semiBold'],
    // All other fonts are files with a single weight. If the style asks for another, Android uses the system's font.
    fontWeight: systemFamily(family) ? faceWeightToCss(weight) : undefined,
  };
  // The sample stays visible whatever the status is. Loading adds a spinner beside it, and an
  // error adds a hint below that names the family.
  return (
    <View style={{ gap: 6, padding: 12, borderRadius: 10, backgroundColor: colors.inputSurface }}>
      <Row align="flex-start">
        <UnthemedText style={style}>{face === 'mono' ? CODE_SAMPLE : editorText('brandSample')}</UnthemedText>
        {status === 'loading' ? <ActivityIndicator size="small" color={colors.primary} /> : null}
      </Row>
      {status === 'error' ? <Hint>{editorText('previewUnavailable', { family })}</Hint> : null}
    </View>
  );
}
