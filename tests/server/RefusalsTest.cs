using commdef;
using pb_common;
using pb_loopevent;
using protocol;
using server.game;
using server.modules;
using server.modules.events;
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

        // Friends.
        (befriended, player => pb_social.C_FRIEND_REQUEST_SEND.CreateBuilder().SetUserId(player.id).Build(), "USER_NOT_EXISTS"),
        (befriended, _ => pb_social.C_FRIEND_REQUEST_SEND.CreateBuilder().SetUserId(friend).Build(), "IS_FRIEND_ALREADY"),
        (befriended, _ => pb_social.C_FRIEND_REQUEST_SEND.CreateBuilder().SetUserId(asked).Build(), "DUPLICATED_REQUEST"),
        (befriended, _ => pb_social.C_FRIEND_REQUEST_ANSWER.CreateBuilder().SetUserId(asked).SetAccept(true).Build(), "NO_REQUEST"),
        (befriended, _ => pb_social.C_FRIEND_REQUEST_CANCEL.CreateBuilder().SetUserId(friend).Build(), "NO_REQUEST"),
        (befriended, _ => pb_social.C_FRIEND_DELETE.CreateBuilder().SetUserId(asked).Build(), "NOT_FRIEND"),
        (befriended, _ => pb_social.C_MENTEE_DAILY_ENERGY.DefaultInstance, "NOT_MENTEE"),
        (befriended, _ => pb_social.C_MENTOR_DAILY_ENERGY.CreateBuilder().SetMenteeId(friend).Build(), "INVALID_MENTEE"),
        (befriended, player => pb_social.C_MENTOR_GIFT.CreateBuilder().SetMenteeId(friend).SetRuneId(rune(player)).Build(), "MENTEE_NOT_EXISTS"),
        (befriended, _ => pb_social.C_QUEST_COLLECT.CreateBuilder().SetQuestId(DBC.socialQuests.Keys.First()).Build(), "NOT_COMPLETE"),

        // Live duels.
        (tired, _ => pb_rta.C_MATCHMAKING.DefaultInstance, "COIN_LIMIT"),
        (tired, _ => pb_rta.C_FRIENDLY_INVITE.CreateBuilder().SetTargetId(friend).Build(), "USER_NOT_ENOUGH_GAURANTEED_MONSTERS"),
        (tired, _ => pb_rta.C_FRIENDLY_AGREE.CreateBuilder().SetInvitorId(friend).Build(), "NO_INVITOR"),
        (tired, player => pb_rta.C_SPECTATE.CreateBuilder().SetTargetUser(player.id).Build(), "INVALID_TARGET"),
        (tired, _ => pb_rtalobby.C_CREATE_LOBBY.CreateBuilder().SetName("Another").SetTheme(RTA_SEASON_THEME.RST_DAYNIGHT_SWITCH).Build(), "ALREADY_CREATED"),
        (tired, _ => pb_rtalobby.C_ENTER_LOBBY.DefaultInstance, "LOBBY_NOT_EXISTS"),
        (tired, _ => pb_rtalobby.C_FIND_MATCH.DefaultInstance, "NOT_IN_LOBBY"),
        (tired, _ => pb_rtalobby.C_INVITE.CreateBuilder().SetTargetId(friend).Build(), "USER_NOT_IN_LOBBY"),

        // Sieges.
        (member, _ => pb_siege.C_ATTACK_KEEP.DefaultInstance, "NOT_IN_WAR"),
        (member, _ => pb_siege.C_DISBAND_FORMATION.DefaultInstance, "NO_FORMATION"),
        (member, _ => pb_siege.C_PUT_IN_PRESET.DefaultInstance, "INVALID_PRESET"),
        (besieging, player => pb_siege.C_MAKE_FORMATION.CreateBuilder().AddRangeMonster(team(player)).Build(), "WRONG_TIME"),
        (besieging, _ => pb_siege.C_ATTACK_KEEP.DefaultInstance, "NO_KEEP"),
        (besieging, player => attack(keep(player, isOwn: true)), "WRONG_KEEP"),
        (besieging, player => pb_siege.C_ATTACK_KEEP.CreateBuilder().SetKeepId(keep(player).KeepId).Build(), "NO_SLOT"),
        (besieging, player => attack(keep(player, isNear: false)), "NOT_LINKED"),
        (besieging, player => attack(keep(player)), "WRONG_FORMATION"),
        (besieging, player => pb_siege.C_REGISTER_ATTACK.CreateBuilder().SetKeepId(keep(player, isNear: false).KeepId).Build(), "WRONG_KEEP"),
        (besieging, _ => pb_siege.C_UNREGISTER_ATTACK.DefaultInstance, "NO_REGISTER"),
        (besieging, player => pb_siege.C_MARK.CreateBuilder().SetKeepId(keep(player, isOwn: true).KeepId).Build(), "INVALID_KEEP"),
        (besieging, player => pb_siege.C_CANCEL_MARK.CreateBuilder().SetKeepId(keep(player).KeepId).Build(), "INVALID_KEEP"),
        (besieging, player => pb_siege.C_OCCUPY_EMPTY_KEEP.CreateBuilder().SetKeepId(keep(player).KeepId).Build(), "REMAIN_SLOT_YET"),
        (besieging, player => pb_siege.C_PUT_IN_KEEP.CreateBuilder().SetKeepId(keep(player).KeepId).Build(), "INVALID_KEEP"),
        (besieging, player => pb_siege.C_PUT_IN_KEEP.CreateBuilder().SetKeepId(keep(player, isOwn: true).KeepId).Build(), "WRONG_TIME"),
        (besieging, _ => pb_siege.C_ATTACK_POSTWAR.DefaultInstance, "NOT_POSTWAR_PHASE"),

        // The fair.
        (at(LOOPEVENT_TYPE.LET_CARD_MATCHING), _ => C_CM_OPEN.CreateBuilder().SetSlot(1).Build(), "NOT_ENOUGH_POINT"),
        (at(LOOPEVENT_TYPE.LET_PRIZE_WHEEL), _ => C_PW_DRAW.DefaultInstance, "NOT_ENOUGH_POINT"),
        (at(LOOPEVENT_TYPE.LET_PRIZE_WHEEL), _ => C_FM_DRAW.DefaultInstance, "EVENT_EXPIRED"),
        (at(LOOPEVENT_TYPE.LET_FRUIT_MACHINE), _ => C_FM_DRAW.DefaultInstance, "NOT_ENOUGH_POINT"),
        (at(LOOPEVENT_TYPE.LET_CUSTOM_MONSTER), _ => C_MC_SUMMON.DefaultInstance, "NOT_ENOUGH_POINT"),
        (at(LOOPEVENT_TYPE.LET_CUSTOM_RUNE), _ => C_RC_CREATE.CreateBuilder().SetType(DBC.runeSchools[Calendar.fair(Now.day).school].types.First(static type => type != 0))
            .SetPosition(RUNE_SLOT.RS_2).SetMainAttr(runtime.loopevent.RunecustomSet.attrsOf(RUNE_SLOT.RS_2)[0]).Build(), "NOT_ENOUGH_POINT"),
        (at(LOOPEVENT_TYPE.LET_CUSTOM_RUNE), _ => C_GET_QUEST_REWARD.CreateBuilder()
            .SetId(Calendar.fair(Now.day).row.quests.MaxBy(static id => DBC.loopeventQuests[id].conditionCount)).Build(), "NOT_COMPLETE"),
        (at(LOOPEVENT_TYPE.LET_CUSTOM_RUNE), _ => pb_shop.C_POINTSHOP_BUY.CreateBuilder().SetCount(1).SetId(DBC.pointGoods.Values.First(static goods => goods.unlockPoint > 0).id).Build(), "LOCKED"),
        (at(LOOPEVENT_TYPE.LET_CUSTOM_RUNE), _ => pb_shop.C_POINTSHOP_BUY.CreateBuilder().SetCount(1)
            .SetId(DBC.pointGoods.Values.First(static goods => goods.unlockPoint == 0 && goods.costPoint > 0).id).Build(), "NOT_ENOUGH_ACTIVEPOINT"),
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

    /// <summary>A resident who is here says yes after a while; one who is away never answers.</summary>
    static long friend => DBC.residents.Values.First(static resident => resident.daysAway == 0).id;
    static long asked => DBC.residents.Values.First(static resident => resident.daysAway > 0).id;

    static void befriended(TestGame game)
    {
        foreach (long id in (long[])[friend, asked]) game.send(pb_social.C_FRIEND_REQUEST_SEND.CreateBuilder().SetUserId(id).Build());
        Now.shift += 60_000;
        game.tick();
    }

    /// <summary>Has a lobby, but neither chances nor monsters left for duels.</summary>
    static void tired(TestGame game)
    {
        poor(game);
        game.tick();
        game.send(pb_rtalobby.C_CREATE_LOBBY.CreateBuilder().SetName("Snailshell").SetTheme(RTA_SEASON_THEME.RST_DAYNIGHT_SWITCH).Build());
        game.give(static player => player.set(player.get<pb_rta.S_INIT>().ToBuilder().SetCoin(0).SetNoRewardCoin(0).Build()));
    }

    /// <summary>Stands before this game of the fair and has spent all his points.</summary>
    static Action<TestGame> at(LOOPEVENT_TYPE on) => game =>
    {
        while (Calendar.fair(Now.day).row.game != on) Now.shift += timeutil.DAY_SECOND * 1000L;
        game.tick();
        game.give(static player => player.set(player.get<EventInfo>().ToBuilder().SetUsedActivepoint(player.get<EventInfo>().AccumulateActivepoint).Build()));
    };

    static pb_siege.WarInfo war = pb_siege.WarInfo.DefaultInstance;

    /// <summary>The siege of his guild has just begun.</summary>
    static void besieging(TestGame game)
    {
        const long lateRisers = 1100000001;
        goTo(18, 5);
        game.send(pb_guild.C_JOIN.CreateBuilder().SetGuildId(lateRisers).Build());
        goTo(18, 31);
        war = game.initial.OfType<pb_siege.S_INIT>().Single().WarInfo;

        void goTo(int hour, int minute)
        {
            Now.shift += (Now.at(Now.today.AddHours(hour).AddMinutes(minute)) - Now.seconds) * 1000;
            game.tick();
        }
    }

    /// <param name="isNear">Whether his guild reaches it.</param>
    static pb_siege.Keep keep(Player player, bool isOwn = false, bool isNear = true)
    {
        int camp = war.CampList.First(camp => camp.ParticipantList.Any(one => one.UserId == player.id)).CampId;
        bool isLinked(pb_siege.Keep keep) => DBC.siegeLinks.GetValueOrDefault(keep.KeepId) is { } ways
            && (ways.linkBaseCamp == camp || war.KeepList.Any(other => other.CampId == camp && ways.linkKeeps.Contains(other.KeepId)));
        return war.KeepList.First(keep => (keep.CampId == camp) == isOwn && (isOwn || isLinked(keep) == isNear));
    }

    static pb_siege.C_ATTACK_KEEP attack(pb_siege.Keep keep) =>
        pb_siege.C_ATTACK_KEEP.CreateBuilder().SetKeepId(keep.KeepId).SetUserId(keep.GetSlot(0).UserId).SetFormationId(keep.GetSlot(0).FormationId).Build();

    static int monster(Player player) => player.all<pb_monster.RawMonster>().First().Key;
    static int rune(Player player) => player.all<Rune>().First().Key;
    static IEnumerable<FormationMonster> team(Player player) => [FormationMonster.CreateBuilder().SetPosition(1).SetMonsterId(monster(player)).Build()];

    [Fact]
    public void nobody_gets_what_he_may_not_have()
    {
        _ = tables;
        List<string> wrong = [];
        // Who is refused stands as before.
        foreach (var lines in all.GroupBy(static line => line.state))
        {
            using var game = new TestGame();
            lines.Key(game);
            foreach (var (state, request, reason) in lines)
            {
                var asked = request(game.player);
                string? heard = game.send(asked).Select(reasonOf).LastOrDefault(static reason => reason != null);
                if (heard != reason) wrong.Add($"{asked.GetType()} ({state.Method.Name}): {heard ?? "nothing"} instead of {reason}");
            }
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    /// <summary>Answers call it by different names.</summary>
    static string? reasonOf(Message answer) =>
        answer.GetType().GetProperties().FirstOrDefault(property => property.PropertyType is { IsEnum: true, DeclaringType.DeclaringType: var owner } && owner == answer.GetType())?.GetValue(answer)!.ToString();
}
