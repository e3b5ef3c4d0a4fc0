/*
 * Turns the buttons of the brand kit screen into mutations with haptics and error alerts.
 * Everything that changes the kit goes through `run`, which checks the permission, awaits the
 * mutation and handles its failure in one place. The returned flags come from the mutations
 * themselves, so a screen can tell saving from deleting.
 */
import { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import { useDeleteBrandKit, useUpsertBrandKit } from '@/brand-kit/data/brandKit';
import { getBrandKitCopy } from '@/brand-kit/data/brandKitCopy';
import { BRAND_LIMITS } from '@/brand-kit/data/brandKitRecord';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import type { ContextId } from '@/services/ids';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

export type KitActions = ReturnType<typeof useKitActions>;

/** Creates and deletes a brand kit, and sets whether it applies to generated pictures and videos. */
export function useKitActions(contextId: ContextId, canManage: boolean) {
  const { text } = useCopy(getBrandKitScreenCopy);
  const kitCopy = useCopy(getBrandKitCopy);
  const { description } = useCopy(getSafeErrorCopy);
  const upsert = useUpsertBrandKit(contextId);
  const deletion = useDeleteBrandKit(contextId);
  const isShown = useIsStillActive();

  // The user may lose the right to manage the kit while a confirmation is open.
  const mayManage = useIsStillActive(canManage);

  const [isBusy, run] = useSingleFlight(
    async (name: 'create' | 'update' | 'delete', act: () => Promise<unknown>) => {
      // Without the right, the action ends silently: no request, no haptics, no alert.
      if (!mayManage()) return;
      // The second handler absorbs the rejection, so callers of `run` need no catch of their own
      // for a failed request.
      await act().then(
        () => name !== 'update' && haptics.success(),
        (error) => {
          console.warn(`[BrandKit] ${name === 'update' ? 'apply-to-media update' : name} failed`, error);
          if (name === 'create') haptics.error();
          // The key is built from the action, such as `createFailed`, so each action name needs
          // such a text.
          if (isShown()) showAlert(text(`${name}Failed`), description);
        },
      );
    },
  );

  return {
    isSaving: upsert.isPending,
    isDeleting: deletion.isPending,
    // Passes no `before`, which marks the change as a creation. The cut comes after the name is
    // inserted, so the limit holds for the whole text.
    create: (name: string) =>
      run('create', () =>
        upsert.mutateAsync({
          name: text('defaultName', { name }).slice(0, BRAND_LIMITS.nameMax),
          apply_to_images: true,
        }),
      ),
    setAppliesToImages: (apply_to_images: boolean) =>
      run('update', () => {
        // Runs before the request, so the touch is felt at once.
        haptics.selection();
        return upsert.mutateAsync({ apply_to_images, before: { apply_to_images: !apply_to_images } });
      }),
    askToDelete() {
      if (isBusy) return;
      showAlert(text('deleteQuestion'), text('deleteBody'), [
        { text: kitCopy.text('cancel'), style: 'cancel' },
        {
          text: text('delete'),
          style: 'destructive',
          // The single flight starts with this press and not with the question, so an open dialog
          // doesn't count as busy.
          onPress: () => run('delete', () => deletion.mutateAsync()),
        },
      ]);
    },
  };
}
