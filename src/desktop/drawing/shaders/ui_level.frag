// Stretches what lies between a black and a white point, from 0 to 255, and bends it by gamma.
uniform vec4 _inBlack = vec4(0), _inWhite = vec4(255), _inGamma = vec4(1);
vec3 recolor(vec3 color)
{
    vec3 level = clamp((color * 255.0 - _inBlack.x) / max(_inWhite.x - _inBlack.x, 1.0), 0.0, 1.0);
    return pow(level, vec3(1.0 / max(_inGamma.x, 0.01)));
}
