// What all surfaces of the world share: the light of the place, its fog, and the values that every material may have.
in vec3 worldPosition, worldNormal;
in vec4 tint, extra;

uniform vec3 eye, sun, sunColor, shadeColor, rimColor, fogColor;
uniform float fogDensity;
uniform vec4 mood;                       // of figures: x = how far the eyes are shut, y = how far it has turned to light

uniform vec4 _Color = vec4(1);
uniform vec4 _Lightness = vec4(1);
uniform vec4 _EmissionColor = vec4(0);
uniform vec4 _LightColor = vec4(1);
uniform vec4 _Alpha = vec4(1);
uniform vec4 _Grey = vec4(0);            // how much of its colours is lost

out vec4 pixel;

// Soft steps, as a brush would set them.
float lit(vec3 normal)
{
    float light = dot(normal, sun) * 0.5 + 0.5;
    return smoothstep(0.40, 0.62, light) * 0.82 + smoothstep(0.62, 1.0, light) * 0.18;
}

// A flash wraps a figure from its edge inwards. Fog begins at half the distance at which it hides everything.
void finish(vec3 color, float facing)
{
    color = mix(color, vec3(dot(color, vec3(0.30, 0.59, 0.11))), _Grey.x);
    color = mix(color * _Color.rgb * _Lightness.x + _EmissionColor.rgb * (1.0 - 0.6 * facing), _LightColor.rgb, mood.y * (0.35 + 0.65 * (1.0 - facing)));
    float fog = smoothstep(0.48, 1.0, distance(eye, worldPosition) * fogDensity);
    pixel = vec4(mix(color, fogColor, fog), 1) * _Alpha.x;
}
