// Soft daylight from one sun.
in vec3 worldPosition, worldNormal;
in vec4 tint, extra;
uniform vec4 _Color;
uniform vec3 sun;
out vec4 pixel;
void main()
{
    float light = dot(normalize(worldNormal), sun) * 0.5 + 0.5;
    pixel = vec4(tint.rgb * _Color.rgb * mix(0.35 + 0.65 * light, 1.0, tint.a), 1);
}
