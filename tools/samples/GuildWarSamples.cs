/*
 * Builds a made-up guild war in Runtime.guild and Runtime.gwar and opens the guild war windows on
 * it. The prepare step must run first: it sets up eight mates, nine rival keeps, the keeps of the
 * NPCs, battle logs, past wars and a ranking, with the small static builders supplying teams and
 * rounds. Each public method then changes what its scene needs in that shared state, before it
 * opens a window. Some scenes clear the situation or a keep's hp, so the state has to be prepared
 * anew before a scene that reads the enemy keep.
 */
using commdef;
using pb_guild;
using pb_guildwar;

namespace samples;

/// <summary>A guild war in its middle, before its beginning, and without a rival.</summary>
sealed class GuildWarSamples : Samples
{
    static readonly string[] mates = ["Aldemar", "Marigold", "Tobben", "Quillan", "Wren", "Bramley", "Ottoline", "Fenwick"];
    static readonly string[] rivals = ["Maudlin", "Corvane", "Tobrin", "Ysolde", "Perrick", "Undine", "Halloran", "Wick", "Sorrel"];
    /// <summary>
    /// Rival i gets the user id 1000 + i, so the nine of them run from 1000 to 1008 and stay clear
    /// of the mates' 201 to 207.
    /// </summary>
    const int rivalIds = 1000;

    /// <summary>
    /// Mate 0 is the player, so the guild, the war members and the player's own keep all meet under
    /// the same user id; mate 3 becomes 203.
    /// </summary>
    static long idOf(int mate) => mate == 0 ? Runtime.user.id : 200 + mate;
    /// <summary>
    /// Takes neighbours from the player's own list, so kinds(0) and kinds(1) share two entries.
    /// Past the end of the list it gives fewer than three, or none, without failing.
    /// </summary>
    static int[] kinds(int first) => [.. Runtime.monster.getMainList().Skip(first).Take(3).Select(static monster => monster.templateId)];

