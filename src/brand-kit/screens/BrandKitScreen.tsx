/*
 * Chooses what to show for a context's kit: a spinner, an error, an offer to create the kit, one
 * section's editor, or the overview. Two queries feed it, one for the kit and one for the context,
 * whose data also decides whether the user may edit. The checks run in that order, and each later
 * one relies on the earlier ones having ruled out missing data. `chosen` switches between the
 * overview and an editor.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import { ColorsEditor } from '@/brand-kit/components/editors/ColorsEditor';
import { IdentityEditor } from '@/brand-kit/components/editors/IdentityEditor';
import { LayoutEditor } from '@/brand-kit/components/editors/LayoutEditor';
import { LogosEditor } from '@/brand-kit/components/editors/LogosEditor';
import { TypographyEditor } from '@/brand-kit/components/editors/TypographyEditor';
import { VoiceEditor } from '@/brand-kit/components/editors/VoiceEditor';
import { Hint } from '@/brand-kit/components/fields';
import { type BrandKitSection, KitOverview } from '@/brand-kit/components/KitOverview';
import { kitContent } from '@/brand-kit/components/kitContent';
import { useKitActions } from '@/brand-kit/components/useKitActions';
import { useBrandKit } from '@/brand-kit/data/brandKit';
import { getBrandKitCopy } from '@/brand-kit/data/brandKitCopy';
import { kitRecordName } from '@/brand-kit/data/sectionForm';
import { isContextAccessRevoked, useCommunityContext } from '@/contexts/data/communityContext';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import type { ContextId } from '@/services/ids';
import { asOneOf } from '@/services/parse';
import { unsentFormOf } from '@/services/unsent';
import { useTheme } from '@/theme/ThemeProvider';
import { EmptyState } from '@/ui/controls/EmptyState';
import { ErrorState } from '@/ui/ErrorState';
import { ListSpinner } from '@/ui/list/ListStates';
import { ScreenFrame } from '@/ui/ScreenFrame';
import { ScreenScroll } from '@/ui/ScreenScroll';

/**
 * The keys are also the section names that can be restored from the device, through `SECTIONS`.
 */
const EDITORS = {
  identity: IdentityEditor,
  logos: LogosEditor,
  colors: ColorsEditor,
  typography: TypographyEditor,
  voice: VoiceEditor,
  layout: LayoutEditor,
};

/**
 * `Object.keys` returns plain strings, so the cast holds only as long as each key above is a
 * `BrandKitSection`.
 */
const SECTIONS = Object.keys(EDITORS) as BrandKitSection[];

/** Shows and edits a context's brand kit: its logos, colours, fonts, tone and layout. */
export function BrandKitScreen({ contextId }: { contextId: ContextId }) {
  const { text } = useCopy(getBrandKitScreenCopy);
  const { editorText } = useCopy(getBrandKitCopy);
  const safeError = useCopy(getSafeErrorCopy);
  const { data: kit, error, ...kitQuery } = useBrandKit(contextId);
  const detail = useCommunityContext(contextId);
  // Null for the overview, and undefined until the user chooses.
  const [chosen, setSection] = useState<BrandKitSection | null>();
  // Opens the section that the user was editing when the app or session ended.
  const unsavedSection = useStore(unsentFormOf(kitRecordName(contextId)));
  // Set while drawing, so the overview doesn't flash up first. The null is needed: if `chosen`
  // stayed undefined, this line would run again at each drawing without end. Once it is set, later
  // unsaved changes no longer move the user to another section.
  if (chosen === undefined && unsavedSection) setSection(asOneOf(SECTIONS, unsavedSection) ?? null);
  const section = chosen ?? null;

  // Only a loss of access hides the kit. After other errors it stays: an open editor may contain unsaved text.
  const isRevoked = isContextAccessRevoked(detail.error) || isContextAccessRevoked(error);
  // Dropping the context leads to the error state below, even if the kit is still in memory, and
  // makes `canManage` false.
  const context = isRevoked ? undefined : detail.data;
  const canManage = Boolean(context?.can_manage_access || context?.is_own);
  const actions = useKitActions(contextId, canManage);
  // Either query can cause the error state, so a retry has to repeat both.
  const refetch = () => Promise.all([kitQuery.refetch(), detail.refetch()]);

  useEffect(() => {
    if (error) console.warn('[BrandKit] load failed', error);
  }, [error]);

  const title = text('title');
  if (kitQuery.isLoading || detail.isLoading)
    return (
      <ScreenFrame title={title}>
        <ListSpinner />
      </ScreenFrame>
    );
  // Undefined means that the kit couldn't be loaded, whereas null means that the context has none.
  // This check must come before `!kit`, or a failed load would offer to create a kit.
  if (!context || kit === undefined) {
    return (
      <ScreenFrame title={title}>
        <ErrorState
          variant="screen"
          icon={CircleAlert}
          title={text('loadFailed')}
          description={safeError.description}
          retryLabel={safeError.retry}
          onRetry={contextId ? refetch : undefined}
        />
      </ScreenFrame>
    );
  }
  if (!kit) {
    return (
      <ScreenFrame title={title}>
        <EmptyState
          icon={<TintedSparkles />}
          title={text('emptyTitle')}
          description={text('emptyBody')}
          actions={
            canManage
              ? [
                  {
                    label: text('create'),
                    busy: actions.isSaving,
                    // The new kit starts from the context's name, which is known to exist after
                    // the check above.
                    onPress: () => actions.create(context.name),
                  },
                ]
              : []
          }
        >
          {canManage ? null : <Hint>{editorText('readOnly')}</Hint>}
        </EmptyState>
      </ScreenFrame>
    );
  }
  // The editor replaces the whole screen, including its frame. It stays open if `canManage`
  // becomes false, and is told so through the prop.
  if (section) {
    const Editor = EDITORS[section];
    // Back sets null, not undefined: with undefined, unsaved changes would reopen the editor at
    // once.
    return <Editor kit={kit} contextId={contextId} canManage={canManage} onBack={() => setSection(null)} />;
  }
  return (
    <ScreenFrame title={title} onRefresh={refetch}>
      <ScreenScroll contentContainerStyle={kitContent}>
        <KitOverview kit={kit} canManage={canManage} actions={actions} onOpen={setSection} />
      </ScreenScroll>
    </ScreenFrame>
  );
}

/**
 * Reads the theme itself, so the icon follows a change of theme without the screen having to pass
 * colours.
 */
function TintedSparkles() {
  const { colors } = useTheme();
  return (
    <View style={{ padding: 16, borderRadius: 18, backgroundColor: colors.accentSoft }}>
      <Sparkles size={30} color={colors.primary} />
    </View>
  );
}
