using runtime.monster;

namespace runtime.common;

/// <summary>The file that players may write of their data, for tools of their own. The names of the fields stand in it.</summary>
public sealed class GameDataDump
{
    public long id;
    public string name;
    public int level;
    /// <summary>The best tiers; 0 for none.</summary>
    public int arena_best, rta_best;
    public List<quest.TrophyDump> medals = [];
    public List<MonsterDump> glimmons = [], storage_glimmons = [];
    public List<BankMonsterDump> bank_glimmons = [];
    public List<rune.RuneDump> gears = [];

    public static GameDataDump collect()
    {
        var dump = new GameDataDump
        {
            id = Runtime.user.id,
            name = Runtime.user.name,
            level = Runtime.user.level,
            arena_best = (int)(Runtime.arena?.best.tier ?? 0),
            rta_best = (int)(Runtime.rta?.best.tier ?? 0),
            medals = [.. Runtime.quest?.trophies.Values.Select(static trophy => new quest.TrophyDump(trophy)) ?? []],
            glimmons = [.. Runtime.monster.getMainList().Select(static monster => new MonsterDump(monster))],
            storage_glimmons = [.. Runtime.monster.getReserveList().Select(static monster => new MonsterDump(monster))],
            bank_glimmons = bank(),
            gears = [.. Runtime.rune.all.dict.Values.Select(static owned => new rune.RuneDump(owned))],
        };
        dump.glimmons.Sort(MonsterDump.sort);
        dump.storage_glimmons.Sort(MonsterDump.sort);
        dump.gears.Sort(rune.RuneDump.sort);
        return dump;
    }

    /// <summary>Monsters that are alike stand there once, with their number.</summary>
    static List<BankMonsterDump> bank() =>
    [
        .. Runtime.monster.storage.Values.SelectMany(static group => group.list)
            .GroupBy(static stored => (stored.templateId, stored.physique.hp, stored.physique.attack, stored.physique.defense))
            .Select(static alike => new BankMonsterDump(alike.First()) { count = alike.Count() }),
    ];
}
