/*
 * Lists what was said in a call, in a sheet that grows with its content. Turns go from the call's
 * store through `normalizeLiveTurns` to the count in the description and to one `Turn` per entry.
 * The list reports its content height back into local state, and that height in turn sizes the
 * sheet.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { EmptyState } from '@/ui/controls/EmptyState';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { SheetList } from '@/ui/sheet/SheetList';
import { type LiveTurn, normalizeLiveTurns } from '@/voice/engine/liveTurns';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import { formatClock } from '@/voice/ui/data/spokenFollow';
import { voiceTexts } from '@/voice/ui/voiceTexts.copy';
import { Eyebrow } from '../Eyebrow';
import { CallSheet, type SheetState } from './CallSheet';

/**
 * Keeps room for the empty text and for the first render, when no height has been measured. A
 * content height of 90 still gives 160, while 412 gives 412.
 */
const MIN_HEIGHT = 160;
/**
 * One shared array, because a new `[]` in the selector would be a different value at every change
 * of the store and would render the closed sheet again.
 */
const NO_TURNS: LiveTurn[] = [];
/** Opens at the end, and stays there when something is said, unless the user has scrolled up to read. */
const FOLLOW_AT_END = {
  disabled: true,
  startRenderingFromBottom: true,
  autoscrollToBottomThreshold: 0.2,
  animateAutoScrollToBottom: false,
};

export function TranscriptSheet({
  call,
  name,
  ...sheet
}: SheetState & { call: LiveVoiceController; name: string }) {
  const ui = useIosUiCopy(voiceTexts);
  const { transcript } = useCopy(getIosSurfaceLabelsCopy).live;
  // Rounded down when it is set, so a change from 412.2 to 412.7 stores 412 both times and React
  // has nothing new to lay out.
  const [contentHeight, setContentHeight] = useState(0);
  // A closed sheet reads no turns, so that new words don't render it.
  const turns = normalizeLiveTurns(useStore(call, (state) => (sheet.visible ? state.turns : NO_TURNS)));

  return (
    <CallSheet
      {...sheet}
      listHeight={Math.max(MIN_HEIGHT, contentHeight)}
      title={transcript}
      description={ui(turns.length === 1 ? '{{p0}} turn this session' : '{{p0}} turns this session', {
        p0: turns.length,
      })}
    >
      <SheetList<LiveTurn>
        tabIndex={0}
        data={turns}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <Turn turn={item} speaker={item.role === 'model' ? name : ui('YOU')} />}
        gap={18}
        inset={12}
        empty={<EmptyState title={ui('Nothing said yet.')} />}
        maintainVisibleContentPosition={FOLLOW_AT_END}
        onContentSizeChange={(_, height) => setContentHeight(Math.floor(height))}
      />
    </CallSheet>
  );
}

function Turn({ turn, speaker }: { turn: LiveTurn; speaker: string }) {
  const { colors } = useTheme();
  // Any role but 'model' gets the smaller, fainter look of the user's words. The list picks
  // `speaker` with the same test, so a new role has to be handled in both places.
  const isModel = turn.role === 'model';
  return (
    <View style={styles.turn}>
      <Row gap={8}>
        <Eyebrow color={isModel ? 'primary' : 'mutedForeground'}>{speaker}</Eyebrow>
        <Text size={11} color="mutedForeground" style={styles.time}>
          {formatClock(turn.timestamp)}
        </Text>
      </Row>
      <Text
        selectable
        {...(isModel ? { size: 18, lineHeight: 27, weight: 'serif' } : { size: 15, lineHeight: 22 })}
        color={withAlpha(colors.foreground, isModel ? 0.9 : 0.72)}
      >
        {turn.transcript}
      </Text>
    </View>
  );
}

/**
 * Digits of equal width keep the clock times from changing width between turns.
 */
const styles = StyleSheet.create({ turn: { gap: 4 }, time: { fontVariant: ['tabular-nums'] } });
