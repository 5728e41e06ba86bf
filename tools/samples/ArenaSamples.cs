/*
 * Fills the arena and the quiet duels with an invented season and opens their windows on it.
 * prepare has to run before the views, as several of them read rivals or formations that it made.
 * Histories, rivals and battle records are built as the messages a server would send and wrapped
 * in the game's own classes. The views then open a window, some of them turning to another page a
 * moment later, while the season tallies first put a new reward state in place.
 */
using commdef;
using pb_arena;
using runtime.aiarena;
using runtime.arena;
using ArenaHistory = pb_arena.ArenaHistory;

namespace samples;

/// <summary>The arena and the quiet duels, in the middle of a season.</summary>
sealed class ArenaSamples : Samples
{
    static readonly string[] names = ["Marigold", "Tobben", "Quillan", "Wren", "Bramley", "Ottoline", "Fenwick", "Pim", "Hesper", "Corvin"];

    static long now => Runtime.time.utc;
    /// <summary>
    /// Up to four neighbours from the main list, by template for battle records and, in ids below,
    /// by their own id for formations. A list that ends early gives a shorter team and no error.
    /// </summary>
    static int[] team(int first) => [.. Runtime.monster.getMainList().Skip(first).Take(4).Select(static monster => monster.templateId)];
    static int[] ids(int first) => [.. Runtime.monster.getMainList().Skip(first).Take(4).Select(static monster => monster.id)];

    protected internal override void prepare()
    {
        // Marks every dialog in the tables as seen, so that none counts as still to come.
        Runtime.newbie.completeDialogs.UnionWith(DBC.dialogs.Keys);
        Runtime.user.glory = 1260;
        var arena = Runtime.arena = new() { tallyRemain = new(273000), refreshRemain = new(412), npcRemain = new(30000), defenseFormation = ids(3) };
        arena.current.update(ArenaHistory.CreateBuilder().SetTier(TIER.TIER_SILVER2).SetScore(1512).SetRank(34).SetOffenseCountTotal(21).SetOffenseCountVictory(15).SetDefenseCountTotal(6).SetDefenseCountVictory(4).Build());
        arena.best.update(ArenaHistory.CreateBuilder().SetTier(TIER.TIER_GOLD1).SetScore(1630).SetRank(12).Build());
        // Scores run from 1468 to 1558, around the player's own 1512. The rivals at index 1 and 4,
        // Tobben and Bramley, are already beaten.
        arena.matcheUsers = [.. names.Select(static (name, i) => new MatchUser(ChallengeUser.CreateBuilder().SetUserId(i + 10).SetName(name).SetLevel(30 + i).SetScore(1468 + 10 * i).SetTier(TIER.TIER_SILVER2).SetIsVictory(i is 1 or 4).Build()))];
        // Gives three kinds of opponent by id: 2 is beaten and has its first clear, 4 has the
        // first clear without a present victory, 5 has neither.
        foreach (int id in DBC.arenaNpcs.Keys) arena.npcUsers[id] = new(Npc.CreateBuilder().SetId(id).SetIsVictory(id < 3).SetFirstClear(id < 5).Build());
        // Scores fall as ranks rise, from 2310 at rank 1 to 2121 at rank 10, so the list is built
        // in its final order. The first two are legends.
        arena.rankUsers = [.. names.Select(static (name, i) => new RankUser(RankInfo.CreateBuilder().SetUserId(i + 10).SetName(name).SetLevel(50 - i).SetScore(2310 - 21 * i).SetRank(i + 1).SetTier(i < 2 ? TIER.TIER_LEGEND : TIER.TIER_CRYSTAL2).Build()))];
        // The offsets keep both logs from naming the same rival in one round. The highest index
        // used is 5 + 3 = 8, so names needs at least nine entries.
        for (int i = 0; i < 6; i++)
        {
            arena.attackLogs.Add(new(duel(i, "Aldemar", names[i + 2]), true));
            arena.defenseLogs.Add(new(duel(i, names[i + 3], "Aldemar"), false));
        }
        prepareQuietDuels();
    }

