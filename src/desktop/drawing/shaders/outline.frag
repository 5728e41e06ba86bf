// The back of the swollen mesh shows around the figure.
void main() { finish(tint.rgb * 0.22 + vec3(0.03, 0.01, 0.07), 0.0); }
