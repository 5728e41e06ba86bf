using commdef;
using pb_battle;
using runtime.battle;
using samples;

namespace tests.battle;

/// <summary>Turns as they are seen, on a field of the samples.</summary>
public sealed class TurnsTest
{
    const double frame = 1 / 60.0;
    const int attacker = 101, victim = 111;

    readonly Loop loop = new(new TestHost());
    readonly FrameQueue queue;

    public TurnsTest()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        SampleGame.load(GameTables.content, LANGUAGE_TYPE.LANG_EN);
        SampleView.all["field3"].play();
        do loop.frame(frame);
        while (Samples.steps > 0);
        queue = Runtime.battle.frameQueues[1];
    }

    static BattleRole role(int unit) => BattleHelper.scene!.getRole(unit)!;

    static CastShoot hit(int unit, bool dies = false)
    {
        var bubble = Bubble.CreateBuilder().SetUnitId(unit).SetDamage(AttackDamage.CreateBuilder().SetDamage(100));
        bubble.SetUnitUpdate1(UnitUpdate1.CreateBuilder());
        if (dies) bubble.SetAdditional(BubbleAdditional.CreateBuilder().SetNeedPlay(NeedPlayTime.CreateBuilder().SetDie(true)));
        return CastShoot.CreateBuilder().AddAffect(CastAffect.CreateBuilder().SetTargetId(unit).AddBubble(bubble)).Build();
    }

    /// <summary>Plays a turn, and tells how many seconds it took.</summary>
    double turn(params CastShoot[] shots) => turn(role(attacker).unit.skills[0].templateId, shots);

    /// <param name="chosen">0 if the skill finds somebody by itself.</param>
    double turn(int skill, CastShoot[] shots, int chosen = victim)
    {
        var cast = new runtime.battle.Cast(CastInfo.CreateBuilder().SetCasterId(attacker).SetSpellId(skill).SetManualTarget(chosen).AddRangeShoot(shots).Build());
        foreach (var part in (TurnAction[])[new() { unitId = attacker, start = new() }, new() { cast = new() { casts = [cast] } }, new() { unitId = attacker, end = new() { acted = true } }])
            queue.addFrame(new(1, false) { action = part });
        double seconds = 0;
        for (; StagePlayer.hasNewFrame(1) || Runtime.battle.turnUnits.GetValueOrDefault(1) != null; seconds += frame)
        {
            Assert.True(seconds < 10, "The turn does not end.");
            loop.frame(frame);
        }
        return seconds;
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void a_death_does_not_hold_up_the_battle(int speed)
    {
        Runtime.battle.speedIndex = speed;
        sys.dispatch(BattleEvent.SPEED_CHANGE, Runtime.battle.speedScale);
        double usual = turn(hit(victim)), last = turn(hit(victim, dies: true));
        Assert.True(last <= usual * 4 / 3, $"A turn takes {usual:0.00} s, and {last:0.00} s if somebody dies");
    }

    readonly List<(int unit, float time, float reach)> hits = [];

    void onHit(int unit, UnitUpdate1 update) => hits.Add((unit, BattleClock.getTime, Vector3.Distance(role(attacker).node.position, role(unit).node.position)));

    [Theory]
    [InlineData(false, victim)]
    [InlineData(true, victim)]
    [InlineData(false, 0)]
    public void who_strikes_twice_stands_before_the_target_each_time(bool byRune, int chosen)
    {
        sys.listen(BattleEvent.UPDATE_UNIT_1, onHit);
        turn(role(attacker).unit.skills[0].templateId,
            [hit(victim), byRune ? hit(victim).ToBuilder().SetFlag(SHOOT_FLAG.SF_RUNE_ADDITIONAL).Build() : hit(victim)], chosen);
        Assert.Equal(2, hits.Count);
        Assert.All(hits, static hit => Assert.InRange(hit.reach, 0.5f, 2.5f));
        Assert.Equal(role(attacker).originWorldPosition, role(attacker).node.position);
    }

    [Fact]
    public void shots_at_random_enemies_come_one_after_the_other()
    {
        int swarm = DBC.skills.Values.First(static skill => skill.effect.StartsWith("volley", StringComparison.Ordinal)).id;
        sys.listen(BattleEvent.UPDATE_UNIT_1, onHit);
        int[] targets = [victim, victim + 2, victim, victim + 1];
        turn(swarm, [.. targets.Select(static unit => hit(unit))]);
        Assert.Equal(targets, hits.Select(static hit => hit.unit));
        Assert.All(hits.Zip(hits.Skip(1)), static pair => Assert.InRange(pair.Second.time - pair.First.time, 0.1f, 0.4f));
    }
}
