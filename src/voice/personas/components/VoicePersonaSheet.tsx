/*
 * Shows the personas in a sheet with a search field and category tabs, and passes the chosen one
 * to the parent before closing. The personas come from the shared query, while the search text and
 * the tab held here decide which rows are made from them. Cards report presses back to the sheet,
 * which changes the default, asks before deleting, or opens the editor. Changes reach the list
 * through the query's cache, so the sheet keeps no copy that could fall behind. Choosing, closing,
 * deleting and opening the editor each stop the voice preview first.
 */
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { Button } from '@/ui/controls/Button';
import { Chip } from '@/ui/controls/Chip';
import { EmptyState } from '@/ui/controls/EmptyState';
import { SearchField } from '@/ui/controls/SearchField';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { PagedList } from '@/ui/list/PagedList';
import { SideScroll } from '@/ui/SideScroll';
import { PageSheet } from '@/ui/sheet/PageSheet';
import { Eyebrow } from '@/voice/ui/components/Eyebrow';
import { stopVoicePreview } from '@/voice/ui/stores/voicePreview';
import type { EditorRequest } from '../data/personaDraft';
import { type PersonaTab, personaRows } from '../data/personaRows';
import type { VoicePersona, VoicePersonaCategory } from '../data/voicePersona';
import { useVoicePersonas } from '../data/voicePersonas';
import { getVoicePersonaCopy } from '../voicePersona.copy';
import { PersonaCard } from './PersonaCard';
import { PersonaEditorSheet } from './PersonaEditorSheet';

type Props = {
  visible: boolean;
  currentPersonaId: string | null;
  onSelectPersona: (persona: VoicePersona) => void;
  onClose: () => void;
};

