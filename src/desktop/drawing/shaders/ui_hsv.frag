// The hue turns by degrees around the line from black to white; the others multiply.
uniform vec4 _Hue = vec4(0), _Saturation = vec4(1), _Value = vec4(1);
vec3 recolor(vec3 color)
{
    const vec3 axis = vec3(0.57735);
    float angle = radians(_Hue.x);
    color = color * cos(angle) + cross(axis, color) * sin(angle) + axis * dot(axis, color) * (1.0 - cos(angle));
    return mix(grey(color), color, _Saturation.x) * _Value.x;
}
