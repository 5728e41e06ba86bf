using System.Reflection;
using module;
using module.model;
using module.service;
using protocol;
using runtime.battle;
using Unit = runtime.battle.Unit;

namespace tests.server;

/// <summary>The battle as the client knows it: its own service and players of frames take the messages, only nothing is to be seen.</summary>
sealed class ClientBattle : IDisposable
{
    const long user = 1;
    const double frame = 0.02;
    const int patience = 20000;

    readonly Loop loop = new(new TestHost());
    readonly Node node = new("battle");
    readonly int[] speeds = DBC.constants.battleSpeeds;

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
        }

        void onDie(int unit) => model.changeUnitDie(unit, true);
    }

    /// <summary>A scene and controls that do nothing but pass on what happens to fighters.</summary>
    public class Unseen : DispatchProxy
    {
        public Action? turnEnded;

        protected override object? Invoke(MethodInfo? method, object?[]? values)
        {
            switch (method!.Name)
            {
                case "get_isReady": return true;
                case nameof(IBattleScene.unturnUnit): turnEnded?.Invoke(); break;
                case nameof(IBattleScene.playBubble): BubblePlayer.play((pb_battle.Bubble)values![0]!, (Unit?)values[1]); break;
                case nameof(IBattleScene.playTurnCast):
                    foreach (var bubble in ((CastGroup)values![1]!).casts.SelectMany(static cast => cast.hits).SelectMany(static hits => hits).SelectMany(static hit => hit.bubbles)) BubblePlayer.play(bubble);
                    break;
            }
            return method.ReturnType is { IsValueType: true } value && value != typeof(void) ? Activator.CreateInstance(value) : null;
        }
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

    /// <param name="afterTurn">Is called as often as a turn ends.</param>
    public void play(IEnumerable<Message> messages, Action afterTurn)
    {
        var battle = Runtime.battle;
        battle.clear();
        (battle.myUserId, battle.myStageId) = (user, 1);
        foreach (var message in messages) battle.savedMsgs.Add(new(message, Opcodes.of(message.GetType())!.Value));
        FramePlayer.scene = DispatchProxy.Create<IBattleScene, Unseen>();
        ((Unseen)FramePlayer.scene).turnEnded = afterTurn;
        Player.used.service.playback();
        BattleClock.setScale(battle.speedScale);
        var player = StagePlayer.create(battle.frameQueues.Values.Single(), node);
        for (int left = patience; player.queue.frames.Count > 0 || player.framePlayer != null; left--)
        {
            Assert.True(left > 0, $"The client stays at {player.framePlayer}.");
            loop.frame(frame);
        }
        player.dispose();
    }

    public void Dispose()
    {
        BattleClock.shutdown();
        StagePlayer.disposeAll();
        (FramePlayer.scene, FramePlayer.canvas) = (null, null);
        DBC.constants.battleSpeeds = speeds;
        Loop.reset();
    }
}
