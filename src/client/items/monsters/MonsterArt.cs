/// <summary>Pictures of creatures by the names that the tables give them.</summary>
static class MonsterArt
{
    /// <summary>From head to foot, without a background; those that are only painted as a portrait show that.</summary>
    public static Sprite? body(string display) => Figures.school(display) != null ? Art.find("portrait/" + display) : Atlas.chara?.get(display);
}
