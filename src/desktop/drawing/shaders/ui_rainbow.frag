// All hues side by side over the picture, like the inside of a shell.
uniform vec4 _Hue = vec4(0);
vec3 recolor(vec3 color)
{
    float place = radians((gl_FragCoord.x + gl_FragCoord.y) * 1.2 + _Hue.x);
    return grey(color) * (0.75 + 0.45 * cos(place + vec3(0.0, 2.1, 4.2)));
}
