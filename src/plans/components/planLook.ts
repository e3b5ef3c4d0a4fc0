/*
 * Holds the look and wording that plan components share: colours, the icon and accent of a step
 * mode, and hooks for texts and tints. The hooks take the current language and theme from their
 * providers. `stepModeMeta` is a plain function instead, so its caller has to pass in the colour
 * mode.
 */
import Brain from 'lucide-react-native/icons/brain';
import Code from 'lucide-react-native/icons/code';
import FolderCode from 'lucide-react-native/icons/folder-code';
import ImageIcon from 'lucide-react-native/icons/image';
import Music from 'lucide-react-native/icons/music';
import Search from 'lucide-react-native/icons/search';
import Video from 'lucide-react-native/icons/video';
import Volume2 from 'lucide-react-native/icons/volume-2';
import WandSparkles from 'lucide-react-native/icons/wand-sparkles';
import Workflow from 'lucide-react-native/icons/workflow';
import Wrench from 'lucide-react-native/icons/wrench';
import Zap from 'lucide-react-native/icons/zap';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { asOneOf } from '@/services/parse';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import type { IconComponent } from '@/ui/controls/Icon';
import { type Color, resolveColor } from '@/ui/controls/typography';
import { PLAN_STEP_MODES, type PlanStepMode } from '../data/planDocument';
import { type PlanText, planTexts } from '../planTexts.copy';

/**
 * These two don't change with the theme, unlike the accents below.
 */
export const PLAN_ACCENT = '#6366f1';
export const PLAN_RED = '#ef4444';

/** `height` is a fraction of the window's height. */
export const STEP_SHEET = { backdropColor: 'rgba(0, 0, 0, 0.35)', height: 0.85 };

/**
 * The `Record` type makes the compiler ask for an entry when a mode is added to `PlanStepMode`.
 * The keys `light` and `dark` match the colour modes, so `stepModeMeta` can use the colour mode as
 * a key.
 */
const STEP_MODE_META: Record<
  PlanStepMode,
  { label: PlanText; icon: IconComponent; light: string; dark: string }
> = {
  fast: { label: 'FAST', icon: Zap, light: '#ca8a04', dark: '#facc15' },
  deep_think: { label: 'DEEP THINK', icon: Brain, light: '#ea580c', dark: '#fb923c' },
  code: { label: 'CODE', icon: Code, light: '#059669', dark: '#34d399' },
  creative: { label: 'CREATIVE', icon: WandSparkles, light: '#c026d3', dark: '#e879f9' },
  research: { label: 'RESEARCH', icon: Search, light: '#0891b2', dark: '#22d3ee' },
  agent: { label: 'AGENT', icon: Workflow, light: '#4f46e5', dark: '#818cf8' },
  images: { label: 'IMAGES', icon: ImageIcon, light: '#7c3aed', dark: '#a78bfa' },
  audio: { label: 'AUDIO', icon: Volume2, light: '#db2777', dark: '#f472b6' },
  music: { label: 'MUSIC', icon: Music, light: '#7c3aed', dark: '#a78bfa' },
  video: { label: 'VIDEO', icon: Video, light: '#e11d48', dark: '#fb7185' },
  workbench: { label: 'WORKBENCH', icon: Wrench, light: '#0d9488', dark: '#2dd4bf' },
  workspace: { label: 'WORKSPACE', icon: FolderCode, light: '#0284c7', dark: '#38bdf8' },
};

/** An unknown mode looks like "fast", but has no label. */
export function stepModeMeta(mode: string, colorMode: 'light' | 'dark') {
  // `mode` can be any string, so it is checked against the list before it serves as a key of the
  // table.
  const knownMode = asOneOf(PLAN_STEP_MODES, mode);
  const meta = STEP_MODE_META[knownMode ?? 'fast'];
  // The label is still the English wording, for the caller to translate. For example, "video" in
  // dark mode gives "VIDEO" and #fb7185, while an unknown mode gives #facc15 and no label.
  return { label: knownMode && meta.label, icon: meta.icon, accent: meta[colorMode] };
}

/**
 * Returns a function that takes the English wording and fills in its placeholders: `{{p0}}` gets
 * the value of `p0`.
 */
export const usePlanText = () => useIosUiCopy(planTexts);

/** Returns the texts by their English wording, for a wording from a table: `wordings[label]`. */
export const usePlanWordings = () => useCopy(planTexts);

export const useFormatNumber = () => useCopy(getIosChatSurfacesCopy).formatNumber;

/** Returns a function that makes a colour translucent. */
export function useTint() {
  // The colours are read from the theme when the hook runs. So get the function anew at each
  // render: a stored one would keep the old theme's colours.
  const { colors } = useTheme();
  return (color: Color, alpha: number) => withAlpha(resolveColor(colors, color), alpha);
}
