import { useEffect, useState } from 'react';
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
  buildStillTemplate,
  buildSvgTemplate,
} from '@/canvas/data/pages/pageTemplates';
import { LETTERHEAD_FIT_PRELUDE } from '@/canvas/data/pages/preludes';
import type { CanvasTab } from '@/canvas/data/workspace/canvasTabs';
import { noteShownPage } from '@/canvas/stores/pageConsent';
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

type Props = {
  type: PageType;
  /** With the text that runs. */
  artifact: CanvasTab;
  /** That text with its private media fetched. */
  code: string;
  /** It needs no scripts of its own. */
  isStill: boolean;
  refreshKey: number;
};

/** An artifact that runs as a page, with its bridge to the assistant and to its storage. */
export function CanvasPage({ type, artifact, code, isStill, refreshKey }: Props) {
  const { colorMode } = useTheme();
  const { loading, rendererNames } = useCopy(getCanvasSurfaceCopy);
  const [bridge] = useState(createPageBridge);
  useEffect(() => noteShownPage(artifact), [artifact]);
  const labels = {
    html: rendererNames.html,
    react: loading.reactPreview,
    javascript: loading.jsRuntime,
    python: loading.pythonRuntime,
    mermaid: loading.diagram,
    svg: rendererNames.svg,
  };

  const dark = colorMode === 'dark';
  const isStillHtml = isStill && type === 'html';
  const buildLively = () =>
    TEMPLATES[type](code, dark, createCanvasAISdkScript({ artifactToken: artifact.token }));

  return (
    <WebViewRenderer
      html={isStillHtml ? buildStillTemplate(code, dark) : buildLively()}
      isStill={isStill}
      ownHead={isStillHtml ? LETTERHEAD_FIT_PRELUDE : ''}
      source={artifact.code}
      title={artifact.title}
      refreshKey={refreshKey}
      loadingLabel={labels[type]}
      connect={bridge.connect}
      onMessage={(message) => bridge.handleWebViewMessage(message, artifact)}
    />
  );
}
