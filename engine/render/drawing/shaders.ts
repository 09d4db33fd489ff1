/*
 * Builds a filter from a shared shader head and the body of one kind, then drives it through two
 * uniforms that set() writes and the shader reads for each pixel. Colours are premultiplied, so
 * added glow is multiplied by alpha to keep transparent parts dark.
 */
import { defaultFilterVert, Filter, GlProgram, UniformGroup } from 'pixi.js'

/**
 * cloud() blends the grain of four cell corners, so neighbouring cells meet without a seam and
 * values stay within 0 and 1.
 */
const head = /* glsl */ `
in vec2 vTextureCoord;
out vec4 finalColor;
uniform sampler2D uTexture;
uniform highp vec4 uInputSize;
uniform highp vec4 uOutputFrame;
uniform float uAmount;
uniform vec3 uCircle;

float grain(vec2 p) {
  return fract(sin(dot(p, vec2(127.1, 311.7))) * 43758.5453);
}
float cloud(vec2 p) {
  vec2 cell = floor(p);
  vec2 f = fract(p);
  f = f * f * (3.0 - 2.0 * f);
  float low = mix(grain(cell), grain(cell + vec2(1.0, 0.0)), f.x);
  float high = mix(grain(cell + vec2(0.0, 1.0)), grain(cell + vec2(1.0, 1.0)), f.x);
  return mix(low, high, f.y);
}
`

/**
 * Burn leaves the picture whole at amount 0 and nothing at 1, as fuel stays below 1.05; fuel 0.5
 * burns through at about 0.48. Reveal reaches the corners because far is at most about 1.08 there,
 * below 1.15. Fog with radius 100 is clear up to 80 and darkest from 111; the added 1.0 keeps the
 * two edges apart at radius 0.
 */
const bodies = {
  /** Holes with glowing rims eat the picture. */
  burn: /* glsl */ `
void main() {
  vec4 color = texture(uTexture, vTextureCoord);
  vec2 place = vTextureCoord * uInputSize.xy;
  float fuel = 0.6 * cloud(place / 26.0) + 0.4 * cloud(place / 9.0);
  float left = fuel - uAmount * 1.05;
  float lit = smoothstep(0.0, 0.08, uAmount);
  float ember = lit * (1.0 - smoothstep(0.02, 0.1, left));
  float coal = lit * (1.0 - smoothstep(0.08, 0.24, left));
  color.rgb *= 1.0 - 0.75 * coal;
  color.rgb += color.a * ember * vec3(1.0, 0.62, 0.2);
  finalColor = color * step(0.0, left);
}
`,
  /** Opens from the middle behind a bright rim. */
  reveal: /* glsl */ `
void main() {
  vec4 color = texture(uTexture, vTextureCoord);
  vec2 place = vTextureCoord * uInputSize.xy;
  vec2 share = place / uOutputFrame.zw - 0.5;
  float far = length(share) * 1.3 + 0.16 * cloud(place / 22.0);
  float front = uAmount * 1.15 - far;
  float rim = (1.0 - smoothstep(0.0, 0.14, front)) * (1.0 - smoothstep(0.85, 1.0, uAmount));
  color.rgb += color.a * rim * vec3(1.0, 0.86, 0.55);
  finalColor = color * smoothstep(0.0, 0.03, front);
}
`,
  /** Dark everywhere but in a circle. */
  fog: /* glsl */ `
void main() {
  vec4 color = texture(uTexture, vTextureCoord);
  vec2 place = vTextureCoord * uInputSize.xy + uOutputFrame.xy;
  float far = distance(place, uCircle.xy);
  float dark = uAmount * smoothstep(uCircle.z * 0.8, uCircle.z * 1.1 + 1.0, far);
  finalColor = vec4(color.rgb * (1.0 - dark), color.a);
}
`,
}

export type EffectKind = keyof typeof bodies

export class EffectFilter extends Filter {
  constructor(readonly kind: EffectKind) {
    // Each filter has its own uniform group, so two of one kind can stand at different amounts.
    super({
      glProgram: GlProgram.from({ vertex: defaultFilterVert, fragment: head + bodies[kind], name: kind }),
      resources: {
        effect: new UniformGroup({
          uAmount: { value: 0, type: 'f32' },
          uCircle: { value: new Float32Array(3), type: 'vec3<f32>' },
        }),
      },
      resolution: 'inherit',
      antialias: 'inherit',
    })
  }

  /** The circle counts in window pixels. */
  set(amount: number, x = 0, y = 0, radius = 0): void {
    // Burn and reveal never read the circle, so the amount alone is enough for them.
    const { uniforms } = this.resources.effect as UniformGroup
    uniforms.uAmount = amount
    ;(uniforms.uCircle as Float32Array).set([x, y, radius])
  }
}
