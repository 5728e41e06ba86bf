using pb_common;

namespace runtime.battle;

/// <summary>A row of the result screen: one of the player's monsters, or the bottle that keeps experience.</summary>
public sealed class UsingMonster
{
    public int templateId, level, star, talentStar;
    /// <summary>Experience before the battle, and what it brought.</summary>
    public int exp, gainExp;
    /// <summary>Lent by somebody else.</summary>
    public bool isAid;
    /// <summary>The level is then the number of full bottles.</summary>
    public bool isBottle;

    public UsingMonster(ResultMonster monster)
    {
        templateId = monster.TemplateId;
        level = monster.Level;
        star = monster.Star;
        talentStar = monster.TalentStar;
        exp = monster.ExpBefore;
        gainExp = monster.ExpGain;
        isAid = monster.IsAid;
    }

    /// <summary>Before the battle, with nothing gained yet.</summary>
    public UsingMonster(monster.Monster monster)
    {
        templateId = monster.templateId;
        level = monster.level;
        star = monster.star;
        talentStar = monster.talentStar;
        isAid = monster.aidData != null;
    }

    public UsingMonster(ExpBottle bottle)
    {
        isBottle = true;
        level = bottle.Count;
        exp = bottle.Exp;
    }
}
