import { useEffect, useEffectEvent, useState } from 'react';
import { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { ArtifactType } from '@/canvas/data/artifactType';
import { createPageBridge } from '@/canvas/data/pages/pageBridge';
import { createCanvasAISdkScript } from '@/canvas/data/pages/pageSdk';
import {
  buildHtmlTemplate,
  buildJsTemplate,
  buildMermaidTemplate,
  buildPythonTemplate,
  buildReactTemplate,
  buildStaticTemplate,
  buildSvgTemplate,
} from '@/canvas/data/pages/pageTemplates';
import { LETTERHEAD_FIT_PRELUDE } from '@/canvas/data/pages/preludes';
import type { PageUse } from '@/canvas/data/workspace/canvasReducer';
import type { CanvasTab } from '@/canvas/data/workspace/canvasTabs';
import { forgetOutdatedPermissions } from '@/canvas/stores/pageConsent';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { WebViewRenderer } from './WebViewRenderer';

const TEMPLATES = {
  html: buildHtmlTemplate,
  react: buildReactTemplate,
  javascript: buildJsTemplate,
  python: buildPythonTemplate,
  mermaid: buildMermaidTemplate,
  svg: buildSvgTemplate,
} satisfies Partial<Record<ArtifactType, (code: string, dark: boolean, sdk: string) => string>>;

type PageType = keyof typeof TEMPLATES;

export const isPageType = (type: string): type is PageType => Object.hasOwn(TEMPLATES, type);

/** Only in these pages can the user enter something that a reload would lose. */
const TAKES_INPUT: PageType[] = ['html', 'react', 'javascript'];

type Props = {
  type: PageType;
  /** While the user is typing in the editor or using the page, this artifact's `code` may be an older text. */
  artifact: CanvasTab;
  /** The same code, with the user's private media instead of the links to them. */
  codeWithMedia: string;
  /** Whether the page works without scripts. */
  isStatic: boolean;
  refreshKey: number;
  onUse: (pageUse: PageUse) => void;
};

/** What the page on screen was built from. `frozenCode` is its code, set once the user has filled something in. */
type BuildInputs = { dark: boolean; token?: string; frozenCode?: string };

/** Runs an artifact as a page, and connects it to the assistant and to its storage. */
export function CanvasPage({ type, artifact, codeWithMedia, isStatic, refreshKey, onUse }: Props) {
  const { colorMode } = useTheme();
  const { loading, rendererNames } = useCopy(getCanvasSurfaceCopy);
  const [bridge] = useState(createPageBridge);
  useEffect(() => forgetOutdatedPermissions(artifact), [artifact]);
  const leave = useEffectEvent(() => onUse('none'));
  useEffect(() => () => leave(), []);
  const labels = {
    html: rendererNames.html,
    react: loading.reactPreview,
    javascript: loading.jsRuntime,
    python: loading.pythonRuntime,
    mermaid: loading.diagram,
    svg: rendererNames.svg,
  };

  // What the page was built from when the user last used it. Other HTML would reload the page and lose their entries.
  const [used, setUsed] = useState<BuildInputs & { refreshKey: number; source: string }>();
  const isUsed = used?.refreshKey === refreshKey && used.source === artifact.code;
  const { dark, token, frozenCode } = isUsed ? used : { dark: colorMode === 'dark', token: artifact.token };
  const shownCode = frozenCode ?? codeWithMedia;
  const noteUse = (pageUse: PageUse) => {
    const hasInput = pageUse === 'filledIn' || pageUse === 'written';
    const nextFrozenCode = hasInput ? shownCode : frozenCode;
    if (pageUse !== 'none')
      setUsed({ refreshKey, source: artifact.code, dark, token, frozenCode: nextFrozenCode });
    onUse(pageUse);
  };
  useEffect(() => bridge.sendToken(artifact.token), [bridge, artifact.token]);

  const isStaticHtml = isStatic && type === 'html';
  const buildWithScripts = () =>
    TEMPLATES[type](shownCode, dark, createCanvasAISdkScript({ artifactToken: token }));

  return (
    <WebViewRenderer
      html={isStaticHtml ? buildStaticTemplate(shownCode, dark) : buildWithScripts()}
      isStatic={isStatic}
      ownHead={isStaticHtml ? LETTERHEAD_FIT_PRELUDE : ''}
      source={artifact.code}
      title={artifact.title}
      refreshKey={refreshKey}
      loadingLabel={labels[type]}
      connect={bridge.connect}
      onUse={TAKES_INPUT.includes(type) ? noteUse : undefined}
      onMessage={(message, mayLoad) => bridge.handleWebViewMessage(message, artifact, mayLoad)}
    />
  );
}