    /// <summary>
    /// Result and delta are seen from the attacker, and the defender gets the opposite delta.
    /// Record 1 is a defeat at -9 and +9; record 3 is a victory at +15 and -15.
    /// </summary>
    static BattleRecord duel(int i, string attacker, string defender)
    {
        var (result, delta) = i == 1 ? (BATTLE_RESULT.BR_LOSE, -9) : (BATTLE_RESULT.BR_WIN, 12 + i);
        // A higher i lies further back, by 4000 a step. The product is taken before the remainder:
        // for i = 2 the defender has 1580 + 74 % 60 = 1594. The defending team starts at i + 4, so
        // record 5 needs 13 monsters in the main list for a full team.
        return BattleRecord.CreateBuilder().SetAttackerName(attacker).SetAttackerTier(TIER.TIER_SILVER2).SetAttackerFinalScore(1512 - 14 * i)
            .SetAttackerDeltaScore(delta).SetDefenserName(defender).SetDefenserTier(TIER.TIER_GOLD1)
            .SetDefenserFinalScore(1580 + i * 37 % 60).SetDefenserDeltaScore(-delta).SetResult(result).SetUtc(now - 4000 * i)
            .AddRangeAttackFormation(team(0)).AddRangeDefenseFormation(team(i + 4)).SetReplayId(i + 1).Build();
    }

    static void prepareQuietDuels()
    {
        var quiet = Runtime.aiarena = new() { phase = pb_aiarena.GLOBAL_PHASE.GP_WAR, phaseRemain = new(22800), point = 35, defenseFormation = ids(5), info = new(), rewardData = new() { number = 2, attackWin = 3 } };
        quiet.current.update(pb_aiarena.ArenaHistory.CreateBuilder().SetTier(TIER.TIER_SILVER1).SetScore(1496).SetRank(18).Build());
        foreach (var (i, name) in names.Index())
        {
            // Wins and losses add up to ten for every rival: index 3 has 3 and 7.
            var rival = pb_aiarena.RivalUser.CreateBuilder().SetUserId(i + 10).SetName(name).SetLevel(30).SetScore(1440 + 11 * i).SetWinCount(i).SetLoseCount(10 - i);
            // Positions count from 1, while the index counts from 0.
            foreach (var (at, template) in team(i).Index()) rival.AddFormation(pb_aiarena.RivalMonster.CreateBuilder().SetPosition(at + 1).SetTemplate(template).SetStar(5).SetLevel(30));
            // Leaves the field unset for rivals not yet fought, which differs from a defeat. Index
            // 1 and 6 are won, 3 is lost.
            if (i is 1 or 3 or 6) rival.SetIsVictory(i != 3);
            quiet.info.users.Add(new(rival.Build()));
        }
        // Sorted once all rivals are in. quietTeam takes the first of them, so its opponent
        // depends on this order.
        quiet.info.sortUsers();
        // Four attacks, 900 apart, with the third one lost. Replay ids begin at 0 here, but at 1
        // in duel.
        for (int i = 0; i < 4; i++)
            quiet.info.attackLogs.Add(new(pb_aiarena.BattleRecord.CreateBuilder().SetAttackerName("Aldemar").SetAttackerTier(TIER.TIER_SILVER1).SetDefenserName(names[i]).SetDefenserTier(TIER.TIER_SILVER2).SetUtc(now - 900 * i)
                .SetResult(i == 2 ? BATTLE_RESULT.BR_LOSE : BATTLE_RESULT.BR_WIN).AddRangeAttackFormation(team(0)).AddRangeDefenseFormation(team(i + 4)).SetReplayId(i).Build(), true));
        quiet.rewards = [.. DBC.aiarenaRewards.Values.Select(static row => new AiarenaRewardVO(row))];
        quiet.updateRewards();
    }

    public void duels() => open(WINDOW_ID.LOBBY_ARENA, DBC.clientConstants.arenaJumpId);
    public void lobby() => open(WINDOW_ID.LOBBYBRIEF, new runtime.rtalobby.LobbyBrief(pb_rtalobby.LobbyInfo.CreateBuilder().SetId(12).SetName("Late Tea").SetOwnerName("Marigold").SetTheme(RTA_SEASON_THEME.RST_SCHOOL_INVERSE).SetCreateUtc(now - 900000).Build()));
    public void arena() => open(WINDOW_ID.ARENA);

    public void arenaRegulars()
    {
        open(WINDOW_ID.ARENA);
        var toggle = part<ToggleButton>(WINDOW_ID.ARENA, "switchBtn");
        // Set by hand before the handler is called, so that a handler which reads the toggle finds
        // it on. A toggle without a handler is passed over.
        toggle.selected = true;
        toggle.onClick?.Invoke();
    }

