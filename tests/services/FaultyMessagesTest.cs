using protocol;
using tests.protocol;

namespace tests.services;

/// <summary>A server that is newer than the client, or wrong: unknown ids, negative counts, missing parts.</summary>
public sealed class FaultyMessagesTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    static readonly string[] features = ["pb_user", "pb_monster", "pb_rune", "pb_relic", "pb_loot", "pb_summon", "pb_craft", "pb_ai", "pb_maintain", "pb_notice", "pb_newbie"];

    readonly GameLine line = new GameLine().logIn();

    public void Dispose() => line.Dispose();

    [Fact]
    public void leave_a_collection_that_windows_can_show()
    {
        _ = tables;
        var random = new Random(3);
        var spoiler = new Spoiler(seed: 3);
        Message[] sound = [.. line.game.initial.Where(static m => features.Contains(m.GetType().Namespace)), .. changes()];
        for (int round = 0; round < 150; round++)
        {
            var message = spoiler.spoil(sound[random.Next(sound.Length)]);
            line.logIn().push(message);
            try
            {
                show();
            }
            catch (Exception e)
            {
                Assert.Fail($"After {message.GetType()}: {e}");
            }
            Assert.True(line.errors.Count == 0, $"{message.GetType()}: {line.errors.FirstOrDefault()}");
        }
    }

    /// <summary>What comes during play, with ids that the player has.</summary>
    static IEnumerable<Message> changes()
    {
        var monster = Runtime.monster.bag[0];
        var rune = Runtime.rune.all.dict.Values.First();
        yield return pb_monster.S_MONSTER_UPDATE.CreateBuilder().SetMonsterId(monster.id).SetStar(4).SetLevel(7).SetTalentStar(1).SetMark(1)
            .SetRune(pb_monster.MonsterRuneUpdate.CreateBuilder().AddRune(rune.id)).Build();
        yield return pb_monster.S_MONSTER_REMOVE.CreateBuilder().AddMonsterId(monster.id).Build();
        yield return pb_user.S_UPDATE.CreateBuilder().SetGold(5).SetRepMonster(monster.id).SetLevel(9).SetBattery(2).Build();
        yield return pb_rune.S_STONE_UPDATE.CreateBuilder().AddStone(pb_common.Stone.CreateBuilder()
            .SetType(commdef.STONE_TYPE.STONE_AMPLIFIER).SetRuneType(rune.type).SetQuality(commdef.RUNE_QUALITY.RQ_RARE).SetAttr(commdef.RUNE_ATTR.RA_SPEED_VALUE).SetCount(3)).Build();
        yield return pb_loot.S_ADD.CreateBuilder().AddPicking(pb_common.Picking.CreateBuilder().SetId(4)
            .AddLootScroll(pb_common.LootScroll.CreateBuilder().SetId(1).SetScrollId(DBC.scrolls.Keys.First()))).Build();
        yield return pb_summon.S_UPDATE.CreateBuilder().SetScroll(pb_common.ScrollInfo.CreateBuilder().SetId(DBC.scrolls.Keys.First()).SetCount(4)).Build();
    }

    /// <summary>Reads what the windows of the collection read.</summary>
    static void show()
    {
        var monsters = Runtime.monster;
        object[] lists = [monsters.getMainList(), monsters.getReserveList(), monsters.getRTAList()];
        foreach (var monster in monsters.bag)
        {
            object[] shown =
            [
                monster.baseAttr, monster.extraAttr!, monster.name, monster.maxLevel, monster.energyCost, monster.getTalentGroupList(), monster.talentPoint,
                MonsterHelper.getMainAttrs(monster, null, null), MonsterHelper.getSub1Attrs(monster, true, null, null), .. monster.skills.Select(static skill => skill.description)
            ];
        }
        RuneHelper.recollect(true);
        foreach (var sorting in Enum.GetValues<RUNE_SORTING_TYPE>()) RuneHelper.sort(sorting);
        foreach (var rune in RuneHelper.allRunes) _ = (RuneHelper.checkPass(rune), rune.price, rune.fullname, rune.icon, rune.setDesc, rune.maxLevel);
        RelicHelper.recollect(true);
        foreach (var sorting in Enum.GetValues<RELIC_SORTING_TYPE>()) RelicHelper.sort(sorting);
        foreach (var relic in RelicHelper.allRelics) _ = (RelicHelper.checkPass(relic), relic.price, relic.affixes.ConvertAll(static affix => affix.description));
        foreach (var stone in Runtime.stone.amplifiers.Values.Concat(Runtime.stone.converters.Values).Concat(Runtime.stone.reforgers.Values))
            _ = (stone.price, stone.name, stone.label);
        foreach (var box in Runtime.loot.boxes) _ = (box.getQuality(), box.getBestRune(), box.count);
        foreach (int scroll in DBC.scrolls.Keys) Assert.True(Runtime.summon.getScrollCount(scroll) >= 0);
        EvolveHelper.arrangeAllFood();
    }
}
