using dbc;

namespace runtime.festival;

/// <summary>A battle of a festival. It has the record of its kind.</summary>
public sealed class FestivalBattleVO(int festivalId, int id)
{
    public int id = id, festivalId = festivalId;
    public FestivalBattleTemplate template = DBC.festivalBattles[id];
    public FestivalSurvivalInfo? survivalInfo;
    public FestivalLinearInfo? linearInfo;
    public FestivalTagteamInfo? tagteamInfo;

    public void update(pb_festival.FestivalLinearBattle message)
    {
        if (linearInfo == null) linearInfo = new(message);
        else linearInfo.update(message);
    }

    public void update(pb_festival.FestivalSurvivalBattle message)
    {
        if (survivalInfo == null) survivalInfo = new(message);
        else survivalInfo.update(message);
    }

    public void update(pb_festival.FestivalTagteamBattle message)
    {
        if (tagteamInfo == null) tagteamInfo = new(message);
        else tagteamInfo.update(message);
    }
}

/// <summary>One of a chain of battles, each to be won once.</summary>
public sealed class FestivalLinearInfo(pb_festival.FestivalLinearBattle message)
{
    public int id = message.Id;
    public bool cleared = message.IsClear;
    public FestivalLinearBattle template = DBC.festivalLinearBattles[message.Id];

    public void update(pb_festival.FestivalLinearBattle message) => cleared = message.IsClear;
}

/// <summary>A skill that helps in such a battle.</summary>
public sealed class FestivalLinearSpell(int battleId, int id, int number)
{
    public int battleId = battleId;
    /// <summary>Its place in the battle's row, from 1.</summary>
    public int number = number;
    public SkillTemplate template = DBC.skills[id];
    public int id = id;
    /// <summary>The player wants its help.</summary>
    public bool selected;

    /// <summary>All that are offered for a battle, as the player has last decided.</summary>
    public static IEnumerable<FestivalLinearSpell> listOf(FestivalLinearBattle battle)
    {
        bool[] wanted = Setting.festival.getSupports(battle.battleId, battle.supportSpells.Length);
        return battle.supportSpells.Index().Where(static spell => spell.Item != 0)
            .Select(spell => new FestivalLinearSpell(battle.battleId, spell.Item, spell.Index + 1) { selected = wanted[spell.Index] });
    }
}
