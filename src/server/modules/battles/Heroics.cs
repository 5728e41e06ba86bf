using commdef;
using dbc;
using pb_dungeon;
using server.battle;
using server.game;
using Fault = pb_dungeon.S_SET_HEROIC_OPTION.Types.ErrorCode;
using Start = pb_kept.Start;

namespace server.modules.battles;

/// <summary>
/// What makes the last floor of a dungeon harder, and worth more. Who enters takes his choice along, so a battle stays as it was
/// begun.
/// </summary>
static class Heroics
{
    public static bool isHeroic(int floor) => floor >= DBC.dungeonConstants.heroicFloor;

    public static HeroicInfo told(Player player, DUNGEON_TYPE dungeon, int cleared) =>
        HeroicInfo.CreateBuilder().SetType(dungeon).SetEnable(isHeroic(cleared + 1)).AddRangeOption(chosen(player, (int)dungeon)).Build();

    static IList<int> chosen(Player player, int dungeon) => player.all<HeroicInfo>().find(dungeon)?.OptionList ?? [];

    public static Start equip(Player player, Start start) => isHeroic(start.Floor) ? start.ToBuilder().AddRangeOption(chosen(player, start.Id)).Build() : start;

    static IEnumerable<DungeonHeroicOption> options(Start start) => start.OptionList.Select(number => DBC.dungeonHeroicOptions[(DUNGEON_TYPE)start.Id][number]);

    public static S_SET_HEROIC_OPTION choose(Player player, C_SET_HEROIC_OPTION request, int cleared)
    {
        if (!DBC.dungeonHeroicOptions.TryGetValue(request.Type, out var rows)) throw new Refused(Fault.INVALID_DUNGEON);
        if (!isHeroic(cleared + 1)) throw new Refused(Fault.PROGRESS_LIMIT);
        int[] numbers = [.. request.OptionList.Distinct()];
        if (!numbers.All(rows.ContainsKey)) throw new Refused(Fault.INVALID_OPTION);
        if (numbers.GroupBy(number => rows[number].category)
            .Any(static group => DBC.dungeonHeroicCategories[group.Key].maxEnableCount is > 0 and var most && group.Count() > most)) throw new Refused(Fault.OPTION_COUNT_LIMIT);
        player.all<HeroicInfo>().put((int)request.Type, HeroicInfo.CreateBuilder().SetType(request.Type).AddRangeOption(numbers).Build());
        return S_SET_HEROIC_OPTION.DefaultInstance;
    }

    /// <summary>Borrowed tricks are for the last wave, all others for everybody on the way.</summary>
    public static void strengthen(Start start, IReadOnlyList<Round> rounds)
    {
        foreach (var option in options(start))
            switch (option.optionType)
            {
                case DUNGEON_HEROIC_OPTION.DHO_BOSS_ADD_SPELL:
                    foreach (var boss in rounds[^1].others.Where(static enemy => enemy.type == UNIT_TYPE.UNIT_BOSS)) boss.lend([option.optionParam1]);
                    break;
                case DUNGEON_HEROIC_OPTION.DHO_ALL_ENEMY_ADD_SPELL:
                    foreach (var enemy in rounds.SelectMany(static round => round.others)) enemy.lend([option.optionParam1]);
                    break;
                case DUNGEON_HEROIC_OPTION.DHO_MF_DECREASE: break;
                default: throw new NotSupportedException($"No floor of this game has {option.optionType}.");
            }
    }

    /// <summary>By how many percent less is found.</summary>
    public static int lostLuck(Start start) =>
        options(start).Where(static option => option.optionType == DUNGEON_HEROIC_OPTION.DHO_MF_DECREASE).Sum(static option => option.optionParam1);

    static IEnumerable<DungeonHeroicOption> paid(Start start, DUNGEON_HEROIC_BENEFIT benefit) => options(start).Where(option => option.benefitType == benefit);

    /// <summary>All that the player dared raises the chance of a rune that fits everywhere.</summary>
    public static bool bringsPrism(Start start, Random random) =>
        random.Next(Rate.whole) < paid(start, DUNGEON_HEROIC_BENEFIT.DHB_DROP_ALMIGHTY_RATE10000).Sum(static option => option.benefitParam1);

    /// <summary>The chance that one of the small ones has a scroll in its pocket, in 1/10000.</summary>
    public static int scrollRate(Start start) => paid(start, DUNGEON_HEROIC_BENEFIT.DHB_CREEP_DROP_MYSTIC_SCROLL_RATE10000).Sum(static option => option.benefitParam1);

    /// <summary>Which marks a rune may have that is found there: often only the one that the player has come for.</summary>
    public static int[] marks(Start start, int[] usual, Random random) =>
        paid(start, DUNGEON_HEROIC_BENEFIT.DHB_RUNE_TYPE_INCREASE_RATE10000).FirstOrDefault(option => random.Next(Rate.whole) < option.benefitParam2) is { } wish
            ? [wish.benefitParam1] : usual;
}
