using client.data;
using commdef;

namespace dbc;

/// <summary>One enemy of a stage. Without a template its place is empty.</summary>
public class Enemy
{
    [Refers(DBCFiles.MONSTER_TEMPLATE)] public int template;
    public int star, level;
    [Derived] public UNIT_TYPE type;
    [Derived] public int bossExtraSpell;

    public const int levelForPassives = 20;
    /// <summary>Only those who lead the others use their passive skills, and among beginners not even they.</summary>
    public bool usesPassives => level >= levelForPassives && type is not (UNIT_TYPE.UNIT_NORMAL or UNIT_TYPE.UNIT_WARD);
}

/// <summary>An enemy of a heroic dungeon with the skills that the chosen options change. Built before a battle.</summary>
public class HeroicEnemy
{
    public Enemy info;
    public List<int> newSkills;
    public Dictionary<int, int> replaceSkills;

    public HeroicEnemy(Enemy info)
    {
        this.info = info;
        newSkills = [];
        replaceSkills = [];
    }
}
