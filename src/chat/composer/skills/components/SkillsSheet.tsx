/*
 * Builds the sheet in which skills are armed for the next message and drafts are saved or
 * discarded. It reads the catalogue through `useSkills` and shows either the list or the review of
 * one draft, depending on a single id in its state. Arming goes straight to the `next` store, to
 * which the skill rows subscribe. Saving and discarding run as mutations, and their success leads
 * back to the list.
 */
import WandSparkles from 'lucide-react-native/icons/wand-sparkles';
import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { MAX_ARMED_SKILLS } from '@/chat/composer/data/nextMessage';
import { type NextMessageStore, toggleArmedSkill } from '@/chat/composer/stores/nextMessage';
import { useCopy } from '@/i18n/useCopy';
import { getUserFacingErrorMessage } from '@/services/apiErrors';
import { useStore } from '@/services/createStore';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { ListFailure, ListSpinner } from '@/ui/list/ListStates';
import { SheetHeader } from '@/ui/sheet/BottomSheet';
import { SheetFrame } from '@/ui/sheet/SheetFrame';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { getComposerSkillsCopy } from '../composerSkills.copy';
import { revisesSkillName, type SkillRecord } from '../data/skillRecord';
import { useSkills } from '../data/skills';
import { type DraftProps, SkillDraftReview, SkillDraftRow } from './SkillDraftViews';

type Props = { next: NextMessageStore; visible: boolean; onClose: () => void; onCreate: () => void };

/** Lets the user select skills (instructions for the assistant) for the next message, and save or discard drafts. */
export function SkillsSheet({ next, visible, onClose, onCreate }: Props) {
  const window = useWindowDimensions();
  const copy = useCopy(getComposerSkillsCopy);
  // `visible` is the query's `enabled` flag, so a closed sheet doesn't load the catalogue by
  // itself. `source` keeps the rest, such as the loading and error flags and `refetch`.
  const { catalog, live: savedSkills, drafts, accept, remove, ...source } = useSkills(visible);
  const [reviewedId, setReviewedId] = useState<string | null>(null);
  // Makes the sheet open with the list next time. As this sets state during rendering, the check
  // of `reviewedId` is needed: without it, a closed sheet would render again without end.
  if (!visible && reviewedId) setReviewedId(null);

  // Counts only what the list can show. A catalogue that holds nothing but disabled skills is
  // empty too.
  const isEmpty = savedSkills.length + drafts.length === 0;
  // Looked up in each render, so the review closes by itself when a reload no longer contains the
  // draft, even if `reviewedId` is still set.
  const reviewed = drafts.find(({ id }) => id === reviewedId);
  // An error stays until its own mutation runs again. If both have failed, the one from saving is
  // shown.
  const failure = accept.error
    ? getUserFacingErrorMessage(accept.error, copy.saveFailed)
    : remove.error && getUserFacingErrorMessage(remove.error, copy.discardFailed);
  const backToList = () => setReviewedId(null);
  // `busy` covers both mutations and isn't tied to a draft: while one draft is being saved, the
  // buttons of the others are disabled as well.
  const propsOf = (draft: SkillRecord): DraftProps => ({
    draft,
    revises: revisesSkillName(draft, catalog),
    busy: accept.isPending || remove.isPending,
    // This callback runs after the `onSuccess` in `useSkills`, which waits for the reload. The
    // review therefore stays until the catalogue is up to date, and stays open if the request
    // fails.
    onSave: () => accept.mutate(draft.id, { onSuccess: backToList }),
    onDiscard: () => remove.mutate(draft.id, { onSuccess: backToList }),
  });

  const list = (
    <ScrollView keyboardShouldPersistTaps="handled" style={styles.list} contentContainerStyle={styles.rows}>
      {drafts.length > 0 && (
        <Text size={12} weight="semiBold" color="warning" align="start" style={styles.inset}>
          {copy.waiting}
        </Text>
      )}
      {drafts.map((draft) => (
        <SkillDraftRow key={draft.id} {...propsOf(draft)} onReview={() => setReviewedId(draft.id)} />
      ))}
      {failure ? (
        <Text role="alert" size={13} color="destructive" align="start" style={styles.inset}>
          {failure}
        </Text>
      ) : null}
      {savedSkills.map((skill) => (
        <SkillRow key={skill.id} next={next} skill={skill} />
      ))}
      {isEmpty && (
        <Text size={14} lineHeight={20} color="mutedForeground" align="center" style={styles.state}>
          {copy.empty}
        </Text>
      )}
    </ScrollView>
  );

  // A failed load replaces the list only if there is nothing to show; skills from an earlier load
  // stay visible. `CreateRow` is outside that choice, so it can be used during loading and after a
  // failure.
  return (
    <SheetFrame
      visible={visible}
      onClose={onClose}
      label={copy.title}
      opensWithFade
      managesHeight={false}
      style={{ maxHeight: 0.72 * window.height }}
    >
      <SheetHeader title={copy.title} description={reviewed ? undefined : copy.hint(MAX_ARMED_SKILLS)} />
      <View style={styles.content}>
        {reviewed ? (
          <SkillDraftReview {...propsOf(reviewed)} onBack={backToList} />
        ) : (
          <>
            {source.isLoading ? (
              <ListSpinner />
            ) : source.isError && isEmpty ? (
              <ListFailure source={source} failedAction="load" />
            ) : (
              list
            )}
            <CreateRow onCreate={onCreate} />
          </>
        )}
      </View>
    </SheetFrame>
  );
}

/**
 * The limit disables only rows that aren't armed. An armed row can still be pressed, as otherwise
 * a user who has reached the limit couldn't swap one skill for another.
 */
function SkillRow({ next, skill }: { next: NextMessageStore; skill: SkillRecord }) {
  const { id, name, description } = skill;
  const { colors } = useTheme();
  const armed = useStore(next, ({ skills }) => skills);
  const isArmed = armed.some((one) => one.id === id);
  return (
    <ListRow
      role="button"
      label={name}
      description={description}
      descriptionProps={{ numberOfLines: 2 }}
      selected={isArmed}
      disabled={!isArmed && armed.length >= MAX_ARMED_SKILLS}
      onPress={() => toggleArmedSkill(next, { id, name })}
      style={isArmed && { backgroundColor: withAlpha(colors.primary, 0.12) }}
    />
  );
}

function CreateRow({ onCreate }: Pick<Props, 'onCreate'>) {
  const { colors } = useTheme();
  const copy = useCopy(getComposerSkillsCopy);
  const { select } = useSheetActions();
  return (
    <ListRow
      icon={<Icon source={WandSparkles} size={20} color="primary" />}
      label={copy.create}
      accessibilityLabel={copy.create}
      description={copy.createHint}
      labelProps={{ color: 'primary', weight: 'semiBold' }}
      onPress={() => select(onCreate)}
      style={[styles.create, { borderColor: withAlpha(colors.primary, 0.4) }]}
    />
  );
}

/**
 * Both `content` and `list` may shrink, because the frame can be lower than their content. In a
 * window 500 high, the frame gets at most 360, header included, so the list has to give way and
 * scroll.
 */
const styles = StyleSheet.create({
  content: { flexShrink: 1, paddingHorizontal: 8 },
  list: { maxHeight: 360, flexGrow: 0, flexShrink: 1 },
  rows: { gap: 6, paddingVertical: 4 },
  inset: { paddingHorizontal: 12 },
  state: { padding: 24 },
  create: { marginTop: 10, paddingVertical: 12, borderWidth: 1, borderStyle: 'dashed' },
});
