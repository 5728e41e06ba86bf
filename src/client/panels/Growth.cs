using pb_common;
using pb_monster;
using runtime.monster;
using Monster = runtime.monster.Monster;

/// <summary>What makes a monster stronger, at one moment.</summary>
readonly record struct Strength(int star, int level, int talentStar, int soulLevel);

/// <summary>How a monster was before and after something has made it stronger.</summary>
sealed record Growth(Monster monster, Strength before, Strength after)
{
    /// <summary>Its experience is played too: bar after bar.</summary>
    public bool withExp { get; init; }
    /// <summary>It has gained a star, or stars of its talents.</summary>
    public bool withStars { get; init; }
    public int expBefore { get; init; }
    public int expAfter { get; init; }
    public bool alwaysShowTalent { get; init; }
    /// <summary>It is built in another way now, instead of being stronger.</summary>
    public (Physique before, Physique after)? physiques { get; init; }
    public IReadOnlyList<MonsterSpell> spells { get; init; } = [];
    public IReadOnlyList<SpellUpgrade> upgrades { get; init; } = [];

    static Strength now(Monster monster) => new(monster.star, monster.level, monster.talentStar, monster.soulLevel);

    public static Growth of(Monster monster, S_POWERUP message) => new(monster,
        now(monster) with { level = message.Before.Level, soulLevel = message.Before.SoulLevel }, now(monster) with { level = message.After.Level, soulLevel = message.After.SoulLevel })
    {
        withExp = true, expBefore = message.Before.Exp, expAfter = message.After.Exp, alwaysShowTalent = message.Before.SoulLevel != message.After.SoulLevel,
        spells = message.Before.SpellList, upgrades = message.SpellUpgradeList,
    };

    public static Growth of(Monster monster, S_EVOLVE message) => new(monster,
        now(monster) with { star = monster.star - 1, level = message.Before.Level, soulLevel = message.Before.SoulLevel },
        now(monster) with { level = message.After.Level, soulLevel = message.After.SoulLevel })
    {
        withStars = true, spells = message.Before.SpellList, upgrades = message.SpellUpgradeList,
    };

    public static Growth of(Monster monster, S_TALENT_EVOLVE message) =>
        new(monster, now(monster) with { talentStar = message.StarBefore }, now(monster) with { talentStar = message.StarAfter }) { withStars = true, alwaysShowTalent = true };

    /// <summary>The player still has to decide whether he wants the new body.</summary>
    public static Growth of(Monster monster, Physique before, Physique after) => new(monster, now(monster), now(monster)) { physiques = (before, after) };

    /// <summary>It has the new body already, so both are shown from the start.</summary>
    public static Growth of(Monster monster, S_TRANSFER message) => of(monster, new(message.OldPhysique), new(message.NewPhysique)) with { withStars = true };

    /// <summary>The attributes as they were, and how they have changed.</summary>
    public DisplayAttr[] attributes(bool changed)
    {
        if (physiques is { } built) return changed || withStars ? MonsterHelper.getPhysiqueAttrs(monster, built.before, built.after) : MonsterHelper.getMainAttrs(monster, null, null);
        var to = changed ? after : before;
        return MonsterHelper.getPowerupAttrs(monster, before.star, before.level, before.talentStar, before.soulLevel, to.star, to.level, to.talentStar, to.soulLevel,
            !changed && alwaysShowTalent);
    }
}
