/*
 * Draws one live source as a card with its title, status tag, description and last error, plus a
 * menu of actions. The card reads everything from the `source` prop and keeps just the two flags
 * that open its sheets, so the effect of an action shows once a changed source is passed in. The
 * requests to pause, sync, reschedule and remove go through one shared runner, which reports
 * failures and whose busy flag shows on the menu button. The frequency row of the first sheet
 * opens the second, where a schedule is picked.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import Clock from 'lucide-react-native/icons/clock';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import FileText from 'lucide-react-native/icons/file-text';
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ContextDetailKey, getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { reloadDocumentsRepeatedly } from '@/contexts/data/documents/contextDocuments';
import {
  describeLiveSource,
  describeLiveSourceError,
  getDisplayTitle,
} from '@/contexts/data/live/liveSourceLabels';
import {
  deleteLiveSource,
  type LiveSource,
  refreshLiveSource,
  SCHEDULES,
  type Schedule,
  togglePauseLiveSource,
  updateLiveSource,
} from '@/contexts/data/live/liveSources';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import type { ContextId } from '@/services/ids';
import { asRecord, asText, lookUp } from '@/services/parse';
import { withAlpha } from '@/theme/colors';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useNow } from '@/ui/hooks/useNow';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetMenuRow } from '@/ui/sheet/SheetMenuRow';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { Tag } from '@/ui/Tag';
import { SOURCE_ICONS, SourceTile } from './sourcePieces';

/**
 * The card looks up `source.status` here and leaves out the tag and the coloured border when
 * nothing is found, so a healthy status such as `active` needs no entry. `tint` has to be a real
 * colour, as the border passes it to `withAlpha`, while `color` may also be the name of a theme
 * colour.
 */
const STATUSES = {
  paused: { label: 'live.paused', color: '#d97706', tint: '#f59e0b' },
  error: { label: 'live.error', color: '#dc2626', tint: '#ef4444' },
  // `color` depends on the theme, as dark grey is unreadable in dark mode.
  setup: { label: 'live.setup', color: 'mutedForeground', tint: '#6b7280' },
} as const;

/**
 * Builds the menu's actions for one source. The fields are read at render, so each action compares
 * against the source as last drawn, not as the server has it at the moment of the press.
 */
function useSourceActions(
  projectId: ContextId,
  { id, status, url, source_type, schedule_interval }: LiveSource,
) {
  const { text } = useCopy(getContextDetailCopy);
  // One runner serves all the requests, so `isBusy` is true whichever of them is under way. The
  // catch handles a rejected action here: `doing` completes the log line, and `fallback` goes
  // along with the error to get the alert's texts. Callers therefore need no error handling of
  // their own.
  const [isBusy, run] = useSingleFlight(
    (doing: string, fallback: ContextDetailKey, action: () => Promise<unknown>) =>
      action().catch((error) => {
        console.warn(`[LiveSources] Failed to ${doing}:`, error);
        showAlert(...describeLiveSourceError(error, fallback));
      }),
  );

  return {
    isBusy,
    // The last argument is the wanted state, not the present one. A source in `active`, `error` or
    // `setup` sends true and gets paused, and one in `paused` sends false and resumes. This
    // matches the menu label, which is chosen by the same comparison.
    togglePause: () =>
      run('update source', 'live.failedUpdate', () =>
        togglePauseLiveSource(projectId, id, status !== 'paused'),
      ),
    // The order matters: if the refresh is rejected, the two lines after it are skipped and the
    // runner shows the failure, so nobody is told that a sync was queued when it wasn't. The
    // reload isn't awaited, so the busy flag doesn't wait for the documents.
    sync: () =>
      run('refresh source', 'live.failedCrawl', async () => {
        await refreshLiveSource(projectId, id);
        reloadDocumentsRepeatedly(projectId);
        showAlert(text('live.syncQueued'), text('live.syncQueuedDescription'));
      }),
    reschedule(schedule: Schedule) {
      // Choosing the schedule that is already set sends no request and starts no reload.
      if (schedule === schedule_interval) return;
      run('change source frequency', 'live.failedFrequency', async () => {
        await updateLiveSource(projectId, id, { schedule_interval: schedule });
        reloadDocumentsRepeatedly(projectId);
      });
    },
    // Asking is not part of the runner, so the card isn't busy while the question is open. The
    // delete request starts from the destructive button alone. The question names the source by
    // its address, or by its type if `url` is null or undefined.
    confirmRemoval: () =>
      showAlert(text('live.removeTitle'), text('live.removeDescription', { name: url ?? source_type }), [
        { text: text('action.cancel'), style: 'cancel' },
        {
          text: text('action.remove'),
          style: 'destructive',
          onPress: () => run('remove source', 'live.failedRemove', () => deleteLiveSource(projectId, id)),
        },
      ]),
  };
}

