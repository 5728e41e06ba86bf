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
}