    protected internal override void prepare()
    {
        var guild = Runtime.guild = new() { profile = new(GuildInfo.CreateBuilder().SetId(1).SetName("Silver Lanterns").Build()) };
        // Levels fall from 58 to 37. The tier drops one step for every two mates, as i / 2 is a
        // whole division: 0, 0, 1, 1 and so on.
        foreach (var (i, name) in mates.Index())
            guild.addMember(MemberInfo.CreateBuilder().SetUserId(idOf(i)).SetName(name).SetLevel(58 - 3 * i).SetArenaTier(TIER.TIER_GOLD1 - i / 2)
                .SetOfficial(i == 0 ? GUILD_OFFICIAL.GO_LEADER : GUILD_OFFICIAL.GO_NONE).SetIsOnline(i < 3)
                .SetSpectateInfo(i == 2 ? BATTLE_TYPE.BTL_GUILDWAR : BATTLE_TYPE.BTL_NONE).Build());
        var war = Runtime.gwar = new() { phase = GLOBAL_PHASE.GP_WAR, phaseEnd = new(5040), warEnd = new(5040) };
        war.current.update(History.CreateBuilder().SetTier(TIER.TIER_SILVER2).SetScore(1240).SetRank(4).SetWarWin(6).SetWarLose(2).SetWarDraw(1).Build());
        war.best.update(History.CreateBuilder().SetTier(TIER.TIER_GOLD1).SetScore(1410).SetRank(2).SetWarWin(14).SetWarLose(3).Build());
        // Lowered before it is used, so the eight members get 80, 70 and so on down to 10.
        int point = 90;
        foreach (var member in guild.members)
        {
            // The constructor argument is evaluated before the initializer, so percent already
            // sees the lowered point: 80 / 280, about 0.29, for the first member.
            var warrior = war.members[member.id] = new(member) { attacker = new(member.id) { remainChance = 2 }, contribution = new(Contribution.CreateBuilder().SetUserId(member.id).SetGuildpoint(point -= 10).Build()) { percent = point / 280f } };
            warrior.updateDefense(MemberFormation.CreateBuilder().AddRangeRound1(warriors(0)).AddRangeRound2(warriors(3)).SetRound1VictoryCount(3)
                .SetRound1LoseCount(1).SetRound2VictoryCount(1).SetRound2LoseCount(3).Build());
            // The defenser is used here without a null check, so it has to exist by now; keep this
            // below updateDefense.
            warrior.defenser!.logs = logs(true);
            warrior.offenseLogs = logs(false);
            // Running cooldowns keep the filled logs from being asked for again while the scene is
            // shown.
            warrior.logCooldown.reset(60);
            warrior.offenseLogCooldown.reset(60);
        }
        // Both sides carry the war number 7, and self uses id 1, the id of the guild above. The
        // attacked keep is 1004, which gets 3 hp below.
        war.situation = new() { number = 7, opponent = new(2, 7) { name = "Ashen Crown", tier = TIER.TIER_SILVER3 }, self = new(1, 7) { name = "Silver Lanterns", tier = TIER.TIER_SILVER2 }, attackedKeeps = [rivalIds + 4] };
        // Keeps 2 and 7 have fallen, keep 1 has 6 hp, keep 4 has 3, and the others have the full
        // 10. Mate 2, shown above as fighting in the guild war, is the one attacking keep 1.
        war.situation.opponent.initKeeps([.. rivals.Select(static (name, i) => pb_guildwar.Keep.CreateBuilder().SetUserId(rivalIds + i).SetUserName(name)
            .SetUserLevel(58 - 2 * i).SetArenaTier(TIER.TIER_GOLD1 - i / 2).SetHp(i is 2 or 7 ? 0 : i is 1 or 4 ? 7 - i : 10)
            .SetRound1(round(i, 6, 2)).SetRound2(round(i + 3, 3, 5)).AddRangeAttackingWarrior(i == 1 ? [idOf(2)] : []).Build())]);
        // Mate 3 has lost the keep; the others go down from 10 to 3 by their place in the list.
        war.situation.self.initKeeps([.. mates.Select(static (_, i) => AllyKeep.CreateBuilder().SetUserId(idOf(i)).SetHp(i == 3 ? 0 : 10 - i).Build())]);
        foreach (var keep in war.situation.opponent.keeps.Values.OfType<runtime.gwar.Keep>())
        {
            keep.logs = logs(true);
            keep.logCooldown.reset(60);
        }
        war.npcSituation = new();
        // One keep for each NPC in the tables. NPC 2 is down to 4 hp and is also the one listed as
        // attacked.
        foreach (int id in DBC.gwarNpcs.Keys) war.npcSituation.keeps[id] = new(id) { hp = id == 2 ? 4 : 10 };
        war.npcSituation.attackedKeeps.Add(2);
        // The results run 2, 0, 1, 2, 0, 1, so each value occurs twice, while the player's side
        // falls from 8250 to 3750.
        for (int i = 0; i < 6; i++)
            war.logs.Add(new(LogWarSummary.CreateBuilder().SetGuildTier(TIER.TIER_SILVER2).SetOpponentGuildName(i % 2 == 0 ? "Ashen Crown" : "Mosskin")
                .SetOpponentGuildTier(TIER.TIER_SILVER1).SetResult((WAR_RESULT)((i + 2) % 3)).SetMyHpRate(8250 - 900 * i).SetOpponentHpRate(4567).Build()));
        war.ranks = [.. rivals.Select(
            static (name, i) => new runtime.gwar.GwarRank(GuildRank.CreateBuilder().SetId(i).SetRank(i + 1).SetGuildName($"House of {name}").SetTier(TIER.TIER_LEGEND - i).SetScore(1500 - 40 * i).Build()))];
    }

    /// <summary>
    /// Positions count from 1, hence i + 1, and the levels go 58, 57, 56.
    /// </summary>
    static KeepRound round(int first, int won, int lost) => KeepRound.CreateBuilder().SetVictoryCount(won).SetLoseCount(lost)
        .AddRangeMonster(kinds(first).Select(static (kind, i) => pb_common.MonsterEnemy.CreateBuilder().SetPosition(i + 1).SetTemplate(kind).SetStar(6)
            .SetLevel(58 - i).Build())).Build();

    static IEnumerable<WarriorMonster> warriors(int first) =>
        kinds(first).Select(static (kind, i) => WarriorMonster.CreateBuilder().SetPosition(i + 1).SetMonsterTemplate(kind).SetStar(6).SetLevel(55).Build());

