using commdef;
using pb_common;
using pb_monster;
using server.game;

namespace server.modules.monsters;

/// <summary>The monsters that a request uses up for another one. Each is checked when it is added; then all go at once.</summary>
sealed class Food(Player player, int eater)
{
    readonly List<StorageKey> stored = [];

    public List<RawMonster> monsters { get; } = [];
    public int count => monsters.Count + stored.Count;

    /// <summary>From the bag. Those that the player holds dear, or that wear something, stay.</summary>
    public RawMonster add(int id, Enum missing, Enum unfit)
    {
        var monster = player.all<RawMonster>().find(id) ?? throw new Refused(missing);
        if (id == eater || monsters.Exists(other => other.Id == id)) throw new Refused(unfit, MATERIAL_ERROR.ME_DUPLICATION);
        if (Duties.of(player, monster) is not MATERIAL_ERROR.ME_NONE and var duty) throw new Refused(unfit, duty);
        if (monster.RuneCount + monster.RelicCount > 0) throw new Refused(unfit);
        monsters.Add(monster);
        return monster;
    }

    /// <summary>From the bank, where monsters are as they were born.</summary>
    public void add(StorageKey key, Enum missing)
    {
        if (!player.takeFromBank(key)) throw new Refused(missing);
        stored.Add(key);
    }

    public void eat()
    {
        foreach (var monster in monsters) player.all<RawMonster>().remove(monster.Id);
    }

    public int exp => monsters.Sum(MonsterRules.worth) + stored.Sum(static key => DBC.monsterStars[DBC.monsters[key.TemplateId].defaultStar].bornExp);

    /// <summary>Relatives teach: one lesson each, and all that they have learned themselves.</summary>
    public int lessons(int template)
    {
        int family = DBC.monsters[template].familyId;
        if (family == DBC.monsterConstants.rainbowmonFamily) return 0;
        return monsters.Where(monster => DBC.monsters[monster.Base.Template].familyId == family)
            .Sum(static monster => 1 + monster.SpellList.Sum(static spell => spell.Level - 1))
            + stored.Count(key => DBC.monsters[key.TemplateId].familyId == family);
    }

    /// <summary>Equals lend their soul.</summary>
    public int souls(int template) =>
        monsters.Where(monster => monster.Base.Template == template).Sum(static monster => monster.SoulLevel + 1) + stored.Count(key => key.TemplateId == template);
}