    public void arenaLog() => open(WINDOW_ID.ARENAINFO);

    public void arenaRanks()
    {
        open(WINDOW_ID.ARENAINFO);
        // The page is turned 0.2 after opening, when the window is there to be asked. Pages are
        // chosen by index; arenaTiers does the same with 3.
        later(0.2, static () => select(WINDOW_ID.ARENAINFO, 2));
    }

    public void arenaTiers()
    {
        open(WINDOW_ID.ARENAINFO);
        later(0.2, static () => select(WINDOW_ID.ARENAINFO, 3));
    }

    public void arenaDefence() => open(WINDOW_ID.ARENAPLACEMENT);
    public void arenaTeam()
    {
        // Fills the saved formation before the window opens and reads it. The opponent is the last
        // NPC that prepare made, and an empty table would throw here.
        enlist(Setting.formation.getFormation(BATTLE_SCENE.ARENA));
        open(WINDOW_ID.PREARENA, Runtime.arena.npcUsers.Values.Last());
    }

    public void defence() => open(WINDOW_ID.DEFTEST, new runtime.chat.SharedDefense(pb_chat.DefenseShare.CreateBuilder().SetUserName("Wren").SetShareId(1).SetType(pb_chat.DEFENSE_SHARE_TYPE.DST_ARENA).Build())
    {
        monsters = [.. Runtime.monster.getMainList().Skip(2).Take(4)],
    });

    public void arenaSeason()
    {
        // Replaces the whole reward state, so this tally stands alone in it. The other season
        // views do the same with theirs.
        Runtime.reward = new() { arena = new(pb_reward.ArenaTally.CreateBuilder().SetTier(TIER.TIER_GOLD1).SetScore(1630).SetRank(12).Build()) };
        open(WINDOW_ID.TALLYARENA);
    }

    public void liveSeason()
    {
        Runtime.reward = new() { rta = new(pb_reward.RtaTally.CreateBuilder().SetTier(TIER.TIER_GOLD1).SetScore(1630).SetRank(12).Build()) };
        open(WINDOW_ID.TALLYRTA);
    }

    public void warSeason()
    {
        // The rate counts in ten-thousandths: 2150 is 21.5 percent.
        Runtime.reward = new() { gwar = new(pb_reward.GuildwarTally.CreateBuilder().SetTier(TIER.TIER_SILVER3).SetRank(7).SetContributionRate10000(2150).SetGuildpoint(300).SetScrollCount(3).Build()) };
        open(WINDOW_ID.TALLYGWAR);
    }

    public void siegeSeason()
    {
        Runtime.reward = new() { siege = new(pb_reward.SiegeTally.CreateBuilder().SetTier(TIER.TIER_SILVER3).SetRank(1).SetContributionRate10000(1240).SetGuildpoint(300).SetDiamond(60).SetPoint(4200).Build()) };
        open(WINDOW_ID.TALLYSIEGE);
    }

    public void quietDuels() => open(WINDOW_ID.AIARENA);
    public void quietLog() => open(WINDOW_ID.AIA_INFO);

    public void quietTiers()
    {
        open(WINDOW_ID.AIA_INFO);
        later(0.2, static () => select(WINDOW_ID.AIA_INFO, 2));
    }

    public void quietRewards() => open(WINDOW_ID.AIA_REWARD);
    public void quietDefence() => open(WINDOW_ID.AIA_PLACEMENT);

    public void quietTeam()
    {
        // The same order as in arenaTeam, but with the formation of the quiet duels, which is kept
        // apart.
        enlist(Setting.formation.getFormation(BATTLE_SCENE.AIARENA));
        open(WINDOW_ID.PREAIA, Runtime.aiarena.info!.users[0]);
    }

    public void warDefence()
    {
        var own = Runtime.monster.getMainList();
        // Two teams of three that share no monster: places 2 to 4 and 6 to 8 of the main list.
        Runtime.gwar = new() { selfDefense = new() { monsters1 = [.. own.Skip(1).Take(3)], monsters2 = [.. own.Skip(5).Take(3)] } };
        open(WINDOW_ID.GWARPLACEMENT);
    }
}
