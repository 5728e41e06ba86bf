namespace tests;

/// <summary>What darkens the screen before battles, for tests without the canvas that brings it.</summary>
static class TestMask
{
    public static void hang()
    {
        var node = new Node("mask") { active = false };
        node.add<Animator>();
        View.masker = node.add<WidgetMasker>();
    }
}
