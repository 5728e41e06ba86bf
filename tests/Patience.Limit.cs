namespace tests;

static partial class Patience
{
    public const int seconds = 120, milliseconds = seconds * 1000;
}
