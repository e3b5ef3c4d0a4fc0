export type GpuContext = {
  gl: WebGLRenderingContext;
  /** Shows what has been drawn. */
  endFrame: () => void;
};

/** A transparent square to draw on with WebGL shaders, without multisampling. */
export type GpuSurfaceProps = {
  /** The length of a side in points. The square has the screen's own resolution. */
  size: number;
  /** Enlarges the square around its centre. */
  scale: number;
  /** May be called again, with a context that replaces the previous one. */
  onContext: (context: GpuContext) => void;
  /** Called if a browser has no context or has lost it. On phones, only calls to the context fail. */
  onFailure: () => void;
};
