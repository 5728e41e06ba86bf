using module;

namespace tests.framework
{
    public sealed class GameContextTest
    {
        static readonly List<string> said = [];
        readonly List<string> errors = [];
        readonly GameContext context;

        public GameContextTest()
        {
            said.Clear();
            sys.init();
            context = new();
            global::engine.Log.written += remember;
        }

        void remember(LogLevel level, string text)
        {
            if (level == LogLevel.error) errors.Add(text);
        }

        public static class Told
        {
            public static void pong() => said.Add("pong");
            public static void say(object who, params object?[] has) => said.Add($"{who.GetType().Name}({string.Join(" ", has.Select(h => h?.GetType().Name ?? "nothing"))})");
        }

        public sealed class Model : ModelBase { public override void start() => Told.say(this); }

        public sealed class Service : ServiceBase
        {
            [Inject] readonly Model model = null!;
            readonly Model other = null!;
            public override void start() => Told.say(this, model, other);
            public void serve() => said.Add("served");
        }

        public sealed class GreedyService : ServiceBase
        {
            [Inject] readonly Model model = null!;
            [Inject] readonly Service service = null!;
            public override void start() => Told.say(this, model, service);
        }

        public sealed class BrokenService : ServiceBase { public override void start() => throw new InvalidOperationException("broken"); }

        public sealed class Handler : HandlerBase
        {
            [Inject] readonly GreedyService greedy = null!;
            [Inject] readonly Service service = null!;
            public override void start() => Told.say(this, greedy, service);
        }

        public sealed class View;
        public sealed class LonelyView;

        [Fact]
        public void actors_start_once_after_those_they_ask_for()
        {
            context.init([typeof(BrokenService), typeof(Service)], [typeof(Handler), typeof(Handler)]);
            context.launch();
            Assert.Equal(["Model()", "Service(Model nothing)", "Handler(nothing Service)"], said);
            Assert.Contains("BrokenService did not start", errors[0]);
            Assert.Equal("Service can only inject model class, name: GreedyService - Service", errors[1]);
        }

        [Fact]
        public void a_listener_comes_and_goes_with_its_view()
        {
            sys.listen(GameEvent.CRASH, crash);
            context.init([], []);
            var view = new View();
            sys.dispatch(ViewEvent.ADDED, new LonelyView());
            sys.dispatch(ViewEvent.ADDED, view);
            sys.dispatch(ViewEvent.ADDED, new View());
            sys.dispatch("ping");
            sys.dispatch(ViewEvent.REMOVED, view);
            sys.dispatch("ping");
            sys.dispatch(ViewEvent.ADDED, view);
            Assert.Equal(["Model()", "Service(Model nothing)", "ViewListener(View Service Model)", "Duplicate ViewListener", "pong", "served", "ViewListener(View Service Model)"], said);
        }

        static void crash(string text) => said.Add(text);
    }
}

namespace module.listener
{
    public sealed class ViewListener : ListenerBase
    {
        [Inject] readonly tests.framework.GameContextTest.View view = null!;
        [Inject] readonly tests.framework.GameContextTest.Service service = null!;
        [Inject] readonly tests.framework.GameContextTest.Model model = null!;

        public override void start()
        {
            tests.framework.GameContextTest.Told.say(this, view, service, model);
            sys.listen("ping", ping);
            sys.listen("ping", service.serve);
        }

        void ping() => tests.framework.GameContextTest.Told.pong();
    }
}
