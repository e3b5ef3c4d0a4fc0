/*
 * Draws a bar about a rewritten document, with one action and a button to dismiss it. The action
 * depends on the controller's store: if the latest recorded rewrite still matches the document's
 * code, it is undo, and otherwise it opens the versions through the parent. Nothing is kept here,
 * so the bar changes its offer as soon as the store or the artifact does.
 */
import Clock from 'lucide-react-native/icons/clock';
import Undo2 from 'lucide-react-native/icons/undo-2';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { CanvasTab } from '@/canvas/data/workspace/canvasTabs';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from '@/ui/centredColumn';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';

type Props = { canvas: CanvasController; artifact: CanvasTab; onShowVersions: () => void };

/**
 * Says that a document was rewritten, and offers to undo that. If that isn't possible, as after further edits, it
 * offers the version history.
 */
export function RewriteNotice({ canvas, artifact: { id, type, code }, onShowVersions }: Props) {
  const { colors } = useTheme();
  const copy = useCopy(getCanvasReviewCopy);
  const { dismiss } = useCopy(getIosSurfaceLabelsCopy).common;
  const { versionHistory } = useCopy(getCanvasHistoryCopy);
  // The first entry is the latest rewrite.
  const canUndo = useStore(canvas.state, ({ rewrites }) => rewrites[id]?.[0]?.code === code);
  // Passed to `leavePage` as a callback instead of being called directly, so that `leavePage`
  // decides when it runs.
  const undo = () => canvas.leavePage(() => canvas.undoRewrite(id));

  // Once a rewrite to “B” is followed by typing that makes it “BC”, the codes differ and the undo
  // gives way to the history. The same happens if there is no recorded rewrite for this id, as
  // undefined never equals a code.
  return (
    <View style={[styles.line, { backgroundColor: colors.muted, borderColor: colors.border }]}>
      <View style={[centredColumn, styles.row]}>
        <Text size={13} color="mutedForeground" style={styles.text}>
          {type === 'markdown' ? copy.textRewritten : copy.allRewritten}
        </Text>
        {canUndo ? (
          <Button size="small" variant="plain" icon={Undo2} label={copy.undo} onPress={undo} />
        ) : (
          <Button size="small" variant="plain" icon={Clock} label={versionHistory} onPress={onShowVersions} />
        )}
        <IconButton
          icon={X}
          label={dismiss}
          color="mutedForeground"
          onPress={() => canvas.dismissRewriteNotice(id)}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { borderBottomWidth: 1 },
  row: { flexDirection: 'row', alignItems: 'center', paddingStart: 16, paddingEnd: 4 },
  text: { flex: 1 },
});
