export type GpuContext = {
  gl: WebGLRenderingContext;
  /** Shows what has been drawn. */
  endFrame: () => void;
};

/** A clear square to draw on with shaders, without multisampling. */
export type GpuSurfaceProps = {
  /** Its side in points, each with as many pixels as the screen has. */
  size: number;
  /** Magnifies it about its centre. */
  scale: number;
  /** May be called again, with a context that replaces the last. */
  onContext: (context: GpuContext) => void;
  /** A browser has no context to give, or has lost it. A phone tells only by calls that fail. */
  onFailure: () => void;
};
