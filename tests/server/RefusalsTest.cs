using commdef;
using pb_common;
using protocol;
using server.game;
using server.modules;
using server.modules.gear;
using server.modules.monsters;

namespace tests.server;

/// <summary>Where the server has to say no, a line each: how the player stands, what he asks for, and the reason that he hears.</summary>
public sealed class RefusalsTest(GameTables tables) : IClassFixture<GameTables>
{
    const long guildWithoutLeader = 1100000006;

    static readonly (Action<TestGame> state, Func<Player, Message> request, string reason)[] all =
    [
        // What costs something.
        (poor, _ => pb_shop.C_DIAMONDSHOP_BUY.CreateBuilder().SetId(1).Build(), "NOT_ENOUGH_DIAMOND"),
        (poor, _ => pb_shop.C_ARENASHOP_BUY.CreateBuilder().SetId(1).Build(), "NOT_ENOUGH_GLORY"),
        (poor, _ => pb_shop.C_GUILDSHOP_BUY.CreateBuilder().SetId(1).Build(), "NOT_ENOUGH_POINT"),
        (poor, _ => pb_shop.C_RTASHOP_BUY.CreateBuilder().SetId(1).Build(), "NOT_ENOUGH_RTAGLORY"),
        (poor, _ => pb_shop.C_TOKENSHOP_BUY.CreateBuilder().SetId(1).Build(), "NOT_ENOUGH_TOKEN"),
        (poor, _ => pb_shop.C_ESSENCESHOP_BUY.CreateBuilder().SetId(1).Build(), "NOT_ENOUGH_ESSENCE"),
        (poor, _ => pb_shop.C_ARENATECH_BUY.CreateBuilder().SetId(DBC.gloryTeches.Keys.First()).Build(), "NOT_ENOUGH_GLORY"),
        (poor, _ => pb_shop.C_GUILDTECH_BUY.CreateBuilder().SetId(DBC.guildTeches.Keys.First()).Build(), "NOT_ENOUGH_POINT"),
        (poor, _ => pb_craft.C_MAKE.CreateBuilder().SetRecipeId(DBC.craftRecipes.Keys.First()).SetCount(1).Build(), "NOT_ENOUGH_GOLD"),
        (poor, _ => pb_monster.C_BUY_BAG_CAPACITY.CreateBuilder().SetUseGold(true).Build(), "NOT_ENOUGH_GOLD"),
        (poor, _ => pb_monster.C_BUY_BAG_CAPACITY.DefaultInstance, "NOT_ENOUGH_DIAMOND"),
        (poor, player => pb_monster.C_RESET_PHYSIQUE.CreateBuilder().SetMonsterId(monster(player)).Build(), "NOT_ENOUGH_MUSHROOM"),
        (poor, player => pb_monster.C_POWERUP.CreateBuilder().SetMonsterId(monster(player)).SetUseDevilmonCount(1).Build(), "NOT_ENOUGH_DEVILMON"),
        (poor, player => pb_monster.C_POWERUP.CreateBuilder().SetMonsterId(monster(player)).SetUseExpbottleCount(1).Build(), "NOT_ENOUGH_EXPBOTTLE"),
        (poor, player => pb_rune.C_POWERUP.CreateBuilder().SetRuneId(rune(player)).Build(), "NOT_ENOUGH_GOLD"),
        (poor, player => pb_rune.C_POWERUP_QUICK.CreateBuilder().SetRuneId(rune(player)).SetLevel(1).Build(), "NOT_ENOUGH_GOLD"),
        (poor, _ => pb_user.C_RENAME.CreateBuilder().SetName("Fennel").Build(), "NOT_ENOUGH_RENAME_CARD"),
        (poor, _ => pb_user.C_USE_BATTERY.CreateBuilder().SetCount(1).Build(), "NOT_ENOUGH_BATTERY"),
        (poor, _ => pb_user.C_USE_EXP_CARD.DefaultInstance, "NOT_ENOUGH_EXP_CARD"),
        (poor, _ => pb_user.C_USE_UNEQUIP_CARD.DefaultInstance, "NOT_ENOUGH_UNEQUIP_CARD"),
        (poor, _ => pb_user.C_USE_CARD.CreateBuilder().SetId(1).Build(), "NO_CARD"),
        (poor, player => pb_scenario.C_SINGLE_START.CreateBuilder().SetBattleId(DBC.scenarioFloors.Keys.First()).AddRangeMonster(team(player)).Build(), "NOT_ENOUGH_ENERGY"),
        (poor, player => pb_arena.C_ENTER_NPC.CreateBuilder().SetId(1).AddRangeMonster(team(player)).Build(), "NOT_ENOUGH_INVITATION"),
        (poor, _ => pb_guild.C_MAKE_GUILD.CreateBuilder().SetName("Lanterns").Build(), "NOT_ENOUGH_GOLD"),

        // What would be lost.
        (fullOfRunes, player => pb_mail.C_RECEIVE.CreateBuilder().SetMailId(player.all<pb_mail.MailData>().Last().Key).Build(), "RUNE_BAG_IS_FULL"),
        (fullOfRunes, player => pb_scenario.C_SINGLE_START.CreateBuilder().SetBattleId(DBC.scenarioFloors.Keys.First()).AddRangeMonster(team(player)).Build(), "RUNE_BAG_FULL"),
        (fullOfMonsters, player => pb_summon.C_SUMMON.CreateBuilder().SetScrollId(player.all<ScrollInfo>().First().Key).Build(), "BAG_IS_FULL"),
        (keeping, player => pb_relic.C_SELL.CreateBuilder().SetRelicId(player.all<Relic>().First().Key).Build(), "BE_EQUIPED"),
        (keeping, player => pb_rune.C_SELL.CreateBuilder().SetRuneId(rune(player)).Build(), "BE_EQUIPED"),
        (keeping, player => pb_monster.C_STORAGE_PUT.CreateBuilder().AddMonsterId(monster(player)).Build(), "MONSTER_DIRTY_RUNE"),

        // What is the business of others.
        (member, _ => pb_guild.C_APPOINT_VICE_LEADER.DefaultInstance, "OFFICIAL_LIMIT"),
        (member, _ => pb_guild.C_APPOINT_LEADER.DefaultInstance, "OFFICIAL_LIMIT"),
        (member, _ => pb_guild.C_DEMOTE_VICE_LEADER.DefaultInstance, "OFFICIAL_LIMIT"),
        (member, _ => pb_guild.C_DELETE_MEMBER.DefaultInstance, "OFFICIAL_LIMIT"),
        (member, _ => pb_guild.C_JOIN_AGREE.DefaultInstance, "OFFICIAL_LIMIT"),
        (member, _ => pb_guild.C_SET_NOTICE.DefaultInstance, "OFFICIAL_LIMIT"),
        (member, _ => pb_guild.C_SET_NAME.DefaultInstance, "OFFICIAL_LIMIT"),
        (member, _ => pb_guild.C_DISBAND.DefaultInstance, "ONLY_LEADER"),
        (member, _ => pb_guildwar.C_ENROLL.DefaultInstance, "OFFICIAL_LIMIT"),
        (member, _ => pb_siege.C_ENROLL.DefaultInstance, "OFFICIAL_LIMIT"),
        (member, _ => pb_user.C_ACCOUNT_INITIALIZE.DefaultInstance, "MUST_QUIT_GUILD"),
        (leader, _ => pb_guild.C_QUIT.DefaultInstance, "IS_LEADER"),
        (leader, _ => pb_guild.C_SET_NAME.DefaultInstance, "HAS_NO_RENAME_CARD"),
        (poor, _ => pb_chat.C_WHISPER_SPEAK.CreateBuilder().SetUserId(1).SetContent("Psst").Build(), "NO_SOCIAL_RELATIONSHIP"),
    ];