/** A live source is an external page or file that the service reads regularly. */
export function LiveSourceCard({ projectId, source }: { projectId: ContextId; source: LiveSource }) {
  const copy = useCopy(getContextDetailCopy);
  const now = useNow();
  // The whole `copy` object is kept as well as these two functions, because the helpers for the
  // title and the description take it as an argument.
  const { text, schedule } = copy;
  const actions = useSourceActions(projectId, source);
  const [hasMenu, setMenu] = useState(false);
  const [hasSchedules, setSchedules] = useState(false);
  const title = getDisplayTitle(source, copy);
  const status = lookUp(STATUSES, source.status);
  const isPaused = source.status === 'paused';
  // The tile tries `icon_url` of the configuration first and then the one inside
  // `target_metadata`. The icon passed beside it follows the source type, with a plain file icon
  // for types missing from `SOURCE_ICONS`.
  const { icon_url, target_metadata } = source.source_config;

  // A `setup` source gets a tag but keeps the normal border, while `paused` and `error` also tint
  // the border, for example `#ef4444` at an opacity of 0.35 for an error. Both sheets stay in the
  // tree and are shown through `visible`.
  return (
    <Card style={status && source.status !== 'setup' && { borderColor: withAlpha(status.tint, 0.35) }}>
      <Row gap={12}>
        <SourceTile
          uri={asText(icon_url) ?? asText(asRecord(target_metadata).icon_url)}
          icon={lookUp(SOURCE_ICONS, source.source_type) ?? FileText}
        />
        <View style={styles.texts}>
          <Row gap={6}>
            <Text size={14} weight="semiBold" numberOfLines={1} style={styles.shrinks}>
              {title}
            </Text>
            {status ? <Tag label={text(status.label)} color={status.color} tint={status.tint} /> : null}
          </Row>
          <Text size={12} color="mutedForeground" align="start" numberOfLines={1}>
            {describeLiveSource(source, copy, now)}
          </Text>
          {source.last_error ? (
            <Row gap={4}>
              <Icon source={CircleAlert} size={12} color="destructive" />
              <Text size={12} color="destructive" numberOfLines={2} style={styles.shrinks}>
                {source.last_error}
              </Text>
            </Row>
          ) : null}
        </View>
        <IconButton
          icon={Ellipsis}
          size={32}
          iconSize={18}
          color="mutedForeground"
          label={text('a11y.sourceActions')}
          haptic="selection"
          busy={actions.isBusy}
          onPress={() => setMenu(true)}
        />
      </Row>
      <BottomSheet
        visible={hasMenu}
        onClose={() => setMenu(false)}
        title={title}
        titleLines={2}
        footer={<CancelButton />}
      >
        <SheetMenuRow
          icon={isPaused ? Play : Pause}
          label={text(isPaused ? 'live.resumeSync' : 'live.pauseSync')}
          onPress={actions.togglePause}
        />
        <SheetMenuRow icon={RefreshCw} label={text('live.syncNow')} onPress={actions.sync} />
        <SheetMenuRow
          icon={Clock}
          label={text('live.changeFrequency')}
          description={schedule(source.schedule_interval, 'short')}
          onPress={() => setSchedules(true)}
        />
        <SheetMenuRow
          destructive
          icon={Trash2}
          label={text('action.remove')}
          onPress={actions.confirmRemoval}
        />
      </BottomSheet>
      <BottomSheet
        visible={hasSchedules}
        onClose={() => setSchedules(false)}
        title={text('live.frequency')}
        footer={<CancelButton />}
      >
        {SCHEDULES.map((value) => (
          <SheetMenuRow
            key={value}
            label={schedule(value, 'full')}
            selected={value === source.schedule_interval}
            onPress={() => actions.reschedule(value)}
          />
        ))}
      </BottomSheet>
    </Card>
  );
}

/**
 * A component of its own, so that `useSheetActions` runs inside the sheet whose footer it is.
 * `LiveSourceCard` sits above both sheets and could not call the hook for either of them.
 */
function CancelButton() {
  const { text } = useCopy(getContextDetailCopy);
  return <Button variant="secondary" label={text('action.cancel')} onPress={useSheetActions().close} />;
}

/**
 * `texts` takes the width left between the tile and the menu button. `shrinks` lets a long title
 * give way, since React Native doesn't shrink items by default and the title would otherwise push
 * the status tag out of the row.
 */
const styles = StyleSheet.create({ texts: { flex: 1, gap: 2 }, shrinks: { flexShrink: 1 } });
