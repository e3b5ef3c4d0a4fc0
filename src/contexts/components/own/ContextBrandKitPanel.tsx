/*
 * Shows the brand kit of a context, or offers to create one if there is none. The panel reads the
 * kit and picks one of four views: loading, a summary with a row for editing, a failed read, or an
 * empty state. Creating saves a kit with little more than a name and then opens the editor, where
 * the rest is filled in. The summary shows just the parts that the kit has, and says so if it has
 * none.
 */
import { useIsFocused } from 'expo-router';
import Palette from 'lucide-react-native/icons/palette';
import Plus from 'lucide-react-native/icons/plus';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useBrandKit, useUpsertBrandKit } from '@/brand-kit/data/brandKit';
import type { BrandKitRecord } from '@/brand-kit/data/brandKitRecord';
import { contextScreenTexts } from '@/contexts/contextScreenTexts.copy';
import { getContextDetailCopy, joinFacts } from '@/contexts/data/contextDetailCopy';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { getUserFacingErrorMessage } from '@/services/apiErrors';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { haptics } from '@/services/device/system/haptics';
import type { ContextId } from '@/services/ids';
import { Card, useCardStyle } from '@/ui/Card';
import { EmptyState } from '@/ui/controls/EmptyState';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { ListSpinner } from '@/ui/list/ListStates';
import { Row } from '@/ui/Row';
import { RowsCard } from '@/ui/RowsCard';
import { ReadFailure, Section } from './DetailPieces';

/**
 * `canManage` governs the explanation and the create button of the empty state. `onOpenEditor` is
 * called both from the row for editing and after a kit has been created.
 */
type Props = { contextId: ContextId; contextName: string; canManage: boolean; onOpenEditor: () => void };

/** Shows a context's brand kit: logos, colours, fonts and voice. */
export function ContextBrandKitPanel({ contextId, contextName, canManage, onOpenEditor }: Props) {
  const ui = useIosUiCopy(contextScreenTexts);
  const { text } = useCopy(getContextDetailCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy).contexts;
  const card = useCardStyle();
  const { data: kit, isLoading, error, isFetching, refetch } = useBrandKit(contextId);
  const saving = useUpsertBrandKit(contextId);
  // Asked when the save has finished, not when it starts. If the user has left the screen by then,
  // the editor doesn't open on top of whatever they are looking at.
  const isStillHere = useIsStillActive(useIsFocused());

  // A context called "Garden" gets a kit called "Garden brand", and one without a name gets "Brand
  // kit", each in the user's language. The failure handler is the second argument of `then` and
  // not a later `catch`, so an error thrown while opening the editor isn't reported as a failed
  // creation.
  const [isCreating, create] = useSingleFlight(() =>
    saving
      .mutateAsync({
        name: contextName ? ui('{{p0}} brand', { p0: contextName }) : ui('Brand kit'),
        apply_to_images: true,
      })
      .then(
        () => {
          haptics.success();
          if (isStillHere()) onOpenEditor();
        },
        (error) => {
          haptics.error();
          showAlert(
            ui("Couldn't create brand kit"),
            getUserFacingErrorMessage(error, ui('Please try again.')),
          );
        },
      ),
  );

  if (isLoading) return <ListSpinner />;
  // Checked before the error, so a kit that is already loaded stays on screen when a later reload
  // fails.
  if (kit) {
    return (
      <>
        <KitSummary kit={kit} />
        <ListRow chevron icon={Palette} label={labels.editBrandKit} onPress={onOpenEditor} style={card} />
      </>
    );
  }
  // A new brand kit would overwrite one that couldn't be read.
  if (error)
    return (
      <ReadFailure
        message={text('preview.failed')}
        error={error}
        busy={isFetching}
        onRetry={() => refetch()}
      />
    );
  // Reached only when the read has finished without an error and without a kit. Users who can't
  // manage the context see the bare title, with no button that they couldn't use.
  return (
    <EmptyState
      icon={Palette}
      title={labels.noBrandKit}
      description={
        canManage
          ? ui(
              'Add logos, colours, type and voice so images, decks and documents from this context stay on-brand.',
            )
          : undefined
      }
      actions={
        canManage
          ? [{ icon: Plus, label: labels.createBrandKit, busy: isCreating, onPress: () => create() }]
          : []
      }
    />
  );
}

/**
 * Pairs of the key under `kit.assets` and the English label that `ui` translates. The order is the
 * order on screen.
 */
const BRAND_KIT_LOGO_SLOTS = [
  ['logo_primary', 'Primary'],
  ['logo_dark', 'Dark'],
  ['logo_mark', 'Mark'],
] as const;
/**
 * The keys are those of `kit.colors` and needn't resemble the labels: `bg` is shown as Paper.
 */
