// Soft daylight from one sun.
void main()
{
    float light = dot(normalize(worldNormal), sun) * 0.5 + 0.5;
    finish(tint.rgb * mix(0.35 + 0.65 * light, 1.0, tint.a), 1.0);
}
