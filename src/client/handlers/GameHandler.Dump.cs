using runtime.common;
using runtime.monster;

namespace module.handler;

/// <summary>Writes what the player owns into a file, for tools of his own.</summary>
public sealed partial class GameHandler
{
    static void dumpData()
    {
        string path = Path.Combine(Device.dataFolder, $"gfdata_{Runtime.time.utc}.json");
        try
        {
            SafeFile.replace(path, System.Text.Encoding.UTF8.GetBytes(Json.write(collect())));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            alert(e.Message, null);
            return;
        }
        alert(strutil.param(DBC.text.dump_data_saved_path, path), null);
    }

    static GameDataDump collect()
    {
        var dump = new GameDataDump
        {
            id = Runtime.user.id,
            name = Runtime.user.name,
            level = Runtime.user.level,
            arena_best = (int)(Runtime.arena?.best.tier ?? 0),
            rta_best = (int)(Runtime.rta?.best.tier ?? 0),
            medals = [.. Runtime.quest.trophies.Values.Select(static trophy => new runtime.quest.TrophyDump(trophy))],
            glimmons = [.. Runtime.monster.getMainList().Select(static monster => new MonsterDump(monster))],
            storage_glimmons = [.. Runtime.monster.getReserveList().Select(static monster => new MonsterDump(monster))],
            bank_glimmons = bank(),
            gears = [.. Runtime.rune.all.dict.Values.Select(static rune => new runtime.rune.RuneDump(rune))],
        };
        dump.glimmons.Sort(MonsterDump.sort);
        dump.storage_glimmons.Sort(MonsterDump.sort);
        dump.gears.Sort(runtime.rune.RuneDump.sort);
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
