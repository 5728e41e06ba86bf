layout(location = 0) in vec4 position;   // clip space: the same quads serve the interface and the world
layout(location = 1) in vec2 place;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 shade;      // x takes colour away, y adds light
out vec2 point;
out vec4 tint;
out vec2 change;
void main() { point = place; tint = color; change = shade.xy; gl_Position = position; }
