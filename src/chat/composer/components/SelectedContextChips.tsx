/*
 * Turns the selected contexts, meetings and people into one list of sources and shows it as a
 * strip of chips. A press on a chip opens a sheet with the whole list, where sources can be
 * removed. The strip holds only whether the sheet is open; the selection belongs to the caller and
 * changes through `onRemove`.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import Database from 'lucide-react-native/icons/database';
import Globe from 'lucide-react-native/icons/globe';
import Users from 'lucide-react-native/icons/users';
import Video from 'lucide-react-native/icons/video';
import { useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import { ALL_MEETINGS_ID, type ScopeLists } from '@/chat/data/chatScope';
import { type ChatChromeCopy, getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { Chip } from '@/ui/controls/Chip';
import { lazySheet } from '@/ui/lazyPart';
import { Row } from '@/ui/Row';
import type { Source } from './SourcesSheet';

/**
 * Loaded lazily. `Source` is imported as a type only, so that import doesn't load the sheet's
 * module.
 */
const SourcesSheet = lazySheet(() => import('./SourcesSheet'), 'SourcesSheet');

const SHOWN = 2;

type Props = {
  scope: ScopeLists;
  /** Called when the sheet with all sources opens. */
  onOpen: () => void;
  onRemove: (list: keyof ScopeLists, id: string) => void;
};

/**
 * The order decides which sources get a chip with a name: contexts first, then meetings, then
 * people. The id for all meetings stands for no single meeting, so it gets a text of its own
 * instead of a title.
 */
const listSources = ({ contexts, meetings, people }: ScopeLists, copy: ChatChromeCopy): Source[] => [
  ...contexts.map(
    ({ id, name, documentCount }): Source => ({
      list: 'contexts',
      id,
      name,
      icon: Database,
      detail: documentCount > 0 ? copy.documents(documentCount) : null,
    }),
  ),
  ...meetings.map(
    ({ id, title }): Source =>
      id === ALL_MEETINGS_ID
        ? { list: 'meetings', id, name: copy.allMeetings, icon: Globe }
        : { list: 'meetings', id, name: title, icon: Video },
  ),
  ...people.map(({ id, displayName }): Source => ({ list: 'people', id, name: displayName, icon: Users })),
];

/** Shows the sources for the next turns: two by name, and the number of the others. */
export function SelectedContextChips({ scope, onOpen, onRemove }: Props) {
  const { formatNumber } = useLocalization();
  const copy = useCopy(getComposerDetailCopy);
  const sources = listSources(scope, useCopy(getIosChatChromeCopy));
  const [isOpen, setOpen] = useState(false);
  // Removing the last source in the sheet leaves `isOpen` set. Without this reset, the sheet would
  // open by itself as soon as another source is selected.
  if (isOpen && sources.length === 0) setOpen(false);
  if (sources.length === 0) return null;

  // Zero or negative if every source has its own chip: 1 source gives -1, and 5 give 3, shown as
  // "+3". Screen readers get the total, 5.
  const others = sources.length - SHOWN;
  const open = () => {
    Keyboard.dismiss();
    onOpen();
    setOpen(true);
  };

  return (
    <Row gap={6} style={styles.strip}>
      {sources.slice(0, SHOWN).map(({ list, id, name, icon }) => (
        <Chip
          key={`${list}:${id}`}
          icon={icon}
          trailingIcon={others > 0 ? null : ChevronDown}
          label={name}
          accessibilityLabel={`${copy.sources}: ${name}`}
          expanded={isOpen}
          onPress={open}
          style={styles.chip}
        />
      ))}
      {others > 0 && (
        <Chip
          label={`+${formatNumber(others)}`}
          accessibilityLabel={`${copy.more}: ${formatNumber(sources.length)}`}
          onPress={open}
        />
      )}
      <SourcesSheet visible={isOpen} onClose={() => setOpen(false)} sources={sources} onRemove={onRemove} />
    </Row>
  );
}

/**
 * With "box-none", touches between the chips pass through the strip.
 */
const styles = StyleSheet.create({
  strip: { paddingHorizontal: 12, paddingTop: 8, pointerEvents: 'box-none' },
  chip: { flexShrink: 1, paddingHorizontal: 12 },
});
