/*
 * Draws markdown tables from three nested parts: table, row and cell. The table plans the column
 * widths from the plain texts of all cells and hands them down through a context, from which each
 * cell takes its own by index. If the plan doesn't fit, the grid is put into a sideways scroll
 * view. Rows and cells look up the text direction themselves and mirror their order and lines.
 */
import { createContext, type PropsWithChildren, use, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { planTableColumns } from '@/markdown/data/planTableColumns';
import { noSwipeBack } from '@/services/device/input/sideSwipe';
import { withAlpha } from '@/theme/colors';
import { fontOf } from '@/theme/fontOf';
import { useTheme } from '@/theme/ThemeProvider';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { MaxInlineMathWidth } from '../MathRenderer';
import { useIsRightToLeft } from '../text/direction';

/** An Arabic table scrolls from its right end, where the first column is. Its rows are already in that order. */
const scrollsFromRight = { direction: 'rtl' } as const;
/**
 * Set on the grid, or it would inherit the direction of the scroll view and the reversed rows
 * would be turned around a second time.
 */
const keepsOrder = { direction: 'ltr' } as const;

/**
 * Without a table around it, a cell finds no width here and falls back to the flexible `unsized`
 * style.
 */
const ColumnWidths = createContext<number[]>([]);

/** Subtracted from the window's width until the table is measured. */
const WINDOW_INSET = 48;
/**
 * The grid's border of 1 on the left and on the right, which the columns can't use.
 */
const BORDERS = 2;
const CELL_PADDING = 12;
const MIN_WIDTH = 96;
const FLASH_DELAY_MS = 400;

type TableProps = PropsWithChildren<{
  /** The texts of the cells, from which the column widths are calculated. */
  headers: string[];
  rows: string[][];
}>;

export function ChatTable({ headers, rows, children }: TableProps) {
  const { colors, systemFontScale } = useTheme();
  const { width: windowWidth } = useWindowDimensions();
  // 0 until the first layout. A later layout with width 0 keeps the previous value, so the columns
  // aren't planned for no space.
  const [measured, setMeasured] = useState(0);
  const available = measured || Math.max(0, windowWidth - WINDOW_INSET);
  // The columns are planned for text of the usual size, and then grow with the text.
  const scale = Math.max(1, systemFontScale);
  // With a window of 390 and no measurement yet, 342 is available, or 340 within the borders. At a
  // font scale of 1.5 the columns are planned for 226 and then multiplied by 1.5, so a plan that
  // fits still fits after scaling. Rounding down keeps it from exceeding the space.
  const plan = planTableColumns(headers, rows, Math.max(0, Math.floor((available - BORDERS) / scale)));
  const widths = plan.widths.map((width) => width * scale);

  const grid = (
    <View
      role="table"
      style={[styles.grid, keepsOrder, { borderColor: colors.border, backgroundColor: colors.card }]}
    >
      {children}
    </View>
  );
  return (
    <ColumnWidths value={widths}>
      <View
        style={styles.table}
        onLayout={({ nativeEvent }) =>
          setMeasured((previous) => Math.floor(nativeEvent.layout.width) || previous)
        }
      >
        {plan.scrolls ? <WideTable>{grid}</WideTable> : grid}
      </View>
    </ColumnWidths>
  );
}

/** A table that scrolls sideways. It shows its scroll bar, so that users notice. */
function WideTable({ children }: PropsWithChildren) {
  const scrollView = useRef<ScrollView>(null);
  const isRightToLeft = useIsRightToLeft();
  // Waits a moment after mounting before the bar flashes. The timer is cleared on unmount, so it
  // can't fire for a table that is gone.
  useEffect(() => {
    const timer = setTimeout(() => scrollView.current?.flashScrollIndicators(), FLASH_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);

  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      ref={scrollView}
      horizontal
      tabIndex={0}
      persistentScrollbar
      bounces={false}
      style={[noSwipeBack, isRightToLeft && scrollsFromRight]}
      contentContainerStyle={styles.wide}
    >
      {children}
    </ScrollView>
  );
}

type RowProps = PropsWithChildren<{ header: boolean; last: boolean }>;

/**
 * The last row has no line below it, because the grid's border is already there.
 */
export function ChatTableRow({ header, last, children }: RowProps) {
  const { colors } = useTheme();
  const isRightToLeft = useIsRightToLeft();
  return (
    <View
      role="row"
      style={[
        isRightToLeft ? styles.rowFromRight : styles.row,
        header && { backgroundColor: withAlpha(colors.mutedForeground, 0.1) },
        !last && { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.border },
      ]}
    >
      {children}
    </View>
  );
}

type CellProps = PropsWithChildren<{
  /**
   * The place in the order of the source, also in right-to-left tables: only the row's layout is
   * reversed, so the widths still match.
   */
  index: number;
  header: boolean;
  last: boolean;
  align?: 'left' | 'center' | 'right';
}>;

export function ChatTableCell({ index, header, last, align, children }: CellProps) {
  const { colors, fontFamily } = useTheme();
  const isRightToLeft = useIsRightToLeft();
  // Undefined if there are more cells than planned columns. Formulas are then limited to 96 - 2 ×
  // 12 = 72.
  const width = use(ColumnWidths)[index];
  // The first column is set like the header, as it usually names the row.
  const face = header || index === 0 ? fontFamily.semiBold : fontFamily.regular;
  return (
    <View
      role={header ? 'columnheader' : 'cell'}
      style={[
        styles.cell,
        width ? { width } : styles.unsized,
        !last && [isRightToLeft ? styles.lineLeft : styles.lineRight, { borderColor: colors.border }],
      ]}
    >
      <MaxInlineMathWidth value={(width ?? MIN_WIDTH) - 2 * CELL_PADDING}>
        <UnthemedText
          selectable
          style={[
            styles.text,
            {
              color: colors.foreground,
              ...fontOf(face),
              textAlign: align ?? (isRightToLeft ? 'right' : 'left'),
            },
          ]}
        >
          {children}
        </UnthemedText>
      </MaxInlineMathWidth>
    </View>
  );
}

const styles = StyleSheet.create({
  table: { alignSelf: 'stretch' },
  wide: { paddingRight: 1 },
  grid: { alignSelf: 'flex-start', borderWidth: 1, borderRadius: 12, overflow: 'hidden' },
  row: { flexDirection: 'row' },
  rowFromRight: { flexDirection: 'row-reverse' },
  cell: { paddingHorizontal: CELL_PADDING, paddingVertical: 10 },
  lineLeft: { borderLeftWidth: StyleSheet.hairlineWidth },
  lineRight: { borderRightWidth: StyleSheet.hairlineWidth },
  unsized: { flex: 1, minWidth: MIN_WIDTH },
  text: { fontSize: 14, lineHeight: 20 },
});
