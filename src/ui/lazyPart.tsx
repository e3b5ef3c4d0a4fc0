import { type ComponentType, createElement, useState } from 'react';
import { type LazyModule, lazyModule, useLazyModule } from '@/services/lazyModule';

type PropsOf<Component> = Component extends ComponentType<infer Props> ? Props & object : never;

/**
 * A component whose code is loaded when it is first drawn, or before by its `preload`; the placeholder stands
 * in until then. React's own `lazy` would hold each first showing back for 300 ms, and remember a failed fetch.
 *
 *     const Chart = lazyPart(() => import('./Chart'), 'Chart', ChartSkeleton);
 */
export function lazyPart<Module, Name extends keyof Module>(
  importModule: () => Promise<Module>,
  name: Name,
  Placeholder?: ComponentType<PropsOf<Module[Name]>>,
) {
  type Props = PropsOf<Module[Name]>;
  const part = lazyModule(async () => (await importModule())[name] as ComponentType<Props>);
  const draw = (props: Props) => <Part part={part} props={props} Placeholder={Placeholder} />;
  return Object.assign(draw, { preload: part.preload });
}

/** A sheet, dialog or menu that costs nothing until it is first `visible`, and then stays, so that it can leave. */
export function lazySheet<Module, Name extends keyof Module>(
  importModule: () => Promise<Module>,
  name: Name,
) {
  const Sheet = lazyPart(importModule, name);
  const draw = (props: PropsOf<Module[Name]> & { visible: boolean }) => (
    <OnceVisible Sheet={Sheet} props={props} />
  );
  return Object.assign(draw, { preload: Sheet.preload });
}

type PartProps<Props> = {
  part: LazyModule<ComponentType<Props>>;
  props: Props;
  Placeholder?: ComponentType<Props>;
};

function Part<Props extends object>({ part, props, Placeholder }: PartProps<Props>) {
  const shown = useLazyModule(part) ?? Placeholder;
  return shown ? createElement(shown, props) : null;
}

type OnceVisibleProps<Props> = { Sheet: ComponentType<Props>; props: Props };

function OnceVisible<Props extends { visible: boolean }>({ Sheet, props }: OnceVisibleProps<Props>) {
  const [wasVisible, setWasVisible] = useState(props.visible);
  if (props.visible && !wasVisible) setWasVisible(true);
  return wasVisible ? <Sheet {...props} /> : null;
}
