/*
 * Draws the editor for a custom choice of models: tabs for the kinds of job, the rows of the open
 * tab, and a footer to cancel or save. It holds no state of its own: the choices come in as a
 * prop, and the tab, the view and the picker are changed through `session.change`. The rows need a
 * finished check, since they are built from its outcome as well as from the choices. Pressing a
 * row asks the session for a picker, which the sheet shows in place of this view.
 */
import Image from 'lucide-react-native/icons/image';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Mic from 'lucide-react-native/icons/mic';
import Music from 'lucide-react-native/icons/music';
import Video from 'lucide-react-native/icons/video';
import WandSparkles from 'lucide-react-native/icons/wand-sparkles';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import type { HarnessBenchChoices, MediaCapability } from '@/models/effort/data/benchChoices';
import { findMainModel } from '@/models/effort/data/harnessBench';
import {
  findMediaJob,
  mainModelRows,
  mediaJobTitle,
  mediaRows,
  type PickerRequest,
  type Setup,
} from '@/models/effort/data/jobRows';
import type { HarnessBench } from '@/models/effort/data/parseHarnessBench';
import { getModelSetupSheetCopy } from '@/models/effort/modelSetup.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { DetailsButton } from './DetailsButton';
import { JobCard } from './JobCard';
import { SETUP_TABS, type SetupSession } from './useSetupSession';

/**
 * The values of `SETUP_TABS` are looked up here, so a new tab needs an icon too. `imageEdit` is
 * also used for the second card on the image tab.
 */
const JOB_ICONS = {
  text: MessageSquare,
  image: Image,
  imageEdit: WandSparkles,
  video: Video,
  music: Music,
  speech: Mic,
};

type Props = { bench: HarnessBench; choices: HarnessBenchChoices; session: SetupSession };

/**
 * Edits the effort level "Custom", for which the user chooses the models. Nothing is saved until they confirm. `bench`
 * has the available models, and `choices` the chosen ones. `session.check` asks the service which models it would then
 * use (`outcome`).
 */
export function EditView({ bench, choices, session }: Props) {
  const { colors } = useTheme();
  const copy = useCopy(getModelSetupSheetCopy);
  const { close } = useSheetActions();
  // The status of `check` decides what is under the tabs: a button to retry, a spinner or the
  // rows. Saving needs the status "checked", so choices that the service hasn't answered for yet
  // can't be confirmed.
  const { isSaving, check, change } = session;

  // Cancelling resets `view` and `workingCopy` in one change, which drops the edits and leads back
  // to the first page. Confirming passes the choices on with the level "custom", and hands over
  // `close` for the session to call.
  return (
    <>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <SegmentedControl
          kind="tabs"
          label={copy.editModels}
          options={SETUP_TABS.map((value) => ({ value, label: copy.tabs[value], icon: JOB_ICONS[value] }))}
          value={session.tab}
          onChange={(tab) => change({ tab })}
          segmentProps={() => ({ iconSize: 17, textSize: 11, numberOfLines: 1, style: styles.tab })}
        />
        <Text size={12} color="mutedForeground" align="start">
          {copy.editIntro}
        </Text>
        {check.status === 'failed' && (
          <Button
            label={copy.checkFailed}
            variant="plain"
            color="destructive"
            weight="medium"
            onPress={check.retry}
          />
        )}
        {check.status === 'busy' && (
          <View style={styles.checking}>
            <ActivityIndicator color={colors.primary} accessibilityLabel={copy.checking} />
          </View>
        )}
        {check.status === 'checked' && (
          <Jobs setup={{ choices, outcome: check.result, options: bench.options, copy }} session={session} />
        )}
      </ScrollView>
      <Row style={[styles.footer, { borderColor: colors.border }]}>
        <Button
          label={copy.cancel}
          variant="secondary"
          disabled={isSaving}
          onPress={() => change({ view: 'modes', workingCopy: null })}
          style={styles.action}
        />
        <Button
          label={copy.useSetup}
          busy={isSaving}
          spinnerReplaces="content"
          disabled={isSaving || check.status !== 'checked'}
          disabledOpacity={0.45}
          onPress={() => session.save(choices, 'custom', close)}
          style={styles.action}
        />
      </Row>
    </>
  );
}

/**
 * Rendered only once the check has a result, so `outcome` can be read here without a test for
 * null.
 */
function Jobs({ setup, session }: { setup: Setup; session: SetupSession }) {
  const { copy, outcome } = setup;
  const { tab } = session;
  // Each picker starts with an empty search. None opens during a save, so that the choices aren't
  // edited from here while they are being stored.
  const openPicker = (request: PickerRequest) => {
    if (!session.isSaving) session.change({ picker: { ...request, query: '' } });
  };
  // The last row opens the details of this job's model.
  const job = tab === 'text' ? findMainModel(outcome.preview.roles) : findMediaJob(outcome, tab);

  // A job that is switched off gets a short text instead of rows, so no model can be picked for
  // it. If the outcome has no such job at all, `?.off` is undefined and the card is still shown.
  const mediaCard = (capability: MediaCapability) =>
    findMediaJob(outcome, capability)?.off ? (
      <Text size={13} color="mutedForeground" align="start">
        {copy.notOffered}
      </Text>
    ) : (
      <JobCard
        icon={JOB_ICONS[capability]}
        title={mediaJobTitle(copy, capability)}
        rows={mediaRows(setup, capability)}
        onOpen={openPicker}
      />
    );

  // The text tab shows the main model, and any other tab is itself the media capability to show.
  // The image tab adds a card for editing images, but `job` follows the tab, so the last row is
  // about the model that makes images. If the job or its model is missing, `DetailsButton` gets no
  // id and is disabled.
  return (
    <>
      {tab === 'text' ? (
        <JobCard
          icon={JOB_ICONS.text}
          title={copy.driver.label}
          hint={copy.driver.hint}
          rows={mainModelRows(setup)}
          onOpen={openPicker}
        />
      ) : (
        mediaCard(tab)
      )}
      {tab === 'image' && (
        <>
          <Row style={styles.sectionLabel}>
            <Icon source={WandSparkles} size={14} color="mutedForeground" />
            <Text role="heading" size={12} weight="semiBold" color="mutedForeground">
              {copy.imageEditSection}
            </Text>
          </Row>
          {mediaCard('imageEdit')}
        </>
      )}
      <ListRow
        label={copy.aboutModel}
        labelProps={{ size: 14, weight: 'regular', color: 'mutedForeground' }}
        trailing={
          <DetailsButton name={copy.selectedModel} modelId={job?.model} onShow={session.showDetails} />
        }
        style={styles.about}
      />
    </>
  );
}

/**
 * Each footer button starts at a width of 150 and grows to fill the line. Two of them with the gap
 * of 10 and the padding of 40 need 350, so in a narrower sheet they wrap, one below the other.
 */
const styles = StyleSheet.create({
  content: { gap: 12, paddingHorizontal: 20, paddingTop: 8 },
  tab: { flexDirection: 'column', gap: 3, minHeight: 52, paddingHorizontal: 2 },
  checking: { padding: 48 },
  sectionLabel: { gap: 6, paddingTop: 4 },
  about: { paddingHorizontal: 4, paddingVertical: 0 },
  footer: {
    flexWrap: 'wrap',
    gap: 10,
    paddingHorizontal: 20,
    paddingTop: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  action: { flexGrow: 1, flexBasis: 150 },
});
