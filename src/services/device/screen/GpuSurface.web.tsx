import { useEffect, useEffectEvent, useRef } from 'react';
import type { GpuSurfaceProps } from './GpuSurface.types';

export function GpuSurface({ size, scale, onContext, onFailure }: GpuSurfaceProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const pixels = Math.round(size * window.devicePixelRatio);
  // Browsers show each frame without `endFrame`.
  const report = useEffectEvent((gl: WebGLRenderingContext | null) =>
    gl ? onContext({ gl, endFrame() {} }) : onFailure(),
  );

  useEffect(() => {
    const element = canvas.current;
    const gl = element?.getContext('webgl', { antialias: false, depth: false }) ?? null;
    const onLost = () => report(null);
    element?.addEventListener('webglcontextlost', onLost);
    report(gl);
    return () => {
      element?.removeEventListener('webglcontextlost', onLost);
      // A page can only have a few contexts, including those that await garbage collection.
      if (!element?.isConnected) gl?.getExtension('WEBGL_lose_context')?.loseContext();
    };
  }, []);

  return (
    <canvas
      ref={canvas}
      width={pixels}
      height={pixels}
      // To save time, the drawing has the pixels for `size`, enlarged by `scale`.
      style={{ width: size * scale, height: size * scale }}
    />
  );
}
