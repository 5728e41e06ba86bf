using commdef;

/// <summary>Pictures of creatures by the names that the tables give them.</summary>
static class MonsterArt
{
    /// <summary>From head to foot, without a background; those that are only painted as a portrait show that.</summary>
    public static Sprite? body(string display) => Figures.school(display.Split(' ')[0]) != null ? Art.find("portrait/" + display) : Atlas.chara?.get(display);

    /// <summary>The card of a school, on which a monster is introduced.</summary>
    public static Sprite? card(SCHOOL school) => Art.find("monster_card " + palette(school));

    /// <summary>A paper lantern, dark without a school.</summary>
    public static Sprite? lantern(SCHOOL school) => Art.find("wish_lantern " + palette(school));

    /// <summary>What art calls the colours of a school.</summary>
    public static string palette(SCHOOL school) => school is SCHOOL.SCH_ALONE ? "neutral" : school.ToString()["SCH_".Length..].ToLowerInvariant();
}