const BRAND_KIT_PANEL_COLORS = [
  ['primary', 'Primary'],
  ['accent', 'Accent'],
  ['surface', 'Surface'],
  ['bg', 'Paper'],
] as const;
/**
 * The keys are those of `kit.typography`, and the names become the second line of each row.
 */
const TYPE_ROLES = [
  ['heading', 'Display'],
  ['body', 'Body'],
  ['mono', 'Mono'],
] as const;

/**
 * Turns the kit into lists of ready elements before deciding what to draw. `flatMap` with an empty
 * array drops a missing entry, so each length is the number of entries that can be shown, and both
 * the empty check and the sections rely on that.
 */
function KitSummary({ kit }: { kit: BrandKitRecord }) {
  const ui = useIosUiCopy(contextScreenTexts);
  const { brandKitEmpty } = useCopy(getIosSurfaceLabelsCopy).contexts;

  // A slot counts as filled only if its asset has a public address, so an asset without one is
  // left out rather than drawn as a blank card.
  const logos = BRAND_KIT_LOGO_SLOTS.flatMap(([slot, label]) => {
    const uri = kit.assets[slot]?.publicUrl;
    return uri ? (
      <Cell key={slot} label={ui(label)}>
        <Card style={styles.logo}>
          <RemoteImage
            source={{ uri }}
            alt={ui('{{p0}} logo', { p0: ui(label) })}
            fit="contain"
            fadeMs={150}
            cachePolicy="memory-disk"
            style={styles.fill}
          />
        </Card>
      </Cell>
    ) : (
      []
    );
  });
  // The label has two lines, the role and the colour code in capitals, so `#1a2b3c` reads
  // `#1A2B3C`. The swatch uses the value as stored.
  const colors = BRAND_KIT_PANEL_COLORS.flatMap(([role, label]) => {
    const color = kit.colors[role];
    return color ? (
      <Cell key={role} label={`${ui(label)}\n${color.toUpperCase()}`}>
        <Card style={{ height: 44, backgroundColor: color }} />
      </Cell>
    ) : (
      []
    );
  });
  const faces = TYPE_ROLES.flatMap(([role, name]) => {
    // The empty object stands in for a role that the kit lacks, so the destructuring doesn't
    // throw. A weight without a family gives no row, while a family without a weight is shown
    // alone.
    const { family, weight } = kit.typography[role] ?? {};
    return family ? (
      <ListRow
        key={role}
        icon={
          <Text size={20} weight="serif">
            Aa
          </Text>
        }
        label={joinFacts(family, weight?.toString())}
        description={name}
      />
    ) : (
      []
    );
  });
  // Joins the words for the tone, or falls back on the first entry of `do`. The `||` matters, as
  // `??` would keep an empty string and hide that entry. With neither, `voice` is undefined and
  // its section is left out.
  const voice = joinFacts(...(kit.voice.tone ?? [])) || kit.voice.do?.[0];

  // The kit exists but has nothing to show. That differs from having no kit, so this state has no
  // create button, and the panel still puts the row for editing below it.
  if (logos.length + colors.length + faces.length === 0 && !voice) {
    return (
      <EmptyState
        title={brandKitEmpty}
        description={ui('No logos, colours, type or voice have been set yet.')}
      />
    );
  }
  // Each section depends on its own list, so a kit with nothing but colours shows the sentence and
  // one section.
  return (
    <>
      <Text size={13} color="mutedForeground" align="start">
        {ui('Applied automatically whenever this context generates images, decks or documents.')}
      </Text>
      {logos.length > 0 ? (
        <Section label={ui('LOGOS')}>
          <Row gap={8} align="flex-start">
            {logos}
          </Row>
        </Section>
      ) : null}
      {colors.length > 0 ? (
        <Section label={ui('COLOURS')}>
          <Row gap={8} align="flex-start">
            {colors}
          </Row>
        </Section>
      ) : null}
      {faces.length > 0 ? (
        <Section label={ui('TYPOGRAPHY')}>
          <RowsCard rows={faces} />
        </Section>
      ) : null}
      {voice ? (
        <Section label={ui('VOICE')}>
          <Text align="start">{voice}</Text>
        </Section>
      ) : null}
    </>
  );
}

/**
 * Cells share their row equally: a single logo takes the full width, and three take a third each,
 * less the gaps.
 */
const Cell = ({ label, children }: PropsWithChildren<{ label: string }>) => (
  <View style={styles.cell}>
    {children}
    <Text size={12} color="mutedForeground" align="center">
      {label}
    </Text>
  </View>
);

/**
 * The logo card has a fixed height because the image inside fills its parent and brings no height
 * of its own. Logos of any shape therefore line up.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  cell: { flex: 1, gap: 4 },
  logo: { height: 84 },
});
