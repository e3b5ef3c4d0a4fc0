import { type ComponentType, createElement, useEffect, useEffectEvent, useRef, useState } from 'react';
import { isOutdated, type LazyModule, lazyModule, useLazyModule } from '@/services/lazyModule';
import { offerNewVersion, reportMissingCode } from './newVersion';

type PropsOf<Component> = Component extends ComponentType<infer Props> ? Props & object : never;

type MissingPart<Props> = ComponentType<Props & { onRetry: () => void }>;

/**
 * Returns a component whose code is loaded when it is first rendered, or earlier with its `preload`. Until then,
 * `Placeholder` is shown. If loading fails, `Missing` is shown until a later try succeeds. React's own `lazy` would
 * delay each first appearance by 300 ms, and never repeat a failed request.
 *
 *     const Chart = lazyPart(() => import('./Chart'), 'Chart', ChartSkeleton);
 */
export function lazyPart<Module, Name extends keyof Module>(
  importModule: () => Promise<Module>,
  name: Name,
  Placeholder?: ComponentType<PropsOf<Module[Name]>>,
  Missing?: MissingPart<PropsOf<Module[Name]>>,
) {
  type Props = PropsOf<Module[Name]>;
  const part = lazyModule(async () => (await importModule())[name] as ComponentType<Props>);
  const draw = (props: Props) => <Part {...{ part, props, Placeholder, Missing }} />;
  return Object.assign(draw, { preload: part.preload });
}

type OpenedProps = { visible?: boolean; onClose: () => void };

/**
 * For a sheet, dialog or window that a press opens. Its code is loaded when it is first `visible`. It then stays
 * mounted, to be animated when it closes.
 */
export function lazySheet<Module, Name extends keyof Module>(
  importModule: () => Promise<Module>,
  name: Name,
) {
  const Sheet = lazyPart(importModule, name, undefined, MissingSheet);
  const draw = (props: PropsOf<Module[Name]> & OpenedProps) => <OnceVisible Sheet={Sheet} props={props} />;
  return Object.assign(draw, { preload: Sheet.preload });
}

/**
 * Appears when a sheet's code couldn't be loaded. Closes the sheet, so that it doesn't open unexpectedly when the
 * network is back. The next press tries again.
 */
function MissingSheet({ visible = true, onClose, onRetry }: Partial<OpenedProps> & { onRetry: () => void }) {
  const hasJustFailed = useRef(true);
  const respond = useEffectEvent(() => {
    if (!hasJustFailed.current) return onRetry();
    onClose?.();
    reportMissingCode();
  });
  useEffect(() => {
    if (visible) respond();
    hasJustFailed.current = false;
  }, [visible]);
  return null;
}

type PartProps<Props> = {
  part: LazyModule<ComponentType<Props>>;
  props: Props;
  Placeholder?: ComponentType<Props>;
  Missing?: MissingPart<Props>;
};

function Part<Props extends object>({ part, props, Placeholder, Missing }: PartProps<Props>) {
  const [isMissing, setMissing] = useState(false);
  const noteMissing = () => {
    setMissing(true);
    // The code may be missing because there is a newer version of the app. `Missing` offers that itself.
    if (!isMissing && !Missing && isOutdated.snapshot()) offerNewVersion();
  };
  function retry() {
    setMissing(false);
    part.loadQuietly().catch(noteMissing);
  }
  const Loaded = useLazyModule(part, { onFailure: noteMissing });
  if (!Loaded && isMissing && Missing) return <Missing {...props} onRetry={retry} />;
  const shown = Loaded ?? Placeholder;
  return shown ? createElement(shown, props) : null;
}

type OnceVisibleProps<Props> = { Sheet: ComponentType<Props>; props: Props };

function OnceVisible<Props extends OpenedProps>({ Sheet, props }: OnceVisibleProps<Props>) {
  const { visible = true } = props;
  const [wasVisible, setWasVisible] = useState(visible);
  if (visible && !wasVisible) setWasVisible(true);
  return wasVisible ? <Sheet {...props} /> : null;
}
