/*
 * Lets the user set a place and hands it on as a serialized string, which is also the only form in
 * which the place is stored. Typing stores a manual place at once, while a search result or the
 * device's position goes through `save`. Search and position share one single flight and one abort
 * controller, so only one of them is active at a time. Each checks its signal after every wait,
 * because typing or saving aborts the run without stopping the request behind it.
 */
import MapPin from 'lucide-react-native/icons/map-pin';
import Search from 'lucide-react-native/icons/search';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { readPosition } from '@/services/device/system/position';
import { getClientTimezone } from '@/services/device/system/timezone';
import { Card } from '@/ui/Card';
import { Chip } from '@/ui/controls/Chip';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';
import { findPlaceAt, searchPlaces } from '../data/places';
import {
  buildManualRecipeLocation,
  parseRecipeLocationValue,
  type RecipeLocationValue,
  serializeRecipeLocationValue,
} from '../data/recipeLocation';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { InputLine } from './InputLine';
import type { InputProps } from './inputProps';

/**
 * A place known only by its text: the name serves as both label and query, and the time zone is
 * the device's.
 */
const manualPlace = (name: string) =>
  buildManualRecipeLocation({ label: name, query: name, timezone: getClientTimezone() });

const ONE_LINE = { numberOfLines: 1 };

/** Chooses a place: a search result, the typed text itself, or the device's position. */
export function LocationInput({ variable, label, value, onChange, onFocus }: InputProps) {
  const { text } = useCopy(getRecipeDetailCopy);
  // Parsed from the stored value in each render, so the card and the field follow the form without
  // a copy in state.
  const place = parseRecipeLocationValue(value);
  /** What the user has typed since they last chose a place. */
  const [typed, setTyped] = useState<string>();
  /** Null until the user searches. */
  const [results, setResults] = useState<RecipeLocationValue[] | null>(null);
  /** Aborted when the user types on or chooses a place, as the results would be outdated. */
  const search = useRef(new AbortController());
  // Runs either finder. The presses pass `searchFor` or `findCurrentPlace`, and `isBusy` covers
  // both.
  const [isBusy, startSearch] = useSingleFlight((find: (signal: AbortSignal) => Promise<void>) => {
    // An aborted controller can't be reset, so each run needs a new one. It must be in place
    // before `find` starts.
    search.current = new AbortController();
    // Read out once, so this run keeps its own signal after a later run has replaced the ref.
    const { signal } = search.current;
    // After an abort, the buttons work at once, even if the request still runs.
    return Promise.race([find(signal), new Promise((end) => signal.addEventListener('abort', end))]);
  });
  // Typed text comes first, even when empty: `??` skips only a missing value, so a cleared field
  // doesn't jump back to the stored place. After a choice `typed` is undefined, and the place's
  // query is shown, or its label if it has no query.
  const shownText = typed ?? place?.query ?? place?.label ?? '';
  const query = shownText.trim();

  // Emptying the field passes on an empty value, and so does text of spaces only. Otherwise the
  // trimmed text is stored, while the field keeps the spaces as typed.
  function changeText(newText: string) {
    search.current.abort();
    setTyped(newText);
    // The typed text is the place until the user chooses one.
    onChange(newText.trim() && serializeRecipeLocationValue(manualPlace(newText.trim())));
    // Results stay while the user types on.
    if (!newText.trim() || results?.length === 0) setResults(null);
  }

  // The common end of each explicit choice. Clearing `typed` makes the field show the stored place
  // again and lets its card appear, which stays hidden while there is typed text.
  function save(chosen: RecipeLocationValue) {
    search.current.abort();
    onChange(serializeRecipeLocationValue(chosen));
    setTyped(undefined);
    setResults(null);
    haptics.success();
  }

  // `searchPlaces` doesn't receive the signal, so an aborted search may still finish. Its results
  // are then dropped.
  async function searchFor(signal: AbortSignal) {
    if (!query) return showAlert(text('alert.searchRequired'), text('alert.enterLocation'));
    try {
      const found = await searchPlaces(query);
      // Without this check, late results for "Par" could appear under a field that now says
      // "Paris".
      if (signal.aborted) return;
      // An empty list differs from null: it shows the text that no places were found.
      setResults(found);
      haptics.lightImpact();
    } catch (error) {
      // A run that the user has abandoned must not raise an alert.
      if (signal.aborted) return;
      console.error('Location search failed:', error);
      showAlert(text('alert.searchFailed'), text('alert.searchFailedDescription'));
    }
  }

  // Typing has already stored the text, but this confirms it, closes the results and shows the
  // card. Pressed without typing, it works on the shown text of the stored place, and so replaces
  // that place with a manual one.
  function saveAsTyped() {
    if (!query) return showAlert(text('alert.addressRequired'), text('alert.enterLocation'));
    save(manualPlace(query));
  }

  // Waits twice, first for the position and then for the place there, so the signal is checked
  // after both.
  async function findCurrentPlace(signal: AbortSignal) {
    try {
      const position = await readPosition();
      if (signal.aborted) return;
      // A refused permission arrives as a value and not as an error, so it gets its own alert here
      // instead of the general one in `catch`.
      if (position === 'refused')
        return showAlert(text('alert.permissionNeeded'), text('alert.permissionDescription'));
      const found = await findPlaceAt(position);
      // `save` aborts this run's own signal too, so nothing that depends on the signal may follow
      // it.
      if (!signal.aborted) save(found);
    } catch (error) {
      if (signal.aborted) return;
      console.error('Current location failed:', error);
      showAlert(text('alert.locationUnavailable'), text('alert.locationUnavailableDescription'));
    }
  }

  return (
    <>
      <InputLine
        label={label}
        icon={MapPin}
        autoCorrect={false}
        value={shownText}
        placeholder={variable.placeholder || text('variable.searchLocation')}
        onChangeText={changeText}
        onFocus={onFocus}
        onBlur={() => typed?.trim() === '' && setTyped(undefined)}
      />
      <View style={styles.below}>
        <Row gap={8} style={styles.buttons}>
          <Chip
            icon={Search}
            label={text('action.search')}
            busy={isBusy}
            spinnerReplaces="icon"
            onPress={() => startSearch(searchFor)}
          />
          <Chip label={text('action.saveManual')} disabled={isBusy} onPress={saveAsTyped} />
          <Chip
            icon={MapPin}
            label={text('action.useCurrent')}
            disabled={isBusy}
            onPress={() => startSearch(findCurrentPlace)}
          />
        </Row>
        {place && !typed?.trim() && (
          <Card tint="primary" style={styles.place}>
            <Text weight="semiBold" align="start">
              {place.label}
            </Text>
            {place.address ? (
              <Text size={13} align="start">
                {place.address}
              </Text>
            ) : null}
          </Card>
        )}
        {results?.length === 0 && (
          <Text role="status" aria-live="polite" size={13} color="mutedForeground" align="start">
            {text('variable.noPlaces')}
          </Text>
        )}
      </View>
      {results?.map((result) => (
        <ListRow
          key={serializeRecipeLocationValue(result)}
          icon={MapPin}
          label={result.label}
          description={result.address}
          labelProps={ONE_LINE}
          descriptionProps={ONE_LINE}
          onPress={() => save(result)}
        />
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  below: { gap: 10, padding: 10, paddingTop: 4 },
  buttons: { flexWrap: 'wrap' },
  place: { gap: 2, padding: 12, borderRadius: 10 },
});
