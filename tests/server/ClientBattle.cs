using System.Reflection;
using module;
using module.model;
using module.service;
using protocol;
using runtime.battle;
using server.battle;
using Unit = runtime.battle.Unit;

namespace tests.server;

/// <summary>The battle as the client knows it: its own service and players of frames take the messages, only nothing is to be seen.</summary>
sealed class ClientBattle : IDisposable
{
    const double frame = 0.02;
    const int patience = 20000;

    readonly Loop loop = new(new TestHost());
    readonly Node node = new("battle");
    readonly Dictionary<int, StagePlayer> stages = [];

    /// <summary>The service, and what the scene would tell the model.</summary>
    sealed class Player : HandlerBase
    {
        [Inject] public readonly BattleService service = null!;
        [Inject] readonly BattleModel model = null!;
        public static Player used = null!;

        public override void start()
        {
            used = this;
            sys.listen(BattleEvent.UPDATE_UNIT_1, model.updateUnit1);
            sys.listen(BattleEvent.UPDATE_UNIT_2, model.updateUnit2);
            sys.listen(BattleEvent.DIE_UNIT, onDie);
            sys.listen(BattleEvent.REVIVE_UNIT, onRevive);
            sys.listen(BattleEvent.SPAWN_UNIT, model.spawnUnits);
            sys.listen(BattleEvent.SUMMON_UNIT, model.summonUnits);
            sys.listen(BattleEvent.REMOVE_UNIT, model.removeUnit);
        }

        void onDie(int unit) => model.changeUnitDie(unit, true);
        void onRevive(int unit, int skill, int caster) => model.changeUnitDie(unit, false);
    }

    /// <summary>A scene and controls that do nothing but pass on what happens to fighters.</summary>
    public class Unseen : DispatchProxy
    {
        protected override object? Invoke(MethodInfo? method, object?[]? values)
        {
            switch (method!.Name)
            {
                case "get_isReady": return true;
                case nameof(IBattleScene.playBubble): BubblePlayer.play((pb_battle.Bubble)values![0]!, (Unit?)values[1]); break;
                case nameof(IBattleScene.swapUnit): swap(Runtime.battle.getUnit((int)values![1]!)!); break;
                case nameof(IBattleScene.playTurnCast):
                    var group = (CastGroup)values![1]!;
                    play(group.beginBubbles);
                    foreach (var cast in group.casts)
                        play(cast.hits.SelectMany(static hits => hits).SelectMany(static hit => hit.bubbles), Runtime.battle.getUnit(cast.casterId));
                    play(group.endBubbles);
                    break;
                case nameof(IBattleScene.playFailedCast):
                    var failed = (pb_battle.CastFailed)values![1]!;
                    play(failed.BeginBubbleList.Concat(failed.EndBubbleList));
                    break;
            }
            return method.ReturnType is { IsValueType: true } value && value != typeof(void) ? Activator.CreateInstance(value) : null;
        }

        static void play(IEnumerable<pb_battle.Bubble> bubbles, Unit? caster = null)
        {
            foreach (var bubble in bubbles) BubblePlayer.play(bubble, caster);
        }

        static void swap(Unit leaving) => Runtime.battle.getStage(leaving.stageId)!.camps.get((int)leaving.camp).reserveUnit = leaving;
    }

    public ClientBattle()
    {
        Config.battle = new Node("config").add<BattleConfig>();
        (Runtime.continuous, Setting.battle) = (null!, new());
        // So that nobody has to wait.
        DBC.constants.battleSpeeds = [100000];
        sys.init();
        sys.context = new();
        sys.context.init([typeof(BattleService)], [typeof(Player)]);
        sys.context.launch();
        BattleClock.startup();
        FramePlayer.canvas = DispatchProxy.Create<IBattleControls, Unseen>();
    }

    /// <summary>Shows one message after the other, and tells how all who stand are after each turn.</summary>
    /// <param name="user">Whose side is the own one.</param>
    /// <param name="atOnce">How many messages come together.</param>
    public List<string> play(IEnumerable<Message> messages, long user = 1, int atOnce = 1)
    {
        var battle = Runtime.battle;
        battle.clear();
        (battle.myUserId, battle.myStageId, battle.damageRecount, Runtime.recount) = (user, 1, true, new());
        FramePlayer.scene = DispatchProxy.Create<IBattleScene, Unseen>();
        var turns = new List<string>();
        foreach (var together in messages.Chunk(atOnce))
        {
            battle.savedMsgs.Clear();
            battle.savedMsgs.AddRange(together.Select(static message => new MessageBackup(message, Opcodes.of(message.GetType())!.Value)));
            Player.used.service.playback();
            BattleClock.setScale(battle.speedScale);
            foreach (var queue in battle.frameQueues.Values)
                if (!stages.ContainsKey(queue.stageId)) stages[queue.stageId] = StagePlayer.create(queue, node);
            for (int left = patience; stages.Values.Any(isBusy); left--)
            {
                Assert.True(left > 0, $"The client stays at {string.Join(' ', stages.Values.Select(static stage => stage.framePlayer))}.");
                loop.frame(frame);
            }
            if (together[^1] is pb_battle.S_ACTION { HasTurnEnd: true })
                turns.Add(describe(battle.units.Values.Where(static unit => !unit.isDied && !unit.isReserve).Select(told)));
        }
        foreach (var stage in stages.Values) stage.dispose();
        stages.Clear();
        return turns;
    }

    /// <summary>One that is over waits for the others.</summary>
    static bool isBusy(StagePlayer stage) => stage.queue.frames.Count > 0 || stage.framePlayer != null && Runtime.battle.getStage(stage.stageId) is not { isEnd: true };

    /// <summary>How the server sees the same.</summary>
    public static string describe(IEnumerable<Fighter> standing) => describe(standing.Select(told));

    static string describe(IEnumerable<(int id, string state)> fighters) =>
        string.Join('\n', fighters.OrderBy(static fighter => fighter.id).Select(static fighter => fighter.state));

    static (int, string) told(Fighter fighter) => told(fighter.id, fighter.vitals,
        fighter.moves.Select(static move => (move.cooldown, move.stacks)), fighter.effects.Select(static effect => (effect.id, effect.type, effect.duration, effect.hasExtra)));

    static (int, string) told(Unit unit) =>
        told(unit.id, new(unit.hp.cur, unit.hp.bfshield, unit.atb, unit.stance, unit.posture)
        {
            fullGauge = unit.maxAtb, fullPosture = unit.postureMax, halfShield = unit.hp.spshield, destroyed = unit.hp.destroyed, power = unit.power,
            template = unit.templateId, isAway = unit.unselectable, staysDown = unit.cantRevive
        },
        unit.skills.Concat(unit.externalSkills).Select(static skill => (skill.curCooldown, skill.stackCount)),
        unit.buff.list.Select(static buff => (buff.id, buff.type, buff.duration, buff.hasExtra)));

    static (int, string) told(int id, Vitals vitals, IEnumerable<(int, int)> cooldowns, IEnumerable<(int id, commdef.BUFF_TYPE type, int, bool)> effects) =>
        (id, $"{id}: {vitals}, cooldowns {string.Join(' ', cooldowns)}, {string.Join(' ', effects.OrderBy(static effect => effect.id))}");

    public void Dispose()
    {
        BattleClock.shutdown();
        StagePlayer.disposeAll();
        (FramePlayer.scene, FramePlayer.canvas) = (null, null);
    }
}
