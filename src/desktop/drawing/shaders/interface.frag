// What the materials of the interface share: a picture that they see with plain colours, and change.
in vec2 point;
in vec4 tint;
in vec2 change;
uniform sampler2D picture;
uniform vec4 _Alpha = vec4(1);
out vec4 pixel;

vec3 grey(vec3 color) { return vec3(dot(color, vec3(0.30, 0.59, 0.11))); }

vec3 recolor(vec3 color);

void main()
{
    vec4 seen = texture(picture, point) * tint;
    vec3 color = clamp(recolor(seen.rgb / max(seen.a, 0.002)), 0.0, 1.0);
    pixel = vec4(mix(color, grey(color), change.x) * (1.0 + change.y) * seen.a, seen.a) * _Alpha.x;
}
