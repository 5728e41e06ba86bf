namespace samples;

/// <summary>The first story of a new player, at some of its moments.</summary>
[Place("story01", SCENE.STORY)]
sealed class StorySamples : Samples
{
    public void storyBegin() => wait(1);
    public void storyGreeting() => wait(11);
}