    /// <summary>
    /// Four battles with two entries each, one per round, make eight logs. Both entries of a battle
    /// hold the same data and differ only in the round number. The attacker wins round 1 except in
    /// battle 1, and wins round 2 only in battle 2.
    /// </summary>
    static runtime.gwar.GwarBattleLog[] logs(bool isDefense) => [.. Enumerable.Range(0, 4)
        .SelectMany(i => new[] { 1, 2 }.Select(round => new runtime.gwar.GwarBattleLog(BattleLog.CreateBuilder()
        .SetAttackerId(isDefense ? 1 : Runtime.user.id).SetDefenserId(Runtime.user.id).SetAttackerName(isDefense ? rivals[i] : "Aldemar")
        .SetDefenserName(rivals[i + 1]).SetTime(Runtime.time.utc - 900 * (i + 1)).SetReplayId(i)
        .SetRound1(fight(i, i != 1)).SetRound2(fight(i + 3, i == 2)).Build(), isDefense, round)))];

    /// <summary>
    /// The defenders start four places after the attackers, so two teams of three never overlap in
    /// the list.
    /// </summary>
    static BattleLogRound fight(int first, bool won) =>
        BattleLogRound.CreateBuilder().SetAttackerWin(won).AddRangeAttackMonster(kinds(first)).AddRangeDefenseMonster(kinds(first + 4)).Build();

    /// <summary>
    /// Keep 1001, the damaged one under attack. Looked up anew at each use, it fails once a scene
    /// has set the situation to null.
    /// </summary>
    static runtime.gwar.Keep enemy => (runtime.gwar.Keep)Runtime.gwar!.situation!.opponent.keeps[rivalIds + 1];

    public void guildWar() => open(WINDOW_ID.GUILDWAR);

    public void guildWarOwnFleet()
    {
        open(WINDOW_ID.GUILDWAR);
        // The button is found inside the open window, so this has to come after it. Selected is
        // set before the handler is invoked, so a handler that reads it finds the new state.
        later(0.5, static () =>
        {
            var toggle = part<ToggleButton>(WINDOW_ID.GUILDWAR, "viewBtn");
            toggle.selected = true;
            toggle.onClick?.Invoke();
        });
        wait(4);
    }

    public void guildWarSignUp()
    {
        (Runtime.gwar!.phase, Runtime.gwar.situation) = (GLOBAL_PHASE.GP_ENROLL, null);
        open(WINDOW_ID.GUILDWAR);
    }

    public void guildWarOldGuard()
    {
        // The phase stays at war from prepare, which gives a running war without a rival.
        Runtime.gwar!.situation = null;
        open(WINDOW_ID.GUILDWAR);
    }

    public void guildWarKeep() => open(WINDOW_ID.GWARKEEP, enemy);
    public void guildWarFallen()
    {
        // The keep passed below is the same object, so the window gets it with no hp.
        enemy.hp = 0;
        open(WINDOW_ID.GWARKEEP, enemy);
    }

    /// <summary>
    /// The keep window gets a war member here and not a keep, which shows the player's own side.
    /// </summary>
    public void guildWarMate() => open(WINDOW_ID.GWARKEEP, Runtime.gwar!.getMember(Runtime.user.id));
    public void guildWarTeams()
    {
        // Round 1 takes the monsters at 3 to 5 and round 2 those at 6 to 8. The teams are kept in
        // Setting, which prepare does not rebuild, so they stay after this scene.
        foreach (int round in (int[])[1, 2]) Setting.gwar.getFormation(round).monsters = [.. Runtime.monster.getMainList().Skip(round * 3).Take(3).Select(static monster => monster.id)];
        open(WINDOW_ID.PREGWAR, enemy);
    }

    public void guildWarResults()
    {
        open(WINDOW_ID.GWARINFO);
        // The contributions are already in Runtime.gwar; the notification tells the open window
        // so, in place of an answer from the server.
        later(0.2, static () => sys.dispatch(GwarNotification.CONTRI_RESULT));
    }

    public void guildWarPast()
    {
        open(WINDOW_ID.GWARINFO);
        later(0.2, static () =>
        {
            // The tab is chosen first, so that it is there when the notification arrives.
            select(WINDOW_ID.GWARINFO, 1);
            sys.dispatch(GwarNotification.SUMMARY_RESULT);
        });
    }
}
