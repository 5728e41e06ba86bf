using commdef;
using dbc;
using pb_user;
using runtime.rune;
using runtime.user;

namespace tests.items;

public sealed class ThingsTest : ItemsClient
{
    [Fact]
    public void every_kind_of_thing_tells_how_many_there_are()
    {
        (object? thing, string said)[] cases =
        [
            (null, ""), ("no thing", ""),
            (new UserItem { type = USER_ITEM_TYPE.BATTERY, count = 5, percent = 25 }, "x5"),
            (new UserItem { type = USER_ITEM_TYPE.MF_UP, percent = 25, hint = "luck" }, "25%"),
            (new UserItem { type = USER_ITEM_TYPE.MF_UP, hint = "luck" }, "luck"),
            (new UserCurrency { type = CURRENCY_TYPE.INVITATION_RTA }, ""),
            (new MissionReward { type = MISSION_REWARD_TYPE.MRT_RAINBOWMON4, count = 1 }, "★★★★"),
            (new MissionReward { type = MISSION_REWARD_TYPE.MRT_RAINBOWMON4, count = 3 }, "★★★★ x3"),
            (new MissionReward { type = MISSION_REWARD_TYPE.MRT_GOLD, count = 0 }, ""),
            (new InviteRewardItem { type = INVITE_USER_REWARD.IUR_DIAMOND, count = 0 }, "x0"),
            (new GuildQuestReward { type = GUILDQUEST_REWARD_TYPE.GQRT_EVOLVEMON3, count = 0 }, "x0"),
            (new EssenceEntity { id = DBC.essences.Keys.First(), count = 3, max = 10 }, "3/10"),
            (new EssenceEntity { id = DBC.essences.Keys.First(), count = 3 }, "x3"),
        ];
        Assert.Equal(cases.Select(c => c.said), cases.Select(c => words(show<ItemCell>("item_cell", c.thing))));
    }

    /// <summary>A cell that is used again must show nothing of what it showed before.</summary>
    [Fact]
    public void each_reward_of_the_tables_has_a_picture()
    {
        var cell = show<ItemCell>("item_cell", null);
        IEnumerable<object> rewards =
        [
            .. DBC.scenarioRewards.Values, .. DBC.towerDrops.Values.SelectMany(drop => (object[])[drop.normalReward, drop.firstReward]),
            .. DBC.trains.Values.Where(train => train.rewardType != 0),
        ];
        var empty = new List<object>();
        foreach (object reward in rewards)
        {
            cell.data = reward;
            cell.refresh();
            if (!((string[])["itemIcon", "fullIcon", "runeSymbol", "stoneSymbol", "relicSymbol"]).Any(part => sees(cell, part))) empty.Add(reward);
        }
        Assert.Empty(empty);
    }

    /// <summary>A profile has two columns of them.</summary>
    [Fact]
    public void a_boss_of_the_guilds_keeps_its_name_beside_much_damage()
    {
        foreach (int boss in DBC.guildbosses.Keys)
        {
            var row = show<GbossRecordRenderer>("gboss_record", GuildbossProgress.CreateBuilder().SetBossTemplate(boss).SetDamage(222_009).Build());
            ((Box)row.node).sizeDelta = new(375, 84);
            t.run();
            Assert.DoesNotContain(row.node.below<Text>(), static text => text.lines.cut);
        }
    }

    [Fact]
    public void runes_tell_their_level_and_empty_places_ask_to_be_filled()
    {
        var rune = new Rune { template = DBC.runes.Values.First(), slot = RUNE_SLOT.RS_5, star = 5, level = 12 };
        Assert.Equal("+12", words(show<RuneCell>("rune_cell", rune)));
        rune.level = 0;
        Assert.Equal("", words(show<RuneCell>("rune_cell", rune)));

        RUNE_SLOT asked = 0;
        void hear(RUNE_SLOT slot) => asked = slot;
        sys.listen(RuneEvent.SELECT_EMPTY_SYMBOL, hear);
        var place = show<RuneEquipslot>("rune_equipslot", null);
        place.slot = RUNE_SLOT.RS_3;
        t.tap("canvas/button");
        Assert.Equal((RUNE_SLOT)0, asked);
        place.setHasPlus(true);
        t.tap("canvas/button");
        Assert.Equal(RUNE_SLOT.RS_3, asked);
    }
}
