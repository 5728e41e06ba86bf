void main()
{
    vec3 n = normalize(worldNormal), toEye = normalize(eye - worldPosition), base = tint.rgb;
    float facing = max(dot(n, toEye), 0.0), shine = max(dot(n, normalize(sun + toEye)), 0.0);
    vec3 color = base * mix(shadeColor, sunColor, lit(n));
    float rim = smoothstep(0.52, 0.86, 1.0 - facing) * smoothstep(-0.25, 0.6, n.y + 0.35 * abs(n.x));
    color += rimColor * rim * (0.30 + 0.7 * base);
    color += sunColor * extra.w * (0.55 * smoothstep(0.90, 0.96, shine) + 0.25 * smoothstep(0.55, 0.95, shine));
    finish(mix(color, base * (1.0 + 0.55 * facing), tint.a), facing);
}
