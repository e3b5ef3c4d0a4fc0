/*
 * Draws the first page of the composer's tools: a summary of what goes with the message, settings,
 * things to add and places to open. Apart from the connection counts, which it queries itself, its
 * values come in through the props, and changes go out through their callbacks. Some rows open
 * another page of the sheet through `onOpenPage`; others go through the local `select`, which
 * reports the choice and leaves the action to the sheet.
 */
import ChefHat from 'lucide-react-native/icons/chef-hat';
import FolderOpen from 'lucide-react-native/icons/folder-open';
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import MessageCircleQuestionMark from 'lucide-react-native/icons/message-circle-question-mark';
import Paperclip from 'lucide-react-native/icons/paperclip';
import Plug from 'lucide-react-native/icons/plug';
import Sparkles from 'lucide-react-native/icons/sparkles';
import WandSparkles from 'lucide-react-native/icons/wand-sparkles';
import { ScrollView, StyleSheet, View } from 'react-native';
import { getComposerSkillsCopy } from '@/chat/composer/skills/composerSkills.copy';
import { DEFAULT_PLAN_INTERVIEW_DEPTH, PLAN_INTERVIEW_DEPTHS } from '@/chat/composer/stores/interviewDepth';
import { countScope, type ScopeLists } from '@/chat/data/chatScope';
import { composerTexts } from '@/i18n/composerTexts.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { useConnectionCounts } from '@/marketplace/data/connectionsQuery';
import { getModeLabelsCopy } from '@/models/modes/modeLabels.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { getComposerToolsSheetCopy } from '../composerToolsSheet.copy';
import { describeSending } from '../data/sendingWith';
import type { ToolsDestinations, ToolsPage, TurnChoices } from '../data/toolsSheet.types';
import { ToolsSectionLabel, ToolsSegmentedControl } from './ToolsBlocks';
import { ToolsNavRow, ToolsSettingRow } from './ToolsRows';

/**
 * In `turn`, `planDepth` and `expansion` may be absent, and their rows are then left out. The mode
 * row is there in either case.
 */
type Props = {
  turn: TurnChoices;
  scope: ScopeLists;
  destinations: ToolsDestinations;
  /** Called when the user chooses something, before the sheet closes. */
  onChoose: () => void;
  onOpenPage: (page: ToolsPage) => void;
};

export function RootPage({ turn, scope, destinations, onChoose, onOpenPage }: Props) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const ui = useIosUiCopy(composerTexts);
  const copy = useCopy(getComposerToolsSheetCopy);
  const modeCopy = useCopy(getModeLabelsCopy);
  const skillsCopy = useCopy(getComposerSkillsCopy);
  const sheet = useSheetActions();
  // For rows that lead out of the sheet. `onChoose` comes first, as it has to be called before the
  // sheet closes. Rows that open another page don't come through here, so moving between pages
  // isn't reported as a choice.
  function select(action: () => void) {
    onChoose();
    sheet.select(action);
  }
  // The counts here and below are shown only above 0. `count > 0 && text` gives `false` for 0,
  // which the row skips; `count && text` would give the number 0, which the type of `meta` doesn't
  // allow.
  const { connectedCount, pendingCount } = useConnectionCounts();
  const skills = turn.skillCount;
  const sources = countScope(scope);
  const files = turn.attachmentCount;
  // Serves as the text and as the condition for the box at the top, which is left out when this is
  // empty.
  const sending = describeSending(turn, scope, t);
  // Taken out as constants, so that a check on them still holds inside the press handlers. Without
  // `onAttachPress` the row stays but is disabled; without `onOpenProjects` the row is gone.
  const { onAttachPress, onOpenProjects } = destinations;

  return (
    <ScrollView keyboardShouldPersistTaps="handled" style={styles.page} bounces={false}>
      {sending ? (
        <View style={[styles.sending, { backgroundColor: colors.inputSurface }]}>
          <Text size={11} color="mutedForeground" align="start">
            {copy.sendingWith}
          </Text>
          <Text size={14} weight="medium" align="start">
            {sending}
          </Text>
        </View>
      ) : null}

      {(turn.planDepth || turn.expansion) && <ToolsSectionLabel>{modeCopy.forThisMessage}</ToolsSectionLabel>}
      {turn.planDepth && <PlanDepthRow {...turn.planDepth} />}
      <ToolsNavRow
        icon={Sparkles}
        label={modeCopy.title}
        meta={turn.modeLabel}
        haptic="selection"
        onPress={() => onOpenPage('mode')}
      />
      {turn.expansion && <ExpansionRow {...turn.expansion} />}

      <ToolsSectionLabel>{copy.add}</ToolsSectionLabel>
      <ToolsNavRow
        icon={Paperclip}
        label={t('composerTools.attachFiles')}
        meta={files > 0 && t('composerTools.attachCount', { count: files })}
        active={files > 0}
        affordance="plus"
        disabled={!onAttachPress}
        onPress={() => onAttachPress && select(onAttachPress)}
      />
      <ToolsNavRow
        showDivider
        icon={FolderOpen}
        label={t('sidebar.context')}
        meta={sources > 0 && t('composerTools.activeSources', { count: sources })}
        active={sources > 0}
        onPress={() => onOpenPage('context')}
      />
      {onOpenProjects && (
        // These projects are files that the assistant has made, not contexts.
        <ToolsNavRow
          showDivider
          icon={FolderOpen}
          label={ui('Projects')}
          meta={ui('Attach existing files and apps')}
          onPress={() => select(onOpenProjects)}
        />
      )}
      <ToolsNavRow
        showDivider
        icon={GraduationCap}
        label={skillsCopy.title}
        meta={skills > 0 && skillsCopy.armed(skills)}
        active={skills > 0}
        affordance="plus"
        onPress={() => select(destinations.onOpenSkills)}
      />

      <ToolsSectionLabel>{copy.open}</ToolsSectionLabel>
      <ToolsNavRow icon={ChefHat} label={t('navigation.recipes')} onPress={() => onOpenPage('recipes')} />
      <ToolsNavRow
        showDivider
        icon={Plug}
        label={t('composerTools.connectedTools')}
        meta={connectedCount > 0 && copy.connected(connectedCount)}
        alert={pendingCount > 0 && copy.pending(pendingCount)}
        affordance="external"
        onPress={() => select(destinations.onOpenConnectedTools)}
      />
    </ScrollView>
  );
}

