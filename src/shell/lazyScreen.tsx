/*
 * Wraps a dynamically imported screen, with a spinner as its loading state and a failure surface
 * with a way back as its fallback.
 */
import { useIosUiCopy } from '@/i18n/uiText';
import { DelayedSpinner } from '@/ui/DelayedSpinner';
import { lazyPart } from '@/ui/lazyPart';
import { useMissingCode } from '@/ui/newVersion';
import { SurfaceFailure } from '@/ui/overlay/SurfaceBoundary';
import { goBack } from '@/ui/ScreenHeader';
import { shellTexts } from './shellTexts.copy';

/** A route's screen whose code loads when it is first opened: `lazyScreen(() => import('…'), 'HomeScreen')`. */
export const lazyScreen = <Module, Name extends keyof Module>(
  importModule: () => Promise<Module>,
  name: Name,
) => lazyPart(importModule, name, DelayedSpinner, Missing);

/**
 * `useMissingCode` turns the retry callback and the title into props. They are spread first, so
 * the label and handler given here take precedence.
 */
function Missing({ onRetry }: { onRetry: () => void }) {
  const ui = useIosUiCopy(shellTexts);
  const missing = useMissingCode(onRetry, ui('Couldn’t load this page'));
  return <SurfaceFailure {...missing} leaveLabel="back" onLeave={goBack} />;
}
