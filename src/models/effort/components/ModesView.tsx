/*
 * Lets the user choose an effort level or go on to the pages for editing and exploring models.
 * Choosing a level saves at once through `session.save`, with the sheet's `close` handed over as
 * the last argument, while the two rows at the bottom only change the session's `view`. Edits that
 * haven't been saved live in the session, so they outlast a visit to this page and can be saved
 * from it through the "custom" level.
 */
import Eye from 'lucide-react-native/icons/eye';
import Pencil from 'lucide-react-native/icons/pencil';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { type HarnessBenchChoices, startCustomSetup } from '@/models/effort/data/benchChoices';
import { getEffortCopy } from '@/models/effort/effort.copy';
import { getModelSetupSheetCopy } from '@/models/effort/modelSetup.copy';
import { EFFORT_LEVELS } from '@/models/stores/effortDial';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { Divider } from '@/ui/Divider';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { EFFORT_ICONS } from './effortIcons';
import type { SetupSession } from './useSetupSession';

/** The effort sheet's first page, which lists the levels. */
export function ModesView({ saved, session }: { saved: HarnessBenchChoices; session: SetupSession }) {
  const { colors } = useTheme();
  const effort = useCopy(getEffortCopy);
  const copy = useCopy(getModelSetupSheetCopy);
  const { close } = useSheetActions();
  // While a save runs, the levels and the edit row are disabled, so a second save or a new edit
  // can't start from here. Exploring stays possible, since it changes no setup.
  const { isSaving, workingCopy, change } = session;

  return (
    <ScrollView keyboardShouldPersistTaps="handled" bounces={false} contentContainerStyle={styles.content}>
      <Text size={13} color="mutedForeground" align="start" style={styles.subtitle}>
        {effort.subtitle}
      </Text>
      <View role="radiogroup" aria-label={effort.title}>
        {EFFORT_LEVELS.map((level) => {
          // Compared with the session's level and not with `saved`, so the mark follows what the
          // session holds.
          const isCurrent = level === session.level;
          // With `null`, only the level is saved.
          const edits = level === 'custom' ? session.edits : null;
          // Pressing the current level just closes the sheet, as there is nothing to save. The
          // exception is "custom" with edits: it is saved even when it is already current, or the
          // edits would be lost. For example, with "custom" current and edits present, `isCurrent
          // && !edits` is false and the save runs; pressing "quality" then passes null and leaves
          // the edits out.
          return (
            <ListRow
              key={level}
              icon={
                <Icon
                  source={EFFORT_ICONS[level]}
                  size={20}
                  color={isCurrent ? 'primary' : 'mutedForeground'}
                />
              }
              label={effort.labels[level]}
              description={effort.hints[level]}
              selected={isCurrent}
              disabled={isSaving}
              onPress={() => (isCurrent && !edits ? close() : session.save(edits, level, close))}
              style={[styles.level, isCurrent && { backgroundColor: withAlpha(colors.primary, 0.08) }]}
            />
          );
        })}
      </View>
      <View style={styles.divider}>
        <Divider inset={12} />
      </View>
      <ListRow
        icon={Pencil}
        label={copy.editModels}
        chevron
        disabled={isSaving}
        // Continues with the unsaved setup, or begins with a copy of the saved one.
        onPress={() =>
          change(
            workingCopy
              ? { view: 'edit' }
              : { view: 'edit', workingCopy: startCustomSetup(saved), editedFrom: saved },
          )
        }
      />
      <ListRow icon={Eye} label={copy.exploreModels} chevron onPress={() => change({ view: 'explore' })} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 8 },
  subtitle: { paddingHorizontal: 12, paddingBottom: 12 },
  level: { minHeight: 60 },
  divider: { marginVertical: 8 },
});
