namespace tests.guide;

public sealed class SpeakersTest(GameTables tables) : IClassFixture<GameTables>
{
    [Fact]
    public void every_talk_has_words_and_everybody_who_talks_a_face()
    {
        _ = tables;
        Assert.Equal(DBC.dialogs.Keys.Order(), DBC.dialogContents.Keys.Order());
        var faces = DBC.monsters.Values.Select(static monster => monster.display).ToHashSet();
        Assert.All(DBC.dialogRoles.Values, role => Assert.Contains(role.display, faces));
    }
}
