/*
 * Shows the sheet for adding live sources to a context, either from a web address or from a
 * connected app. The state of both tabs is held in the sheet, so switching tabs doesn't lose an
 * address or a selection. The visible tab supplies the targets, and both tabs share the schedule
 * and the button. Adding closes the sheet after a full success; otherwise the sheet stays open
 * with a message and whatever still needs to be added.
 */
import { useEffect, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { SectionHeading } from '@/contexts/components/own/DetailPieces';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { addLiveSources } from '@/contexts/data/live/addLiveSources';
import { SCHEDULES, type Schedule } from '@/contexts/data/live/liveSources';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import type { ContextId } from '@/services/ids';
import { Button } from '@/ui/controls/Button';
import { UnderlinedTabs } from '@/ui/controls/UnderlinedTabs';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { AppSourceForm } from './AppSourceForm';
import { FilledChip, ProblemCard } from './sourcePieces';
import { useAppSources } from './useAppSources';
import { useWebSource, WebSourceForm } from './WebSourceForm';

/**
 * Adds external pages or files, which the service then reads regularly. Mount this anew for each opening, so that only
 * an unsent address remains.
 */
export function AddLiveSourceSheet({ projectId, onClose }: { projectId: ContextId; onClose: () => void }) {
  const { text, schedule: scheduleLabel } = useCopy(getContextDetailCopy);
  const web = useWebSource(projectId);
  const apps = useAppSources();
  const [tab, setTab] = useState<'web' | 'service'>('web');
  const [schedule, setSchedule] = useState<Schedule>('6h');
  const [hasFailed, setFailed] = useState(false);
  // Only the visible tab's targets are added. With an address entered and two files selected,
  // pressing the button on the apps tab adds the two files and leaves the address alone.
  const { targets } = tab === 'web' ? web : apps;

  // Scrolls to the result of checking an address, which the keyboard or the footer would hide.
  const body = useRef<ScrollView>(null);
  const hasResult = web.validation.isSuccess || web.validation.isError;
  // Depending on the boolean means this scrolls when a result appears, not on every render. The
  // animation frame gives the result time to be laid out, since scrolling earlier would stop at
  // the old end of the content.
  useEffect(() => {
    if (hasResult) requestAnimationFrame(() => body.current?.scrollToEnd());
  }, [hasResult]);

  const isStillOpen = useIsStillActive();
  // `addLiveSources` returns its failures as a list, but `web.save` recognises a failure by an
  // exception. The first failure's error is therefore thrown, and without that a page that wasn't
  // added would count as saved.
  const addPage = () =>
    web.save(
      async () => {
        const [failure] = await addLiveSources(projectId, targets, schedule);
        if (failure) throw failure.error;
      },
      () => text('source.failedCreate'),
    );

  // Some items may be added and others not. If one of three fails, the selection shrinks to that
  // one, the result is false, and the next press sends only what is left.
  async function addItems() {
    const failures = await addLiveSources(projectId, targets, schedule);
    // Keeps only the failed items, as a retry would add the others a second time.
    apps.keepOnly(failures.map(({ target }) => target));
    // `web.save` shows such an alert itself.
    if (failures.length > 0 && !isStillOpen())
      showAlert(text('source.failedCreate'), undefined, undefined, { isUnexpected: true });
    return failures.length === 0;
  }

  // Both paths return true only when everything was added. The earlier message is cleared first,
  // so a retry doesn't run beneath it. If the sheet has gone in the meantime, neither `onClose`
  // nor the failure state is touched.
  const [isAdding, add] = useSingleFlight(async () => {
    setFailed(false);
    const isAdded = await (tab === 'web' ? addPage() : addItems());
    if (!isStillOpen()) return;
    if (isAdded) onClose();
    else setFailed(true);
  });

  // The footer appears as soon as either tab has a target, while the button counts only the
  // visible tab. It can therefore be shown but disabled after a switch to the other tab. It also
  // stays for a failure message when no targets are left.
  const footer = (
    <View style={styles.footer}>
      {hasFailed ? <ProblemCard message={text('source.failedCreate')} /> : null}
      <SectionHeading label={text('source.every')} />
      <Row role="radiogroup" aria-label={text('live.frequency')} gap={6} style={styles.schedules}>
        {SCHEDULES.map((value) => (
          <FilledChip
            key={value}
            role="radio"
            label={scheduleLabel(value, 'short')}
            accessibilityLabel={scheduleLabel(value, 'full')}
            selected={value === schedule}
            onPress={() => setSchedule(value)}
            style={styles.schedule}
          />
        ))}
      </Row>
      <Button
        size="large"
        label={
          targets.length > 1 ? text('source.syncSources', { count: targets.length }) : text('source.add')
        }
        disabled={targets.length === 0}
        busy={isAdding || web.isSaving}
        onPress={() => add()}
      />
    </View>
  );

  // An address counts as unsaved once it contains more than spaces, and so does any selected item.
  // While items are being added nothing counts as unsaved, because the input is already on its
  // way.
  return (
    <BottomSheet
      visible
      avoidKeyboard
      unsaved={!isAdding && (web.input.url.trim() !== '' || apps.selection.length > 0)}
      height={0.92}
      title={text('source.addTitle')}
      onDiscard={web.discard}
      onClose={onClose}
      contentStyle={styles.content}
      scrollRef={body}
      header={
        <View style={styles.tabs}>
          <UnderlinedTabs
            tabs={[
              { key: 'web', label: text('source.web') },
              { key: 'service', label: text('source.apps') },
            ]}
            value={tab}
            chosenColor="primary"
            onChange={setTab}
          />
        </View>
      }
      footer={web.targets.length + apps.targets.length > 0 || hasFailed ? footer : null}
    >
      {tab === 'web' ? <WebSourceForm web={web} /> : <AppSourceForm projectId={projectId} apps={apps} />}
    </BottomSheet>
  );
}

/**
 * The negative margin of the tabs cancels a 20 point inset, so their underline reaches the edges
 * of the sheet.
 */
const styles = StyleSheet.create({
  content: { gap: 10, paddingHorizontal: 20 },
  footer: { gap: 8 },
  tabs: { marginHorizontal: -20 },
  schedules: { flexWrap: 'wrap' },
  schedule: { flexGrow: 1, paddingHorizontal: 10 },
});