/**
 * Gets `planDepth` spread into its props. The default depth counts as neutral: the row has no
 * coloured line and the selected segment has the neutral colours. Another depth gets the line and
 * the primary colour. The texts are looked up by depth, so a new depth needs an entry in both
 * `planLabels` and `planBlurbs`.
 */
function PlanDepthRow({ value, onChange }: NonNullable<TurnChoices['planDepth']>) {
  const { beforeIPlan, planLabels, planBlurbs } = useCopy(getComposerToolsSheetCopy);
  return (
    <ToolsSettingRow
      icon={MessageCircleQuestionMark}
      label={beforeIPlan}
      meta={planLabels[value]}
      note={planBlurbs[value]}
      active={value !== DEFAULT_PLAN_INTERVIEW_DEPTH}
    >
      <ToolsSegmentedControl
        label={beforeIPlan}
        options={PLAN_INTERVIEW_DEPTHS.map((depth) => ({ value: depth, label: planLabels[depth] }))}
        value={value}
        neutralValue={DEFAULT_PLAN_INTERVIEW_DEPTH}
        onChange={onChange}
      />
    </ToolsSettingRow>
  );
}

/**
 * The setting is a boolean but the segments need strings, so it becomes 'on' or 'off' for the
 * control and is turned back in `onChange`. Choosing 'off' while `isOn` is true calls
 * `onChange(false)`, and the row loses its coloured line once the parent passes the new value.
 */
function ExpansionRow({ value: isOn, onChange }: NonNullable<TurnChoices['expansion']>) {
  const { t } = useLocalization();
  const label = t('composerTools.autoExpandMediaPrompt');
  return (
    <ToolsSettingRow
      icon={WandSparkles}
      label={label}
      note={t(isOn ? 'composerTools.autoExpandEnabled' : 'composerTools.autoExpandDisabled')}
      active={isOn}
    >
      <ToolsSegmentedControl
        label={label}
        options={[
          { value: 'off', label: t('composerTools.off') },
          { value: 'on', label: t('composerTools.on') },
        ]}
        value={isOn ? 'on' : 'off'}
        neutralValue="off"
        onChange={(choice) => onChange(choice === 'on')}
      />
    </ToolsSettingRow>
  );
}

/**
 * The page is as tall as its content, and shrinks and scrolls when the sheet has less room than
 * that.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 0, flexShrink: 1 },
  sending: {
    gap: 2,
    marginHorizontal: 16,
    marginBottom: 6,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 14,
  },
});
