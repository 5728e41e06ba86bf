using System.Reflection;
using commdef;
using pb_battle;
using protocol;
using samples;
using server.battle;
using server.modules.battles;
using tests.server;

namespace tests.battle;

/// <summary>Battles as the server tells them, on a whole field. Whatever happens there, the next turn comes when it has been shown.</summary>
public sealed class ActionsTest
{
    const double frame = 1 / 60.0, patience = 3;

    readonly Met met = new();

    /// <summary>The scene, and how long it wants for each skill.</summary>
    public class Timed : DispatchProxy
    {
        public IBattleScene scene = null!;
        public readonly Dictionary<int, float> wanted = [];

        protected override object? Invoke(MethodInfo? method, object?[]? values)
        {
            object? answer = method!.Invoke(scene, values);
            if (method.Name is nameof(IBattleScene.playTurnCast) or nameof(IBattleScene.playFailedCast)) wanted[(int)values![0]!] = (float)answer!;
            return answer;
        }
    }

    [Fact]
    public void nobody_waits()
    {
        play(0, BATTLE_TYPE.BTL_SCENARIO, "field4", typeof(Summoned));
        play(2, BATTLE_TYPE.BTL_ARENA_CHALLENGE, "field4", typeof(Failed));
        play(AnyBattle.day, BATTLE_TYPE.BTL_RTA_FRIENDLY, "field4", typeof(Swapped), typeof(Dawned));
        play(AnyBattle.raid, BATTLE_TYPE.BTL_RAID, "fieldRaid", typeof(Crossed), typeof(PhaseBegun));
        play(AnyBattle.endless, BATTLE_TYPE.BTL_SCENARIO, "field4", typeof(Followed));
        Assert.Equal([], met.missing.Where(static field => field.StartsWith($"{nameof(S_ACTION)}.")));
    }

    /// <summary>A battle of that shape in which all these steps come.</summary>
    static (List<BattleStep> steps, Rules rules) find(int shape, Type[] needed)
    {
        for (int seed = 1; seed < 1000; seed++)
        {
            var (_, rounds, rules) = AnyBattle.meet(new(seed), shape);
            var steps = AnyBattle.play(new(new(seed), rounds, rules)).Where(static step => step is not Awaiting).ToList();
            if (!needed.Except(steps.Select(static step => step.GetType())).Any()) return (steps, rules);
        }
        throw new InvalidOperationException($"{string.Join(" and ", needed.Select(static step => step.Name))} never come.");
    }

    void play(int shape, BATTLE_TYPE type, string field, params Type[] needed)
    {
        FreshRegistries.restore();
        var loop = new Loop(new TestHost());
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        SampleGame.load(GameTables.content, LANGUAGE_TYPE.LANG_EN);
        SampleView.all[field].play();
        do loop.frame(frame);
        while (Samples.steps > 0);
        (Runtime.battle.info.battleType, Runtime.battle.isAuto) = (type, true);

        var (steps, rules) = find(shape, needed);
        var reporter = new Reporter(1, (Runtime.user.id, 0), keepsPlaces: rules.frontLine > 0);
        var messages = steps.ConvertAll(reporter.tell);
        met.add(messages);
        var scene = (SceneBattle)FramePlayer.scene!;
        var timed = (Timed)(object)(FramePlayer.scene = DispatchProxy.Create<IBattleScene, Timed>());
        timed.scene = scene;
        foreach (var message in messages) Network.receiverOf(Opcodes.of(message.GetType())!.Value)!(message);

        var running = new Dictionary<int, (int number, double since, float wanted)>();
        for (double time = 0; Runtime.battle.frameQueues.Values.Any(static queue => queue.frames.Count > 0); time += frame)
        {
            loop.frame(frame);
            foreach (var stage in scene.node.below<StagePlayer>())
            {
                if (stage.framePlayer is not { } player) continue;
                if (running.GetValueOrDefault(stage.stageId).number != player.number)
                    running[stage.stageId] = (player.number, time, player is FramePlayer_TurnCast or FramePlayer_TurnCastFailed ? timed.wanted[stage.stageId] : 0);
                var (_, since, wanted) = running[stage.stageId];
                // The end of a giant is worth waiting for.
                bool isGreat = Runtime.battle.units.Values.Any(static unit => unit is { type: UNIT_TYPE.UNIT_BOSS, isDied: true });
                Assert.True(isGreat || time - since - wanted <= patience, $"{player.GetType().Name} takes {time - since:F1} s instead of {wanted:F1} on {field}.");
            }
        }
    }
}
