using op;
using protocol;
using server.game;
using server.net;

namespace tests.server;

public sealed class AnswersTest(GameTables tables) : IClassFixture<GameTables>
{
    static readonly OPCODE[] atLogin =
        [OPCODE.ENTRANCE_C_GET_SERVER, OPCODE.LOGIN_C_AUTH_SESSION, OPCODE.LOGIN_C_CREATE_USER, OPCODE.LOGIN_C_RECONNECT, OPCODE.LOGIN_C_CHECK_ACCOUNT, OPCODE.LOGIN_C_REGISTER_ACCOUNT];

    /// <summary>What no client asks this server: it founds guilds with their language, takes only play money and checks nobody's papers.</summary>
    static readonly OPCODE[] unasked = [OPCODE.GUILD_C_SET_LANGUAGE, OPCODE.PAYMENT_C_PURCHASE, OPCODE.ADDICTION_C_BIND_REALINFO];

    /// <summary>The client keeps the player waiting until it has the answer.</summary>
    [Fact]
    public void no_request_stays_without_its_answer()
    {
        using var game = new TestGame();
        _ = tables;
        var silent = new List<OPCODE>();
        var errors = new List<string>();
        global::engine.Log.written += (level, text) =>
        {
            if (level == LogLevel.error) errors.Add(text);
        };
        // Who begins anew is not in the game any more.
        foreach (var request in Enum.GetValues<OPCODE>().Except([.. atLogin, .. unasked]).Where(static o => o.ToString().Contains("_C_")).OrderBy(static o => o == OPCODE.USER_C_ACCOUNT_INITIALIZE))
        {
            var message = Message.defaultInstance(Opcodes.messageClass(request)!);
            if (Wire.answerOf(message) is { } answer && !game.send(message).Exists(told => told.GetType() == answer.GetType())) silent.Add(request);
        }
        Assert.Empty(silent);
        Assert.True(errors.Count == 0, string.Join('\n', errors));
    }

    [Fact]
    public void what_others_do_outlives_a_refusal()
    {
        using var game = new TestGame();
        var other = game.join("Fennel");
        Assert.Single(other.send(pb_chat.C_CHANNEL_SPEAK.CreateBuilder().SetContent("Good evening").Build()));
        var news = game.send(pb_user.C_USE_BATTERY.DefaultInstance);
        Assert.Equal([typeof(pb_chat.S_CHANNEL_MESSAGE), typeof(pb_user.S_USE_BATTERY)], news.Select(static message => message.GetType()));
    }

    /// <summary>Answers call the reason by different names, and some have no reason with the number 1.</summary>
    [Fact]
    public void a_refusal_never_reads_as_a_success()
    {
        static T refused<T>(T empty) where T : Message => (T)Refused.refuse(empty);
        Assert.NotEqual(default, refused(pb_user.S_RENAME.DefaultInstance).Result);
        Assert.NotEqual(default, refused(pb_dungeon.S_SET_HEROIC_OPTION.DefaultInstance).Result);
        Assert.NotEqual(default, refused(pb_siege.S_QUERY_LOG_DEFENSE.DefaultInstance).Error);
        Assert.NotEqual(default, refused(pb_quest.S_MISSION_GET_QUEST_REWARD.DefaultInstance).Result);
    }
}
