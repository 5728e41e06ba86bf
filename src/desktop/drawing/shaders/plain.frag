// Premultiplied colours: a tint with alpha 0 adds light, so glows and panels share a draw call.
in vec2 point;
in vec4 tint;
uniform sampler2D picture;
out vec4 pixel;
void main() { pixel = texture(picture, point) * tint; }
