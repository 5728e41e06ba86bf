// Multiplied with the picture that is there.
uniform vec3 channels;
out vec4 pixel;
void main() { pixel = vec4(channels, 1); }
