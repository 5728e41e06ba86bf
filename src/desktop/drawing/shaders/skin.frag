// The skin of everything, and the eyes of figures: extra.z is 1 on an eye, with the place on it in extra.xy.
uniform vec4 _LidColor = vec4(0);
uniform vec4 _Reality = vec4(1);         // at 0 it is but an image in silver glass
uniform vec3 glow, glowFrom;             // lamps near it, on the side that they see

const vec3 ink = vec3(0.06, 0.03, 0.10);

// A big glossy eye: white, iris with a light lower half, pupil, two highlights.
vec3 ball(vec2 at, vec3 iris)
{
    float r = length(at * vec2(1.0, 0.94) + vec2(0, 0.04));
    vec3 color = mix(iris * 1.9 + 0.12, iris * 0.30, smoothstep(-0.65, 0.35, at.y));
    color = mix(ink, color, smoothstep(0.36, 0.44, r));
    color = mix(color, iris * 0.16, smoothstep(0.68, 0.76, r));
    color = mix(color, vec3(0.98, 0.97, 1.0), smoothstep(0.80, 0.86, r));
    color = mix(vec3(1), color, smoothstep(0.22, 0.27, length(at - vec2(-0.26, 0.34))));
    color = mix(vec3(0.95), color, smoothstep(0.09, 0.13, length(at - vec2(0.30, -0.36))));
    return mix(color, ink, smoothstep(0.88, 0.93, length(at)));
}

// The lids meet a little below the middle and leave a smiling line.
vec3 lids(vec2 at, vec3 color)
{
    float upper = mix(1.15, -0.28, mood.x) - 0.45 * at.x * at.x, lower = mix(-1.3, -0.28, mood.x) - 0.45 * at.x * at.x;
    color *= mix(0.62, 1.0, smoothstep(0.0, 0.35, upper - at.y));
    color = mix(color, _LidColor.rgb, max(smoothstep(upper, upper + 0.05, at.y), smoothstep(lower + 0.05, lower, at.y)));
    float lash = smoothstep(0.15, 0.09, abs(at.y - upper)) * smoothstep(0.95, 0.80, length(at));
    return mix(color, ink, lash);
}

void main()
{
    vec3 n = normalize(worldNormal), toEye = normalize(eye - worldPosition), base = tint.rgb;
    float facing = max(dot(n, toEye), 0.0);
    if (extra.z > 0.5)
    {
        finish(lids(extra.xy, ball(extra.xy, base)) * mix(shadeColor, sunColor, max(lit(n), 0.75)), facing);
        return;
    }
    float shine = max(dot(n, normalize(sun + toEye)), 0.0);
    float lamps = dot(n, glowFrom);
    vec3 color = base * (mix(shadeColor, sunColor, lit(n)) + glow * (0.25 + 0.75 * smoothstep(-0.5, 0.8, lamps)));
    color += glow * smoothstep(0.40, 0.75, 1.0 - facing) * smoothstep(-0.55, 0.25, lamps);
    float rim = smoothstep(0.52, 0.86, 1.0 - facing) * smoothstep(-0.25, 0.6, n.y + 0.35 * abs(n.x));
    color += rimColor * rim * (0.30 + 0.7 * base);
    color += sunColor * extra.w * (0.55 * smoothstep(0.90, 0.96, shine) + 0.25 * smoothstep(0.55, 0.95, shine));
    color = mix(color, base * (1.0 + 0.55 * facing), tint.a);
    vec3 image = vec3(0.42, 0.55, 0.95) * (0.35 + 0.8 * dot(color, vec3(0.30, 0.59, 0.11))) + vec3(0.75, 0.85, 1.0) * (shine * shine * 0.4 + (1.0 - facing) * (1.0 - facing));
    finish(mix(image, color, _Reality.x), facing);
}
