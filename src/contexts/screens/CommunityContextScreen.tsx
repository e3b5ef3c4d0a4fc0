/*
 * Shows the public page of one context, with actions to share, favourite and equip it. The query
 * result decides between the page, a spinner, a full-screen error with a retry, and a notice that
 * the context is gone or closed to the user. `useContextActions` supplies the props of the action
 * buttons and a notice shown above the page. What the page offers below its summary depends on the
 * permission flags in the loaded context.
 */
import Check from 'lucide-react-native/icons/check';
import Download from 'lucide-react-native/icons/download';
import EyeOff from 'lucide-react-native/icons/eye-off';
import Heart from 'lucide-react-native/icons/heart';
import Share2 from 'lucide-react-native/icons/share-2';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Upload from 'lucide-react-native/icons/upload';
import { type PropsWithChildren, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ContextDocuments } from '@/contexts/components/community/ContextDocuments';
import { ContextSummary } from '@/contexts/components/community/ContextSummary';
import { ContextInstructionsCard } from '@/contexts/components/instructions/ContextInstructionsCard';
import { DocumentPreviewSheet } from '@/contexts/components/preview/DocumentPreviewSheet';
import {
  type ContextDetail,
  isContextAccessRevoked,
  useCommunityContext,
} from '@/contexts/data/communityContext';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { INSTRUCTIONS_FORM } from '@/contexts/data/contextInstructions';
import { openBrandKit, openOwnContext } from '@/contexts/data/contextRoutes';
import type { DocumentReference } from '@/contexts/data/documents/contextDocument';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { isNotFound } from '@/services/queryClient';
import { unsentTextOf } from '@/services/unsent';
import { useTheme } from '@/theme/ThemeProvider';
import { useCardStyle } from '@/ui/Card';
import { centredColumn } from '@/ui/centredColumn';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { useAskBeforeLeaving } from '@/ui/hooks/useUnsentForm';
import { KeyboardAwareView } from '@/ui/KeyboardAwareView';
import { ListSpinner } from '@/ui/list/ListStates';
import { ScreenFrame } from '@/ui/ScreenFrame';
import { ScreenScroll } from '@/ui/ScreenScroll';
import { UnsavedTexts } from '@/ui/UnsavedTexts';
import { useContextActions } from './useContextActions';

/** A context's public page, where people can "equip" it: add it to the contexts that they use. */
export function CommunityContextScreen({ id }: { id: string }) {
  const { text } = useCopy(getContextDetailCopy);
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  // `data` and `isError` can both be set, when a reload fails after an earlier success. The page
  // then stays visible with the error at its top.
  const { data, error, isLoading, isError, isFetching, refetch } = useCommunityContext(id);
  // Takes the name from `data` and not from `context`, so that it's still known after access was
  // revoked.
  useAskBeforeLeaving(id, data?.name);
  // `buttonFor` returns props for a button. They are spread last below, so they win over props of
  // the same name set before them.
  const { notice, buttonFor } = useContextActions(refetch);
  const isRevoked = isContextAccessRevoked(error);
  // Revoked access hides the page even if the query still holds data from before.
  const context = isRevoked ? null : data;

  // Shared by the full-screen error, when there is nothing to show, and the smaller one inside the
  // page.
  const failure = {
    error,
    title: text('public.loadFailed'),
    retryLabel: text('action.retry'),
    retrying: isFetching,
    // Wrapped so that the arguments of the press aren't passed on to `refetch`.
    onRetry: () => refetch(),
  };

  function renderUnavailable() {
    // Must come first, as without data the last case below would say that the context wasn't
    // found.
    if (isLoading) return <ListSpinner fillsScreen />;
    // Only failures that a retry may solve end here. A revoked or missing context gets its own
    // message without a retry button.
    if (isError && !isRevoked && !isNotFound(error)) return <ErrorState variant="screen" {...failure} />;
    // Text that the user wrote for this context but never sent is shown here as well, since the
    // page that normally holds it can't be opened.
    return (
      <>
        <ErrorState
          variant="screen"
          icon={EyeOff}
          title={text(isRevoked ? 'public.accessRevoked' : 'public.notFoundTitle')}
          description={isRevoked ? undefined : text('public.notFoundDescription')}
        />
        <UnsavedTexts texts={unsentTextOf(id)} />
      </>
    );
  }

  // The header actions need a loaded context. The equip button is left out for the user's own
  // context and stays below the scrolling page, 12 points above the bottom inset: an inset of 34
  // gives a padding of 46.
  return (
    <ScreenFrame
      name={context?.name}
      title={text('route.context')}
      actions={
        context && (
          <>
            <IconButton icon={Share2} label={text('a11y.shareContext')} {...buttonFor('share', context)} />
            <IconButton
              icon={
                context.is_favorited ? (
                  <Heart size={20} color={colors.primary} fill={colors.primary} />
                ) : (
                  Heart
                )
              }
              label={text(context.is_favorited ? 'a11y.unfavoriteContext' : 'a11y.favoriteContext')}
              selected={context.is_favorited}
              {...buttonFor('favorite', context)}
            />
          </>
        )
      }
    >
      {context ? (
        <>
          {notice ? (
            <View style={[centredColumn, styles.notice]}>
              <Text role="alert" size={13} color="mutedForeground" align="start">
                {notice}
              </Text>
            </View>
          ) : null}
          <Page context={context}>{isError ? <ErrorState {...failure} /> : null}</Page>
        </>
      ) : (
        renderUnavailable()
      )}
      {context && !context.is_own ? (
        <View style={[centredColumn, styles.footer, { paddingBottom: bottom + 12 }]}>
          <Button
            size="large"
            icon={context.is_equipped ? Check : Download}
            label={text(context.is_equipped ? 'public.equipped' : 'public.equip')}
            selected={context.is_equipped}
            {...(context.is_equipped && { fill: 'inputSurface', color: 'foreground' })}
            {...buttonFor('equip', context)}
          />
        </View>
      ) : null}
    </ScreenFrame>
  );
}

