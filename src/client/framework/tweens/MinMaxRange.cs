public sealed class MinMaxRange(float min, float max)
{
    public float minValue = min, maxValue = max;
}