    static void poor(TestGame game) => game.give(static player =>
    {
        player.user = pb_user.S_INIT.CreateBuilder().SetUserId(player.id).SetName(player.name).SetLevel(30).Build();
        foreach (int essence in DBC.essences.Keys) player.all<Essence>().remove(essence);
    });

    static void fullOfRunes(TestGame game) => game.give(static player =>
    {
        var one = player.all<Rune>().First().Value.Data;
        while (player.all<Rune>().count < DBC.runeConstants.bagCapacity) player.obtain(one);
        MailModule.send(player, 2, MailModule.item(MAIL_ITEM_TYPE.MI_RUNE, one.Type, 1));
    });

    static void fullOfMonsters(TestGame game) => game.give(static player =>
    {
        while (player.roomForMonsters > 0) player.obtain(MonsterRecords.body(DBC.monsters.Keys.First()), 2);
    });

    /// <summary>One relic has a mark, and a rune is worn.</summary>
    static void keeping(TestGame game)
    {
        game.send(pb_relic.C_MARK.CreateBuilder().SetRelicId(game.player.all<Relic>().First().Key).SetMark(1).Build());
        game.send(pb_rune.C_EQUIP.CreateBuilder().SetMonsterId(monster(game.player)).SetRuneId(rune(game.player)).Build());
    }

    static void member(TestGame game) => game.send(pb_guild.C_JOIN.CreateBuilder().SetGuildId(guildWithoutLeader).Build());

    static void leader(TestGame game)
    {
        member(game);
        game.send(pb_guild.C_LEADER_REPLACE.DefaultInstance);
    }

    static int monster(Player player) => player.all<pb_monster.RawMonster>().First().Key;
    static int rune(Player player) => player.all<Rune>().First().Key;
    static IEnumerable<FormationMonster> team(Player player) => [FormationMonster.CreateBuilder().SetPosition(1).SetMonsterId(monster(player)).Build()];

    [Fact]
    public void nobody_gets_what_he_may_not_have()
    {
        _ = tables;
        List<string> wrong = [];
        foreach (var (state, request, reason) in all)
        {
            using var game = new TestGame();
            state(game);
            var asked = request(game.player);
            string heard = reasonOf(game.send(asked)[^1]);
            if (heard != reason) wrong.Add($"{asked.GetType()} ({state.Method.Name}): {heard} instead of {reason}");
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    /// <summary>Answers call it by different names.</summary>
    static string reasonOf(Message answer) =>
        answer.GetType().GetProperties().First(property => property.PropertyType is { IsEnum: true, DeclaringType.DeclaringType: var owner } && owner == answer.GetType()).GetValue(answer)!.ToString()!;
}
