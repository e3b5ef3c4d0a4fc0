/*
 * Lists a kit's colours in three groups and edits them all through one picker sheet. Pressing a
 * row stores a ColorTarget, which says which colour is meant rather than what it is; the label,
 * current value and contrast pair are then looked up from it. A commit or a clear changes the
 * draft through `setColor`, and EditorScaffold flushes that draft when the user leaves. Users who
 * can't manage the kit see the same rows, disabled and without buttons to add or remove.
 */
import Plus from 'lucide-react-native/icons/plus';
import Trash from 'lucide-react-native/icons/trash-2';
import { useState } from 'react';
import { EditorScaffold } from '@/brand-kit/components/EditorScaffold';
import { Hint, KitField, Swatch } from '@/brand-kit/components/fields';
import { ColorPickerSheet } from '@/brand-kit/components/pickers/ColorPickerSheet';
import { getBrandKitCopy } from '@/brand-kit/data/brandKitCopy';
import { CORE_COLORS, SEMANTIC_COLOR_TOKENS } from '@/brand-kit/data/brandKitRecord';
import { type ColorTarget, colorAt, contrastPairOf, withColor } from '@/brand-kit/data/sectionEdits';
import { type KitEditorProps, useWholeSectionForm } from '@/brand-kit/data/useSectionForm';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { ListRow } from '@/ui/controls/ListRow';
import { Row } from '@/ui/Row';
import { RowsCard } from '@/ui/RowsCard';

/**
 * The add button disappears at this number. Existing colours can still be changed or removed.
 */
const MAX_CHART_COLORS = 20;
const SAVE_DELAY_MS = 150;
/**
 * Where the picker starts for a new chart colour. An unset brand or semantic colour gets no
 * starting value.
 */
const DEFAULT_CHART_COLOR = '#6366F1';

/** Lets the user choose the colours of a brand, of messages such as errors, and of charts. */
export function ColorsEditor(props: KitEditorProps) {
  const { formatNumber } = useLocalization();
  const { canManage, onBack } = props;
  const { text, editorText } = useCopy(getBrandKitCopy);
  // The draft covers the whole `colors` section, so the three groups share one save and one error
  // state.
  const { draft: colors, save, edit } = useWholeSectionForm(props, 'colors', SAVE_DELAY_MS);
  // The colour whose picker is open.
  const [target, setTarget] = useState<ColorTarget>();
  // A kit without chart colours has no list, which is treated as an empty one.
  const chart = colors.chart ?? [];
  // Undefined when no picker is open, when the colour isn't set, or when the target is a chart
  // colour still to be added.
  const current = target && colorAt(colors, target);

  // Without a colour this clears the target, which for a chart colour means removing it. The
  // change is a function of the current draft, so it builds on earlier edits even if this render
  // is out of date. Without a target nothing happens.
  const setColor = (at?: ColorTarget, color?: string) => at && edit((now) => withColor(now, at, color));
  // Chart colours are counted from 1 for the user, so index 0 is series 1. The key "bg" is the one
  // exception whose text has another name; the others are used as text keys directly.
  const labelOf = (at: ColorTarget) =>
    at.kind === 'chart'
      ? editorText('series', { count: at.index + 1 })
      : editorText(at.key === 'bg' ? 'background' : at.key);

  function tokenRow(at: ColorTarget) {
    // An unset colour shows a dash, but a screen reader hears that it isn't set.
    const [label, value] = [labelOf(at), colorAt(colors, at)];
    return (
      <ListRow
        chevron
        icon={<Swatch color={value} />}
        label={label}
        description={editorText('colorTokenHelp')}
        value={value ?? '—'}
        accessibilityLabel={`${label}, ${value ?? text('notSet')}`}
        disabled={!canManage}
        disabledOpacity={0.55}
        onPress={() => setTarget(at)}
      />
    );
  }

  // Passed straight to `chart.map`, so its parameters have to stay in the order value, index.
  function seriesRow(value: string, index: number) {
    // Identifies the colour by its position, as two series may have the same value.
    const at: ColorTarget = { kind: 'chart', index };
    const count = index + 1;
    return (
      <Row>
        <ListRow
          icon={<Swatch color={value} />}
          label={labelOf(at)}
          description={value}
          accessibilityLabel={editorText('seriesA11y', { count, value })}
          disabled={!canManage}
          onPress={() => setTarget(at)}
          style={{ flex: 1 }}
        />
        {canManage ? (
          <IconButton
            icon={Trash}
            color="destructive"
            label={editorText('removeSeries', { count })}
            removesItem
            haptic="selection"
            onPress={() => setColor(at)}
          />
        ) : null}
      </Row>
    );
  }

  // Adding a chart colour only opens the picker, one place past the end. With 3 colours the target
  // is index 3, titled as series 4 and starting at #6366F1; the draft stays as it is until the
  // user commits, so closing the picker adds nothing. Clearing is offered only for a colour that
  // exists. The sheet also checks `canManage`, so it can't stay open if the user loses that right.
  return (
    <EditorScaffold
      title={editorText('colorsTitle')}
      subtitle={editorText(canManage ? 'colorsSubtitle' : 'readOnly')}
      onBack={onBack}
      save={save}
      keyboardAvoiding={false}
    >
      <KitField label={editorText('brand')}>
        <RowsCard rows={CORE_COLORS.map((key) => tokenRow({ kind: 'brand', key }))} />
      </KitField>
      <KitField label={editorText('semantic')}>
        <RowsCard rows={SEMANTIC_COLOR_TOKENS.map((key) => tokenRow({ kind: 'semantic', key }))} />
      </KitField>
      <KitField
        label={editorText('chartPalette')}
        help={editorText('chartHint')}
        counter={`${formatNumber(chart.length)}/${formatNumber(MAX_CHART_COLORS)}`}
      >
        {chart.length > 0 ? <RowsCard rows={chart.map(seriesRow)} /> : null}
        {canManage && chart.length < MAX_CHART_COLORS ? (
          <Button
            variant="outline"
            icon={Plus}
            label={editorText('addChart')}
            haptic="selection"
            onPress={() => setTarget({ kind: 'chart', index: chart.length })}
          />
        ) : null}
      </KitField>
      {canManage ? null : <Hint>{editorText('ownerColors')}</Hint>}
      <ColorPickerSheet
        visible={canManage && target !== undefined}
        title={target ? labelOf(target) : ''}
        initialValue={current ?? (target?.kind === 'chart' ? DEFAULT_CHART_COLOR : undefined)}
        contrastPair={target && contrastPairOf(colors, target)}
        allowClear={Boolean(current)}
        onClose={() => setTarget(undefined)}
        onCommit={(color) => setColor(target, color)}
        onClear={() => setColor(target)}
      />
    </EditorScaffold>
  );
}
