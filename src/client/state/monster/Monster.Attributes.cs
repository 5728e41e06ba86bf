using dbc;

namespace runtime.monster;

/// <summary>
/// The attributes are computed when they are read and something has changed. Read <see cref="baseAttr"/> first: it is what
/// notices a change of the monster itself.
/// </summary>
public sealed partial class Monster
{
    /// <summary>Runes, relics or techs have changed.</summary>
    public bool extraDirty;

    TrainPresetMonster? trainPreset;
    int statVersion;
    MonsterAttr? baseCache, extraCache, runeCache, techCache;

    public bool baseDirty => stat.version != statVersion;
    public bool isDirty => baseDirty || extraDirty;

    /// <summary>Template, level, stars, physique and talents.</summary>
    public MonsterAttr baseAttr
    {
        get
        {
            if (baseDirty) refreshBaseAttr();
            return baseCache!;
        }
    }

    /// <summary>What runes, relics and talents add, and the same with techs. Null until the base has been read.</summary>
    public MonsterAttr? runeAttr
    {
        get
        {
            if (extraDirty) refreshExtraAttr();
            return runeCache;
        }
    }

    public MonsterAttr? extraAttr
    {
        get
        {
            if (extraDirty) refreshExtraAttr();
            return extraCache;
        }
    }

    public int speed => baseAttr.speed + (extraAttr?.speed ?? 0);

    public void refreshBaseAttr()
    {
        // A lesson may lend somebody who is stronger or weaker than his kind.
        baseCache = trainPreset?.attr is { hp: > 0 } given ? given : MonsterHelper.calcBaseAttr(this);
        extraDirty = true;
        statVersion = stat.version;
    }

    public void refreshExtraAttr()
    {
        runeCache = MonsterHelper.calcAddonAttr(this, runes, relics);
        techCache = MonsterHelper.calcTechAttr(this);
        extraCache = runeCache + techCache;
        extraDirty = false;
    }
}
