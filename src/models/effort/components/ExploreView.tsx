/*
 * Previews the models that an effort level uses, without choosing that level. The tabs pass only
 * `exploreLevel` to `session.change`, and that level picks the entry of `bench.mainModels` from
 * which all the model rows are built. The note under the tabs names `session.level` instead, so
 * the user can still tell which level is set while looking at another.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import type { HarnessBench, NamedModel } from '@/models/effort/data/parseHarnessBench';
import { getEffortCopy } from '@/models/effort/effort.copy';
import { getModelSetupSheetCopy } from '@/models/effort/modelSetup.copy';
import { EFFORT_LEVELS } from '@/models/stores/effortDial';
import { ListRow } from '@/ui/controls/ListRow';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Text } from '@/ui/controls/Text';
import { DetailsButton } from './DetailsButton';
import { SETUP_TABS, type SetupSession } from './useSetupSession';

/** Shows which models each effort level uses. */
export function ExploreView({ bench, session }: { bench: HarnessBench; session: SetupSession }) {
  const effort = useCopy(getEffortCopy);
  const copy = useCopy(getModelSetupSheetCopy);
  // This entry is used in two ways: its own `label` and `model` fill the main model's row, and its
  // `media` list is searched for the other rows.
  const models = bench.mainModels[session.exploreLevel];

  // `entry` is undefined when `media` has nothing for a tab's capability. The row then still
  // appears, with the "unavailable" text and the caption as the name for its details button. An
  // entry without a label shows its model ID. Captions double as React keys, so they must differ
  // between rows.
  const modelRow = (caption: string, entry?: NamedModel) => (
    <ListRow
      key={caption}
      label={caption}
      labelProps={{ size: 12, weight: 'regular', color: 'mutedForeground' }}
      description={entry?.label ?? entry?.model ?? copy.unavailable}
      descriptionProps={{ size: 15, weight: 'medium', color: 'foreground' }}
      trailing={
        <DetailsButton name={entry?.label ?? caption} modelId={entry?.model} onShow={session.showDetails} />
      }
      style={styles.row}
    />
  );

  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <SegmentedControl
        kind="tabs"
        label={effort.title}
        options={EFFORT_LEVELS.map((value) => ({ value, label: effort.labels[value] }))}
        value={session.exploreLevel}
        onChange={(exploreLevel) => session.change({ exploreLevel })}
        segmentProps={() => ({ numberOfLines: 1, style: styles.tab })}
      />
      <Text size={12} color="mutedForeground" align="start" style={styles.note}>
        {copy.previewOnly(effort.labels[session.level])}
      </Text>
      {modelRow(copy.mainModel, models)}
      <Text role="heading" size={13} weight="semiBold" align="start" style={styles.note}>
        {copy.creativeModels}
      </Text>
      {
        // The first tab is for text, whose model is shown above.
        SETUP_TABS.slice(1).map((tab) =>
          modelRow(
            copy.tabs[tab],
            models.media.find(({ capability }) => capability === tab),
          ),
        )
      }
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 20, paddingTop: 8 },
  // Gives longer names more room.
  tab: { flexBasis: 'auto', paddingHorizontal: 2 },
  note: { paddingTop: 12, paddingBottom: 4 },
  row: { paddingHorizontal: 0 },
});
