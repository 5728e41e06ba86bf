in vec2 point;
in vec4 tint;
in vec2 change;
uniform sampler2D picture;
out vec4 pixel;
void main()
{
    vec4 seen = texture(picture, point) * tint;
    seen.rgb = mix(seen.rgb, vec3(dot(seen.rgb, vec3(0.30, 0.59, 0.11))), change.x) * (1.0 + change.y);
    pixel = seen;
}
