// Only the opaque part of a shape counts for the mask.
in vec2 point;
in vec4 tint;
in vec2 change;
uniform sampler2D picture;
out vec4 pixel;
void main()
{
    if (texture(picture, point).a * tint.a < 0.5) discard;
    pixel = vec4(0);
}
