export const ORB_VERTEX = `
attribute vec2 position;
attribute vec2 uv;
varying vec2 vUv;

void main() {
  vUv = uv;
  gl_Position = vec4(position, 0.0, 1.0);
}`;

/**
 * Draws a glass ball with folding light inside. It runs for every pixel of every frame, so it uses waves instead of
 * noise. Most numbers are the strength or the width of an effect. `packOrbUniforms` sets the variables that begin with
 * "u":
 * - `uPresence`, `uScale`: opacity and size. `uSeed` varies the pattern. `uDetail` is 0 if the orb is small.
 * - `uFocus`, `uWarp`: how much the light inside is twisted and distorted.
 * - `uEnergy`, `uOnset`: how loud the voice is, and a pulse when it gets louder. `uLow`, `uMid`, `uHigh`: its tones.
 * - `uRim`, `uHalo`: light at the edge, and the glow around the orb. `uRing`, `uSatellite`: what circles it.
 * - `uIgnite`, `uExtinguish`, `uAlert`: a flash when a mode begins, a dark orb after an error, an alert's colour.
 */
export const ORB_FRAGMENT = `
precision highp float;
varying vec2 vUv;

// uTime is the orb's own time, which is slower in calm modes. uRawTime is in seconds.
uniform float uTime, uRawTime, uScale, uPresence, uFocus, uWarp, uRim, uHalo, uEnergy, uOnset;
uniform float uLow, uMid, uHigh, uIgnite, uExtinguish, uAlert, uRing, uSatellite, uSeed, uDetail;
uniform vec2 uResolution;
uniform vec3 uShadow, uCore, uLight, uHotspot, uCool, uRimColor, uAlertColor;

const float TURN = 6.2831853;

vec2 rotate(vec2 point, float angle) {
  float c = cos(angle), s = sin(angle);
  return vec2(c * point.x - s * point.y, s * point.x + c * point.y);
}

float gaussian(float distance, float width) {
  return exp(-distance * distance / (width * width));
}

// Blends a linear colour over what is drawn so far, which is sRGB with premultiplied alpha.
vec4 blendOver(vec4 below, vec3 color, float alpha) {
  return mix(below, vec4(pow(max(color, 0.0), vec3(1.0 / 2.2)), 1.0), clamp(alpha, 0.0, 1.0));
}

vec3 gradient(float tone) {
  vec3 color = mix(uShadow, uCore, smoothstep(-0.05, 0.5, tone));
  color = mix(color, uLight, smoothstep(0.42, 0.92, tone));
  return mix(color, uHotspot, smoothstep(0.82, 1.25, tone));
}

vec3 body(vec2 point) {
  float depth = sqrt(max(0.0, 1.0 - dot(point, point)));
  vec3 normal = vec3(point, depth);
  float time = uTime * 0.55 + uSeed * 40.0;

  // The pattern of light: refracted by the ball, and twisted around its centre while the model is thinking.
  vec2 flow = rotate(point * 2.1 / (0.75 + depth * 0.6), uSeed * TURN + time * 0.16 + uFocus * depth * 2.4);
  flow += uWarp * 0.55 * sin(flow.yx * 1.15 + vec2(time, 1.7 - time * 0.8));
  flow += uWarp * (0.26 + 0.1 * uMid) * sin(flow.yx * 2.1 + vec2(2.3 - time * 1.2, time * 0.9));
  flow += uDetail * (0.05 + 0.07 * uHigh) * sin(flow.yx * 4.3 + time * 1.7);
  float fold = sin(flow.x * 1.05 + time * 0.4) * cos(flow.y * 0.85 - time * 0.3);

  float lighting = dot(normal, vec3(-0.42, 0.56, 0.71));
  float centreLight = gaussian(length(point), mix(0.75, 0.4, uFocus));
  float tone = 0.3 + 0.34 * lighting + 0.24 * fold + centreLight * (0.16 * uFocus + 0.24 * uEnergy + 0.08 * uOnset);
  tone += uDetail * 0.13 * gaussian(fold - 0.25, 0.14) * depth;
  vec3 color = gradient(tone + uIgnite * 0.6 - uExtinguish * 0.24);
  color = mix(color, uCool, 0.2 * (1.0 - smoothstep(-0.8, -0.1, fold)) * (1.0 - uExtinguish));

  float edge = pow(1.0 - depth, 2.6);
  color += uCore * edge * 0.7 * smoothstep(0.0, 1.0, dot(point, vec2(0.55, -0.83)));
  color = mix(color, mix(uLight, uRimColor, 0.5), edge * uRim * 0.85);
  return color + uHotspot * 0.3 * pow(max(lighting, 0.0), 36.0) * (1.0 - uExtinguish);
}

void main() {
  vec2 fromCentre = vUv * 2.0 - 1.0;
  float radius = uScale / 1.9; // ORB_BOX_RATIO_LEGACY
  // From here on, distances are in radii of the body.
  vec2 point = fromCentre / radius;
  float pixel = 2.0 / (uResolution.x * radius);
  float angle = atan(point.y, point.x + 1e-6);
  float ripple = uLow * 0.009 * sin(angle * 3.0 + uTime * 2.1) + uMid * 0.003 * sin(angle * 5.0 - uTime * 2.9);
  point /= 1.0 + ripple;
  float centreDistance = length(point);

  // The glow fades out before the edge of the surface.
  float beat = 0.5 + 0.5 * sin(uRawTime * 3.6);
  float glow = exp(-max(centreDistance - 1.0, 0.0) * 3.4) * (1.0 - smoothstep(0.55, 0.98, length(fromCentre)));
  float strength = uHalo * 0.42 + uEnergy * 0.16 + uIgnite * 0.4 + uAlert * beat * 0.2;
  vec3 glowColor = mix(mix(uCore, uLight, 0.3), uAlertColor, uAlert);
  vec4 drawn = blendOver(vec4(0.0), glowColor, glow * strength * uPresence);

  // An arc that circles the orb, with a fading tail.
  float sweep = fract((-angle - uRawTime * 3.4) / TURN);
  drawn = blendOver(drawn, glowColor, uRing * gaussian(centreDistance - 1.17, 0.016) * sweep * sweep * (1.0 - smoothstep(0.97, 1.0, sweep)));

  // A small ball on its track around the orb.
  float satelliteDistance = length(point - 1.22 * vec2(sin(uTime * 1.3), cos(uTime * 1.3)));
  drawn = blendOver(drawn, glowColor, uSatellite * (0.14 * gaussian(centreDistance - 1.22, 0.009) + 0.45 * gaussian(satelliteDistance, 0.11 + 0.05 * uAlert * beat)));
  drawn = blendOver(drawn, glowColor, uSatellite * (1.0 - smoothstep(0.05 - pixel, 0.05 + pixel, satelliteDistance)));

  float bodyAlpha = 1.0 - smoothstep(1.0 - pixel, 1.0 + pixel, centreDistance);
  if (bodyAlpha > 0.0) drawn = blendOver(drawn, body(point), bodyAlpha * mix(0.55, 1.0, uPresence));

  // Removes the alpha from the colour, as orbProgram multiplies them when it blends.
  gl_FragColor = vec4(drawn.rgb / max(drawn.a, 1e-4), drawn.a);
}`;
