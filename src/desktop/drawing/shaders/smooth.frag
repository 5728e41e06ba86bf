// Finds edges by their contrast and blurs along them.
uniform sampler2D picture;
out vec4 pixel;

float bright(vec3 color) { return dot(color, vec3(0.30, 0.59, 0.11)); }

void main()
{
    vec2 dot1 = 1.0 / vec2(textureSize(picture, 0)), at = gl_FragCoord.xy * dot1;
    vec3 here = texture(picture, at).rgb;
    float a = bright(texture(picture, at + dot1 * vec2(-1, 1)).rgb), b = bright(texture(picture, at + dot1).rgb);
    float c = bright(texture(picture, at - dot1).rgb), d = bright(texture(picture, at + dot1 * vec2(1, -1)).rgb), e = bright(here);
    float low = min(e, min(min(a, b), min(c, d))), high = max(e, max(max(a, b), max(c, d)));
    if (high - low < max(0.035, high * 0.125))
    {
        pixel = vec4(here, 1);
        return;
    }
    vec2 along = vec2((c + d) - (a + b), (a + c) - (b + d));
    along = clamp(along / (min(abs(along.x), abs(along.y)) + max((a + b + c + d) * 0.03, 0.008)), -8.0, 8.0) * dot1;
    vec3 near = 0.5 * (texture(picture, at - along / 6.0).rgb + texture(picture, at + along / 6.0).rgb);
    vec3 far = 0.5 * near + 0.25 * (texture(picture, at - along * 0.5).rgb + texture(picture, at + along * 0.5).rgb);
    // Too far means across another edge.
    pixel = vec4(bright(far) < low || bright(far) > high ? near : far, 1);
}
