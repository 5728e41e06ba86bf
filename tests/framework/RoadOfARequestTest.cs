using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using module;
using op;
using pb_rune;
using pb_user;
using setting.game;

namespace tests.framework
{
    /// <summary>One request from a tap to the refreshed window, over a real socket, in a feature of its own.</summary>
    public sealed class RoadOfARequestTest : IDisposable
    {
        readonly Loop loop = new(new TestHost());
        readonly TcpListener server = new(IPAddress.Loopback, 0);

        public RoadOfARequestTest()
        {
            sys.init();
            RoamingData.serverData = [];
            server.Start();
            new Node("main_0").add<Main>();
            loop.frame(0.02);
            sys.context!.init([typeof(ForgeService)], [typeof(ForgeHandler)]);
            sys.context.launch();
            Network.startup();
        }

        public void Dispose() => server.Stop();

        public sealed class WindowForge
        {
            public readonly List<string> shown = [];
            public void open() => sys.dispatch(ViewEvent.ADDED, this);
            public void close() => sys.dispatch(ViewEvent.REMOVED, this);
            public void tapPowerup(int rune) => sys.dispatch(RuneEvent.POWERUP, rune);
            public void refresh(bool success) => shown.Add(success ? "stronger" : "failed");
        }

        public sealed class ForgeService : ServiceBase
        {
            public override void start() => recv<S_POWERUP>(powerupHandler);

            public void powerup(int rune) => send(OPCODE.RUNE_C_POWERUP, C_POWERUP.CreateBuilder().SetRuneId(rune).Build());
            public void saveSetting(string key, string value) => send(OPCODE.USER_C_SAVE_SETTING, C_SAVE_SETTING.CreateBuilder().SetKey(key).SetValue(value).Build());

            void powerupHandler(S_POWERUP answer)
            {
                new UserSetting { quickPowerup = true }.save();
                sys.dispatch(RuneNotification.POWERUP_RESULT, answer.Success);
            }
        }

        public sealed class ForgeHandler : HandlerBase
        {
            [Inject] readonly ForgeService service = null!;
            public override void start() => sys.listen(UserEvent.SETTING_SAVE, onSaveSetting);
            void onSaveSetting(string key, string value) => service.saveSetting(key, value);
        }

        static (OPCODE opcode, byte[] payload) read(Stream from)
        {
            Span<byte> head = stackalloc byte[4];
            from.ReadExactly(head);
            byte[] payload = new byte[BinaryPrimitives.ReadUInt16BigEndian(head)];
            from.ReadExactly(payload);
            return ((OPCODE)BinaryPrimitives.ReadUInt16BigEndian(head[2..]), payload);
        }

        static byte[] frame(OPCODE opcode, byte[] payload) => [(byte)(payload.Length >> 8), (byte)payload.Length, (byte)((int)opcode >> 8), (byte)opcode, .. payload];

        [Fact]
        public void a_tap_becomes_a_request_and_its_answer_refreshes_the_window()
        {
            Network.connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
            using var peer = server.AcceptTcpClient();
            peer.ReceiveTimeout = Patience.milliseconds;
            loop.runUntil(() => Network.connected);

            var window = new WindowForge();
            window.open();
            window.tapPowerup(42);
            var (opcode, payload) = read(peer.GetStream());
            Assert.Equal((OPCODE.RUNE_C_POWERUP, 42), (opcode, C_POWERUP.ParseFrom(payload).RuneId));

            byte[] answer = frame(OPCODE.RUNE_S_POWERUP, S_POWERUP.CreateBuilder().SetSuccess(true).Build().ToByteArray());
            // In two pieces, as networks like to deliver.
            peer.GetStream().Write(answer, 0, 3);
            loop.runUntil(() => true);
            peer.GetStream().Write(answer, 3, answer.Length - 3);
            loop.runUntil(() => window.shown.Count > 0);
            Assert.Equal(["stronger"], window.shown);

            (opcode, payload) = read(peer.GetStream());
            Assert.Equal((OPCODE.USER_C_SAVE_SETTING, nameof(UserSetting)), (opcode, C_SAVE_SETTING.ParseFrom(payload).Key));

            window.close();
            window.tapPowerup(43);
            peer.GetStream().Write(answer);
            peer.Close();
            loop.runUntil(() => !Network.connected);
            Assert.Single(window.shown);
        }
    }
}

namespace module.listener
{
    public sealed class WindowForgeListener : ListenerBase
    {
        [Inject] readonly tests.framework.RoadOfARequestTest.WindowForge view = null!;
        [Inject] readonly tests.framework.RoadOfARequestTest.ForgeService service = null!;

        public override void start()
        {
            sys.listen(RuneEvent.POWERUP, onPowerup);
            sys.listen(RuneNotification.POWERUP_RESULT, onResult);
        }

        void onPowerup(int rune) => service.powerup(rune);
        void onResult(bool success) => view.refresh(success);
    }
}