/**
 * Holds the scrolling content, with `children` as the place for a reload error. It's only mounted
 * while there is a context to show, so an open preview closes when access is revoked. With
 * `can_edit_content` the user can add documents and edit the instructions. Without it,
 * instructions that were written but not sent are still shown, read-only. Without
 * `can_view_sources` a row explains that the documents are closed.
 */
function Page({ context, children }: PropsWithChildren<{ context: ContextDetail }>) {
  const { text } = useCopy(getContextDetailCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy).contexts;
  // Gives the plain list rows the look of the cards around them.
  const card = useCardStyle();
  // The document open in the preview sheet, or null when none is.
  const [previewed, setPreviewed] = useState<DocumentReference | null>(null);

  // The sheet stays mounted outside the scroll view, and `previewed` alone decides what it shows.
  return (
    <View style={styles.fill}>
      <KeyboardAwareView>
        <ScreenScroll contentContainerStyle={styles.content}>
          {children}
          <ContextSummary context={context} />
          <ListRow
            chevron
            icon={Sparkles}
            label={text('brand.title')}
            description={text('brand.subtitle')}
            accessibilityLabel={text('a11y.openBrandKit')}
            onPress={() => openBrandKit(context.id)}
            style={card}
          />
          {context.can_edit_content ? (
            <>
              <ListRow
                chevron
                icon={Upload}
                label={labels.addDocuments}
                description={labels.addDocumentsSubtitle}
                onPress={() => openOwnContext(context.id, 'documents')}
                style={card}
              />
              <ContextInstructionsCard
                canEdit
                contextId={context.id}
                instructions={context.instructions_list}
              />
            </>
          ) : (
            <UnsavedTexts
              isReadOnly
              texts={unsentTextOf(context.id, INSTRUCTIONS_FORM)}
              style={styles.unsaved}
            />
          )}
          {context.can_view_sources ? (
            <ContextDocuments context={context} onOpen={setPreviewed} />
          ) : (
            <ListRow
              icon={EyeOff}
              label={text('public.closedTitle')}
              description={text('public.closedDescription')}
              style={card}
            />
          )}
        </ScreenScroll>
      </KeyboardAwareView>
      <DocumentPreviewSheet projectId={context.id} doc={previewed} onClose={() => setPreviewed(null)} />
    </View>
  );
}

/**
 * `unsaved` drops its own padding because `content` already adds 20 around it. `notice` and
 * `footer` lie outside the scroll view, so they repeat the 20 at the sides to line up with it.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { gap: 20, padding: 20 },
  unsaved: { padding: 0 },
  notice: { paddingHorizontal: 20, paddingVertical: 10 },
  footer: { paddingHorizontal: 20, paddingTop: 12 },
});
