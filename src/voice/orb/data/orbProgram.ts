/*
 * Builds the WebGL program that paints the orb and returns the two functions that use it, `draw`
 * and `release`. Both shaders are compiled and linked first, then one buffer of corners, the
 * attributes and the blending are set up a single time. All of that stays in the context as
 * current state, so `draw` only sends the uniforms and paints, and relies on nothing else changing
 * that state between frames. A failed step throws an `OrbGLError` that names its stage.
 */
import { ORB_FRAGMENT, ORB_VERTEX } from './orbShaders';
import type { OrbUniforms } from './orbUniforms';

type Gl = WebGLRenderingContext;
type Stage = 'vertex' | 'fragment' | 'link';

export class OrbGLError extends Error {
  override name = 'OrbGLError';
  /**
   * `link` also stands for a program or a buffer that could not be created.
   */
  readonly stage: Stage;

  constructor(stage: Stage, log: string | null) {
    // Keeps the first line of the log, cut to 200 characters. With a null or blank log, the
    // message ends without a detail.
    const detail = log?.trim().split('\n')[0]?.slice(0, 200);
    super(`orb ${stage} shader failed${detail ? `: ${detail}` : ''}`);
    this.stage = stage;
  }
}

/** Four corners that cover the surface, each as x, y, u and v. */
const QUAD = [-1, -1, 0, 0, 1, -1, 1, 0, -1, 1, 0, 1, 1, 1, 1, 1];
/**
 * Each corner has four floats of 4 bytes, so a corner takes 16 bytes, and u and v start at byte 8,
 * after x and y.
 */
const VERTEX_BYTES = 16;
const ATTRIBUTE_OFFSETS = { position: 0, uv: 8 };

function compileShader(gl: Gl, stage: 'vertex' | 'fragment') {
  const shader = gl.createShader(stage === 'vertex' ? gl.VERTEX_SHADER : gl.FRAGMENT_SHADER);
  if (!shader) throw new OrbGLError(stage, 'createShader returned null');
  gl.shaderSource(shader, stage === 'vertex' ? ORB_VERTEX : ORB_FRAGMENT);
  gl.compileShader(shader);
  if (gl.getShaderParameter(shader, gl.COMPILE_STATUS)) return shader;
  const log = gl.getShaderInfoLog(shader);
  gl.deleteShader(shader);
  throw new OrbGLError(stage, log);
}

function linkProgram(gl: Gl) {
  const shaders: WebGLShader[] = [];
  try {
    shaders.push(compileShader(gl, 'vertex'));
    shaders.push(compileShader(gl, 'fragment'));
    const program = gl.createProgram();
    if (!program) throw new OrbGLError('link', 'createProgram returned null');
    for (const shader of shaders) gl.attachShader(program, shader);
    gl.linkProgram(program);
    if (gl.getProgramParameter(program, gl.LINK_STATUS)) return program;
    const log = gl.getProgramInfoLog(program);
    gl.deleteProgram(program);
    throw new OrbGLError('link', log);
  } finally {
    // Runs after success too. WebGL only marks an attached shader for deletion and frees it with
    // its program, so the linked program keeps working. If the second shader fails to compile,
    // this frees the first.
    for (const shader of shaders) gl.deleteShader(shader);
  }
}

/** Throws an `OrbGLError` after a failure, and leaves nothing on the GPU. */
export function compileOrbProgram(gl: Gl) {
  const program = linkProgram(gl);
  // biome-ignore lint/correctness/useHookAtTopLevel: a call of WebGL, not a hook
  gl.useProgram(program);
  const quad = gl.createBuffer();
  if (!quad) {
    gl.deleteProgram(program);
    throw new OrbGLError('link', 'createBuffer returned null');
  }
  gl.bindBuffer(gl.ARRAY_BUFFER, quad);
  gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(QUAD), gl.STATIC_DRAW);
  // The buffer must be bound by now, as `vertexAttribPointer` ties each attribute to the buffer
  // bound at that moment.
  for (const [name, offset] of Object.entries(ATTRIBUTE_OFFSETS)) {
    const attribute = gl.getAttribLocation(program, name);
    gl.enableVertexAttribArray(attribute);
    gl.vertexAttribPointer(attribute, 2, gl.FLOAT, false, VERTEX_BYTES, offset);
  }
  gl.disable(gl.DEPTH_TEST);
  gl.enable(gl.BLEND);
  // The shader's colour is not yet multiplied by its alpha, so that happens here. Alpha itself has
  // the factor `ONE`, or it would be multiplied twice: 0.5 on the cleared surface stays 0.5
  // instead of becoming 0.25.
  gl.blendFuncSeparate(gl.SRC_ALPHA, gl.ONE_MINUS_SRC_ALPHA, gl.ONE, gl.ONE_MINUS_SRC_ALPHA);
  gl.clearColor(0, 0, 0, 0);

  // Looks up each location only once, as phones have to wait for the GPU's thread each time.
  const locations = new Map<string, WebGLUniformLocation | null>();
  function locate(name: string) {
    // Tests with `has`, as null is a valid result for a uniform the shader doesn't use, and is
    // remembered too. WebGL ignores a value sent to a null location.
    if (!locations.has(name)) locations.set(name, gl.getUniformLocation(program, name));
    return locations.get(name) ?? null;
  }

  return {
    draw(uniforms: OrbUniforms) {
      // Read again for each frame, so that the orb still fills the surface after a change of size.
      gl.viewport(0, 0, gl.drawingBufferWidth, gl.drawingBufferHeight);
      gl.clear(gl.COLOR_BUFFER_BIT);
      for (const [name, value] of Object.entries(uniforms)) {
        if (typeof value === 'number') gl.uniform1f(locate(name), value);
        else if (value.length === 2) gl.uniform2f(locate(name), ...value);
        else gl.uniform3f(locate(name), ...value);
      }
      // As a strip, the four corners form two triangles that share a diagonal, so the order in
      // `QUAD` matters.
      gl.drawArrays(gl.TRIANGLE_STRIP, 0, 4);
    },
    release() {
      try {
        gl.deleteBuffer(quad);
        gl.deleteProgram(program);
      } catch {
        // The context is gone, and its buffer and program with it.
      }
    },
  };
}
