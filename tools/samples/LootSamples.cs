/*
 * Opens the item help, confirmation and loot windows on rewards made on the spot. The loot scenes
 * hand over a pack or a list of boxes, and those with a chest also call openChest, which triggers
 * the opening after a delay; their closing wait is longer than that delay so the opening can be
 * seen. Runes that a scene refers to are first added to the player's own.
 */
using commdef;
using pb_common;
using runtime.common;
using runtime.loot;
using runtime.user;

namespace samples;

/// <summary>Things that were won, and what players read about them.</summary>
[Place("hall", SCENE.UI)]
sealed class LootSamples : Samples
{
    /// <summary>
    /// The help window takes rewards of unlike types; this scene and the next three each pass
    /// another one.
    /// </summary>
    public void itemhelp() => open(WINDOW_ID.ITEMHELP, new dbc.MissionReward { type = MISSION_REWARD_TYPE.MRT_SCROLL, param = 2, count = 3 });
    public void itemhelpTrophy() => open(WINDOW_ID.ITEMHELP, new runtime.quest.TrophyVO(5, Runtime.time.utc));
    public void itemhelpRune() => open(WINDOW_ID.ITEMHELP, new UserRune { type = DBC.runes.Keys.First(), quality = RUNE_QUALITY.RQ_LEGEND, star = 5, count = 1 });
    public void itemhelpRepeat() => open(WINDOW_ID.ITEMHELP, new dbc.ChallengeReward { type = CHALLENGE_REWARD.CHLGR_SCENARIO_REPEAT_UPGRADE, param1 = 1 });

    public void itemconfirm() => open(WINDOW_ID.ITEMCONFIRM, new ConfirmData
    {
        content = strutil.param(DBC.text.rune_price_dialog, $"[{DBC.runes.Values.First().name}]"),
        items = [new UserCurrency { type = CURRENCY_TYPE.GOLD, count = 48200 }, new dbc.EssenceEntity { id = DBC.essences.Keys.First(), count = 3 },
            new dbc.EssenceEntity { id = DBC.essences.Keys.Last(), count = 1 }],
    });

    public void loot()
    {
        open(WINDOW_ID.LOOT, pack);
        wait(1.6);
    }

    public void lootPack()
    {
        open(WINDOW_ID.LOOT, pack);
        openChest();
        wait(3.8);
    }

    /// <summary>More boxes than anybody wants to carry into a battle.</summary>
    public void lootBoxes()
    {
        // The boxes below refer to these runes, so they are owned first.
        foreach (var rune in SampleGame.runes(3)) SampleGame.own(rune);
        // Each box skips id % 3 of three runes: box 1 holds two, box 2 one and box 3 all three,
        // which makes 80 runes in 40 boxes.
        List<LootBox> boxes = [.. Enumerable.Range(1, 40).Select(static id => new LootBox(Picking.CreateBuilder().SetId(id).SetFrom(LOOT_FROM.LF_BATTLE).Build())
        {
            runes = [.. SampleGame.runes(3).Skip(id % 3)
                    .Select(rune => new LootableRune(id, LootRune.CreateBuilder()
                        .SetData(RuneData.CreateBuilder().SetType(rune.type).SetPosition(RUNE_SLOT.RS_1)
                .SetMainAttr(RUNE_ATTR.RA_HP_VALUE)).Build()) { rune = rune })]
        })];
        // The window and Runtime.loot get the same box objects, so a change to one box is seen in
        // both places.
        Runtime.loot.boxes.AddRange(boxes);
        open(WINDOW_ID.LOOT, boxes);
        openChest();
        wait(3.8);
    }

    /// <summary>Two chests of gear from the guild, with the card of what was touched.</summary>
    public void lootChest()
    {
        var rune = SampleGame.runes(1)[0];
        // The chest names the rune only by its id, so it must be among the player's own to be
        // found.
        SampleGame.own(rune);
        Stone.Builder stone = Stone.CreateBuilder().SetType(STONE_TYPE.STONE_RESETER).SetRuneType(rune.type).SetQuality(RUNE_QUALITY.RQ_RARE).SetCount(1);
        var given = new LootPack(Loot.CreateBuilder().SetChest(Chest.CreateBuilder().SetType(CHEST_TYPE.CHEST_GUILD).SetChestId(3)
            .AddItem(pb_common.ChestItem.CreateBuilder().SetRuneId(rune.id)).AddItem(pb_common.ChestItem.CreateBuilder().SetItemIndex(1).SetStone(stone))).Build());
        // The second chest is the first one again, the same object listed twice.
        given.chests.Add(given.chests[0]);
        open(WINDOW_ID.LOOT, given);
        openChest();
        // Comes three seconds after the chest is triggered, when its list can be there. Entry 0 is
        // the rune, added before the stone. A missing panel or list makes First throw.
        later(4.6, static () => View.getFirstWindow()!.node.below<PanelChestbox>().First().node.below<DataListVirtual>().First().onClick!(0));
        wait(5.4);
    }

    /// <summary>
    /// Only triggers the animator and returns at once, so a scene must still wait longer than 1.6
    /// to show the open chest.
    /// </summary>
    static void openChest() => later(1.6, static () => part<Animator>(WINDOW_ID.LOOT, "chest").trigger(Trigger.Open));

    /// <summary>
    /// Each read makes a new pack, so what one scene does to it does not reach the next.
    /// </summary>
    static LootPack pack => new(Loot.CreateBuilder().SetDiamond(300).SetBattery(5).SetGold(20000).AddScroll(ScrollInfo.CreateBuilder().SetId(2).SetCount(2))
        .SetLuckycharm(3).Build());
}
