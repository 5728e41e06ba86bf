// Water and lava: slow rings on a deep ground. The pattern repeats every 0.6, so that it may turn around without a seam.
uniform vec4 _MainTex_ST = vec4(1, 1, 0, 0);
uniform vec4 _Crest = vec4(1), _Deep = vec4(0.1, 0.2, 0.4, 1);
uniform vec4 _Shine = vec4(0);

const float once = 6.2831853 / 0.6;

void main()
{
    vec2 at = (worldPosition.xz * vec2(0.14, 0.3) * _MainTex_ST.xy + _MainTex_ST.zw) * once;
    float rings = sin(at.x + 1.3 * sin(at.y)) + sin(at.y + 0.9 * sin(2.0 * at.x + 1.0));
    float line = smoothstep(0.34, 0.06, abs(rings)), shore = smoothstep(0.72, 1.0, extra.x);
    vec3 toEye = normalize(eye - worldPosition);
    float far = 1.0 - toEye.y, glint = pow(max(dot(reflect(-toEye, vec3(0, 1, 0)), sun), 0.0), 24.0);
    vec3 color = mix(_Deep.rgb, _Crest.rgb, clamp(0.30 + 0.12 * rings + 0.5 * line + 0.25 * shore, 0.0, 1.0));
    vec3 water = color * mix(shadeColor, sunColor, 0.75) + rimColor * far * far * 0.35 + sunColor * (glint * 0.6 + line * glint);
    finish(mix(water, color * (0.9 + 0.5 * line), _Shine.x), 1.0);
    pixel *= smoothstep(1.0, 0.86, extra.x);
}
