/*
 * Lets the user pick web pages or apps as live sources for a project, choose how often they are
 * synced, and add them. The state of both tabs is held here, and the active tab decides whose
 * `targets` the footer counts and submits. A complete success closes the sheet, while any failure
 * keeps it open with a notice.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { SCHEDULES, type Schedule } from '@/contexts/data/liveSources';
import { useCopy } from '@/i18n/useCopy';
import { SectionLabel } from '@/projects/components/detail/DetailPieces';
import { addLiveSources } from '@/projects/data/addLiveSources';
import { Button } from '@/ui/controls/Button';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { AppSourceForm } from './AppSourceForm';
import { ProblemCard } from './sourceIcons';
import { useAppSources } from './useAppSources';
import { useWebSource, WebSourceForm } from './WebSourceForm';

/** Mount it for each opening, which then begins afresh. */
export function AddLiveSourceSheet({ projectId, onClose }: { projectId: string; onClose: () => void }) {
  const { text, schedule: scheduleLabel } = useCopy(getContextDetailCopy);
  // Both hooks run whichever tab is shown, so what they hold outlives a switch between the forms.
  const web = useWebSource(projectId);
  const apps = useAppSources();
  const [tab, setTab] = useState<'web' | 'service'>('web');
  const [schedule, setSchedule] = useState<Schedule>('6h');
  const [hasFailed, setFailed] = useState(false);
  const { targets } = tab === 'web' ? web : apps;

  // `addLiveSources` resolves to the targets that failed. If one of three apps fails, `keepOnly`
  // gets just that one and the next press sends it alone. On the web tab the targets are left as
  // they were.
  const [isAdding, add] = useSingleFlight(async () => {
    // Takes away the notice of the last try while this one runs.
    setFailed(false);
    const failed = await addLiveSources(projectId, targets, schedule);
    if (failed.length === 0) return onClose();
    // Or the next try would make the others twice.
    if (tab === 'service') apps.keepOnly(failed);
    setFailed(true);
  });

  // Shown once there is a target, or after a failure. With no target left the notice therefore
  // stays visible, but the button is disabled. The button names the count only from two targets
  // on.
  const footer = (
    <View style={styles.footer}>
      {hasFailed ? <ProblemCard message={text('source.failedCreate')} /> : null}
      <SectionLabel label={text('source.every')} />
      <SegmentedControl
        label={text('live.frequency')}
        options={SCHEDULES.map((value) => ({
          value,
          label: scheduleLabel(value, 'short'),
          accessibilityLabel: scheduleLabel(value, 'full'),
        }))}
        value={schedule}
        onChange={setSchedule}
      />
      <Button
        size="large"
        label={
          targets.length > 1 ? text('source.syncSources', { count: targets.length }) : text('source.add')
        }
        disabled={targets.length === 0}
        busy={isAdding}
        onPress={() => add()}
      />
    </View>
  );

  return (
    <BottomSheet
      visible
      avoidKeyboard
      height={0.92}
      title={text('source.addTitle')}
      onClose={onClose}
      contentStyle={styles.content}
      header={
        <SegmentedControl
          kind="tabs"
          label={text('source.addTitle')}
          options={[
            { value: 'web', label: text('source.web') },
            { value: 'service', label: text('source.apps') },
          ]}
          value={tab}
          onChange={setTab}
        />
      }
      footer={targets.length > 0 || hasFailed ? footer : null}
    >
      {tab === 'web' ? <WebSourceForm web={web} /> : <AppSourceForm projectId={projectId} apps={apps} />}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ content: { gap: 10, paddingHorizontal: 20 }, footer: { gap: 8 } });
