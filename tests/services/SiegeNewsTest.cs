using pb_siege;

namespace tests.services;

/// <summary>What the client makes of the server's words about a siege.</summary>
public sealed class SiegeNewsTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    const long mate = 7;
    readonly GameLine line = start(tables);

    static GameLine start(GameTables tables)
    {
        _ = tables;
        var line = new GameLine().logIn();
        line.push(pb_guild.S_INIT.CreateBuilder()
            .SetGuildInfo(pb_guild.GuildInfo.CreateBuilder().SetId(3).AddMember(pb_guild.MemberInfo.CreateBuilder().SetUserId(mate).SetName("Wren"))).Build(),
            S_INIT.CreateBuilder().SetPhase(GLOBAL_PHASE.GP_WAR_FIRSTHALF).SetWarInfo(getWar()).AddMarkedKeeps(1).AddAttacking(getAttack(1)).Build());
        return line;
    }

    static WarInfo.Builder getWar() => WarInfo.CreateBuilder().AddCamp(Camp.CreateBuilder().SetCampId(1).SetGuildId(3)).AddCamp(Camp.CreateBuilder().SetCampId(2).SetGuildId(4))
        .AddPlayer(Player.CreateBuilder().SetUserId(mate).SetRemainEnergy(9)).AddKeep(getKeep(1, 1)).AddKeep(getKeep(2, 2)).AddKeep(getKeep(3, 2));

    static Keep.Builder getKeep(int id, int camp) => Keep.CreateBuilder().SetKeepId(id).SetCampId(camp).AddSlot(KeepSlot.CreateBuilder().SetUserId(40).SetFormationId(1));
    static Attacking.Builder getAttack(int keep) => Attacking.CreateBuilder().SetPlayerId(mate).SetKeep(keep).SetSlotUserId(40).SetSlotFormationId(1);

    public void Dispose() => line.Dispose();

    [Fact]
    public void marks_are_told_whole_and_attacks_take_the_place_of_earlier_ones()
    {
        line.push(S_GUILD_UPDATE.CreateBuilder().SetMark(MarkUpdate.CreateBuilder().AddMakedKeeps(2).AddMakedKeeps(3))
            .SetAttacking(AttackingUpdate.CreateBuilder().AddAttacking(getAttack(2)).AddAttacking(getAttack(3))).Build());
        var war = Runtime.siege!.warInfo!;
        Assert.Equal([2, 3], war.keeps.Where(static keep => keep.marked).Select(static keep => keep.keepId));
        Assert.Equal(2, war.markCount);
        Assert.Equal(3, Assert.Single(war.attackingList).Value.keepId);
    }

    [Fact]
    public void a_new_preparation_ends_the_war_and_a_late_word_about_it_changes_nothing()
    {
        line.push(S_WAR_UPDATE.CreateBuilder().AddPlayerUpdate(Player.CreateBuilder().SetUserId(mate).SetRemainEnergy(6))
            .AddPlayerUpdate(Player.CreateBuilder().SetUserId(99)).Build());
        Assert.Equal(6, Runtime.siege!.getMember(mate)!.attacker!.energy);
        line.push(S_PHASE_UPDATE.CreateBuilder().SetPhase(GLOBAL_PHASE.GP_PREPARATION).Build(), S_WAR_UPDATE.CreateBuilder().SetStatus(WAR_STATUS.WS_POSTWAR).Build(),
            S_QUERY_ENEMY_FORMATION.CreateBuilder().SetKeepId(2).Build());
        Assert.Null(Runtime.siege.warInfo);
        Assert.Equal(SIEGE_PHASE.PREPARATION, Runtime.siege.phase);
    }

    [Fact]
    public void shares_of_an_earlier_answer_do_not_count()
    {
        line.push(S_QUERY_CONTRIBUTION.CreateBuilder().AddContribution(Contribution.CreateBuilder().SetUserId(mate).SetContribution_(30))
            .AddContribution(Contribution.CreateBuilder().SetUserId(99).SetContribution_(70)).Build());
        Assert.Equal(0.3f, Runtime.siege!.getMember(mate)!.contribution!.percent);
        line.push(S_QUERY_CONTRIBUTION.CreateBuilder().AddContribution(Contribution.CreateBuilder().SetUserId(99).SetContribution_(70)).Build());
        Assert.Null(Runtime.siege.getMember(mate)!.contribution);
    }

    /// <summary>The reason stands in a field of its own, and a log that failed is no empty log.</summary>
    [Fact]
    public void refusals_say_why()
    {
        line.hear(GameEvent.PROMPT, 1);
        line.push(S_MAKE_FORMATION.CreateBuilder().SetResult(S_MAKE_FORMATION.Types.ERROR_CODE.WRONG_FORMATION)
            .SetFormationError(commdef.FORMATION_ERROR.FE_MONSTER_DUPLICATION).Build());
        Assert.Equal([$"{GameEvent.PROMPT} {DBC.getErrorMsg("FE_MONSTER_DUPLICATION")}"], line.heard());
        var known = Runtime.siege!.getMember(mate)!.attackRecord.logs;
        line.push(S_QUERY_LOG_OFFENSIVE.CreateBuilder().SetError(S_QUERY_LOG_OFFENSIVE.Types.ERROR_CODE.NO_MEMBER).SetUserId(mate).Build());
        Assert.Same(known, Runtime.siege.getMember(mate)!.attackRecord.logs);
    }
}