/** Lets the user choose, create, edit and delete personas. */
export function VoicePersonaSheet({ visible, currentPersonaId, onSelectPersona, onClose }: Props) {
  const { text } = useCopy(getVoicePersonaCopy);
  // The query is enabled only while the sheet is visible. Personas that are already cached are
  // returned either way.
  const list = useVoicePersonas(visible);
  const [search, setSearch] = useState('');
  const [tab, setTab] = useState<PersonaTab>('all');
  // `request` stays after closing, while the editor slides away. `opening` counts up: each opening mounts a new editor.
  const [editor, setEditor] = useState<{ request: EditorRequest; opening: number; isOpen: boolean }>();
  // Serves the empty state and the name of a new persona. The rows get the raw `search`, which
  // `personaRows` trims itself, so spaces alone don't count as a search in either place.
  const query = search.trim();

  // Pressing the current default sends null, which clears the user's choice, and
  // `defaultPersonaOf` then falls back to the service's default or the first persona. The cached
  // list changes only after the request succeeds, so a failure needs an alert but nothing has to
  // be undone.
  const [, toggleDefault] = useSingleFlight(({ id }: VoicePersona) =>
    list
      .setDefaultPersona(id === list.defaultPersonaId ? null : id)
      .catch(() => showAlert(text('updateDefaultError'), text('tryAgain'))),
  );
  const [isDeleting, remove] = useSingleFlight(({ id }: VoicePersona) => {
    stopVoicePreview();
    return list.deletePersona(id).catch(() => showAlert(text('deleteError'), text('tryAgain')));
  });

  function askToDelete(persona: VoicePersona) {
    // While a deletion runs, no further question is asked. `remove` is called only from the
    // alert's destructive button, so cancelling changes nothing.
    if (isDeleting) return;
    showAlert(text('deleteTitle'), text('deleteDescription', { name: persona.name }), [
      { text: text('cancel'), style: 'cancel' },
      { text: text('delete'), style: 'destructive', onPress: () => remove(persona) },
    ]);
  }

  function openEditor(request: EditorRequest) {
    stopVoicePreview();
    // The first opening is 1, and later ones count on from the last editor, which stays in the
    // state after closing. The number is the editor's `key`, so React mounts a fresh one and no
    // component state of the previous editor carries over.
    setEditor({ request, opening: (editor?.opening ?? 0) + 1, isOpen: true });
  }

  // A card passes its persona. The sheet's own `onClose` wraps the call, so that no argument can
  // be mistaken for a persona. Only closing without a choice clears the search, and the tab
  // survives both.
  function closeWith(chosen?: VoicePersona) {
    stopVoicePreview();
    if (chosen) onSelectPersona(chosen);
    else setSearch('');
    onClose();
  }

  // The list counts as failed only when it has no personas, so a failed refetch leaves the cached
  // ones on screen.
  return (
    <PageSheet
      visible={visible}
      title={text('title')}
      description={text('subtitle')}
      closeLabel={text('closeA11y')}
      onClose={() => closeWith()}
      action={
        <Button
          pill
          size="small"
          icon={Plus}
          label={text('new')}
          accessibilityLabel={text('createA11y')}
          haptic="lightImpact"
          onPress={() => openEditor({ mode: 'create' })}
        />
      }
    >
      <View style={styles.search}>
        <SearchField value={search} onChangeText={setSearch} placeholder={text('searchPlaceholder')} />
      </View>
      <Tabs categories={list.categories} value={tab} onChange={setTab} />
      <PagedList
        source={{
          isLoading: list.isLoading,
          isError: list.isError && list.personas.length === 0,
          refetch: list.refetch,
        }}
        data={personaRows(list.personas, search, tab)}
        getItemType={({ kind }) => kind}
        keyExtractor={(row) => (row.kind === 'header' ? `header:${row.label}` : row.persona.id)}
        maintainVisibleContentPosition={{ disabled: true }}
        gap={10}
        inset={20}
        renderItem={({ item }) =>
          item.kind === 'header' ? (
            <Eyebrow style={styles.section}>{text(item.label)}</Eyebrow>
          ) : (
            <PersonaCard
              persona={item.persona}
              isCurrent={item.persona.id === currentPersonaId}
              isDefault={item.persona.id === list.defaultPersonaId}
              onSelect={closeWith}
              onToggleDefault={toggleDefault}
              onOpenEditor={openEditor}
              onDelete={askToDelete}
            />
          )
        }
        failed={<EmptyState title={text('loadError')} />}
        empty={
          <EmptyState
            title={text(query ? 'noSearchResults' : 'noPersonas')}
            actions={
              query === ''
                ? []
                : [
                    {
                      icon: Plus,
                      label: text('createForSearch', { query }),
                      // The trimmed search becomes the new persona's name, which `draftFor` cuts
                      // to 80 characters.
                      onPress: () => openEditor({ mode: 'create', prefillName: query }),
                    },
                  ]
            }
          />
        }
      />
      {editor && (
        <PersonaEditorSheet
          key={editor.opening}
          visible={editor.isOpen}
          request={editor.request}
          // A slow save may end when another editor is open already, which must stay open.
          onClose={() =>
            setEditor((now) => (now?.opening === editor.opening ? { ...now, isOpen: false } : now))
          }
        />
      )}
    </PageSheet>
  );
}

type TabsProps = {
  categories: VoicePersonaCategory[];
  value: PersonaTab;
  onChange: (tab: PersonaTab) => void;
};

function Tabs({ categories, value, onChange }: TabsProps) {
  const { text } = useCopy(getVoicePersonaCopy);
  // The categories 'custom' and 'work' give three tabs: 'all', 'my' and 'category:work'. With
  // 'custom' alone, just the two fixed tabs are left, and nothing is shown.
  const tabs: [PersonaTab, string][] = [
    ['all', text('all')],
    ['my', text('myPersonas')],
    ...categories
      .filter(({ slug }) => slug !== 'custom')
      .map(({ slug, name }): [PersonaTab, string] => [`category:${slug}`, name]),
  ];
  // Shown only if there are categories to choose from.
  if (tabs.length <= 2) return null;

  return (
    <SideScroll role="tablist" contentContainerStyle={styles.tabs}>
      {tabs.map(([tab, label]) => (
        <Chip
          key={tab}
          role="tab"
          label={label}
          selected={tab === value}
          {...(tab === value && { fill: 'primary', color: 'primaryForeground' })}
          haptic="selection"
          onPress={() => onChange(tab)}
        />
      ))}
    </SideScroll>
  );
}

const styles = StyleSheet.create({
  search: { paddingHorizontal: 20, paddingBottom: 8 },
  tabs: { gap: 8, paddingHorizontal: 20, paddingTop: 4, paddingBottom: 12 },
  section: { paddingTop: 6 },
});
