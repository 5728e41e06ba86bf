using commdef;
using pb_common;
using pb_monster;
using pb_siege;
using protocol;
using Monster = pb_common.Monster;

namespace tests.protocol;

/// <summary>What every message class promises, shown on a few of them.</summary>
public sealed class MessageTest
{
    [Fact]
    public void presence_decides_what_is_written_and_compared()
    {
        var zero = MonsterSpell.CreateBuilder().SetIndex(0).Build();
        Assert.Equal("0800", hex(zero));
        Assert.Equal("08FFFFFFFFFFFFFFFFFF01", hex(MonsterSpell.CreateBuilder().SetIndex(-1).Build()));
        Assert.Equal("", hex(zero.ToBuilder().ClearIndex().Build()));
        Assert.NotEqual(zero, MonsterSpell.DefaultInstance);
        Assert.Equal(MonsterSpell.DefaultInstance, MonsterSpell.ParseFrom([]));
        // An absent message reads as its class's default instance, never as nothing.
        Assert.Same(MonsterBase.DefaultInstance, Monster.DefaultInstance.Base);
    }

    [Theory]
    [InlineData("0A020102", "08010802")] // packed numbers
    [InlineData("1201050D010203040802", "0802")] // an undeclared field, and a declared one of another wire type
    [InlineData("0801130801140802", "08010802")] // a group
    public void what_arrives_in_another_form_is_written_in_ours(string received, string written) =>
        Assert.Equal(written, hex(C_TO_MAIN.ParseFrom(Convert.FromHexString(received))));

    [Fact]
    public void numbers_that_an_enumeration_does_not_name_are_dropped()
    {
        var data = RelicData.ParseFrom([0x10, 9]);
        Assert.False(data.HasQuality);
        Assert.Equal(default, data.Quality);
        Assert.Equal(RUNE_QUALITY.RQ_RARE, RelicData.ParseFrom([0x10, (byte)RUNE_QUALITY.RQ_RARE, 0x10, 99]).Quality);

        var boss = pb_guild.GuildBoss.ParseFrom([0x08, 1, 0x08, 99, 0x0A, 3, 2, 99, 1]);
        Assert.Equal([1, 2, 1], boss.KilledBossList.Select(killed => (int)killed));
    }

    [Fact]
    public void an_unknown_result_is_told_from_none()
    {
        Assert.False(S_POWERUP.ParseFrom([]).resultIsUnknown);
        Assert.False(S_POWERUP.ParseFrom([0x08, 1]).resultIsUnknown);

        var unknown = S_POWERUP.ParseFrom([0x08, 99]);
        Assert.Equal(S_POWERUP.Types.ERROR_CODE.OK, unknown.Result);
        Assert.True(unknown.resultIsUnknown);
        Assert.True(unknown.ToBuilder().SetResult(S_POWERUP.Types.ERROR_CODE.OK).Build() is { resultIsUnknown: false });
    }

    [Fact]
    public void a_field_that_comes_twice_keeps_the_last_value_or_merges()
    {
        var first = Monster.CreateBuilder().SetId(1).SetBase(MonsterBase.CreateBuilder().SetTemplate(7).SetPhysiqueHp(1)).AddRune(rune(1));
        var second = Monster.CreateBuilder().SetId(2).SetBase(MonsterBase.CreateBuilder().SetPhysiqueHp(2)).AddRune(rune(2));
        var both = Monster.CreateBuilder().SetId(2).SetBase(MonsterBase.CreateBuilder().SetTemplate(7).SetPhysiqueHp(2)).AddRune(rune(1)).AddRune(rune(2)).Build();

        Assert.Equal(both, Monster.ParseFrom([.. first.Build().ToByteArray(), .. second.Build().ToByteArray()]));
        Assert.Equal(both, first.Clone().MergeFrom(second.Build()).Build());

        static RuneData.Builder rune(int type) => RuneData.CreateBuilder().SetType(type);
    }

    [Fact]
    public void a_built_message_never_changes()
    {
        var builder = C_TO_MAIN.CreateBuilder().AddMonsterId(1);
        var first = builder.Build();
        Assert.Same(first, builder.Build());
        Assert.Throws<NotSupportedException>(() => first.MonsterIdList.Add(2));
        Assert.Throws<NotSupportedException>(() => C_TO_MAIN.DefaultInstance.MonsterIdList.Add(2));

        builder.AddMonsterId(2).SetMonsterId(0, 3);
        var copy = first.ToBuilder();
        copy.MonsterIdList.Clear();
        Assert.Equal([1], first.MonsterIdList);
        Assert.Equal([3, 2], builder.Build().MonsterIdList);
        Assert.Equal(0, copy.Build().MonsterIdCount);
    }

    [Fact]
    public void a_clone_goes_its_own_way()
    {
        var builder = C_TO_MAIN.CreateBuilder().AddMonsterId(1);
        var clone = builder.Clone().AddMonsterId(2);
        builder.AddMonsterId(3);
        Assert.Equal([1, 3], builder.Build().MonsterIdList);
        Assert.Equal([1, 2], clone.Build().MonsterIdList);
    }

    [Fact]
    public void merging_nothing_or_another_class_changes_nothing()
    {
        var message = MonsterSpell.CreateBuilder().SetIndex(1).Build();
        Assert.Same(message, message.ToBuilder().MergeFrom(MonsterSpell.DefaultInstance).MergeFrom(RuneAttr.CreateBuilder().SetValue(1).Build()).Build());
    }

    [Fact]
    public void missing_values_are_refused_by_name_and_leave_the_builder_alone()
    {
        var builder = C_TO_MAIN.CreateBuilder().AddMonsterId(1);
        Assert.Throws<ArgumentOutOfRangeException>(() => builder.GetMonsterId(1));
        Assert.Throws<ArgumentOutOfRangeException>(() => builder.SetMonsterId(-1, 1));

        var monster = Monster.CreateBuilder();
        Assert.Throws<ArgumentNullException>("value", () => monster.SetBase((MonsterBase)null!));
        Assert.Throws<ArgumentNullException>("builderForValue", () => monster.SetBase((MonsterBase.Builder)null!));
        Assert.Throws<ArgumentNullException>("value", () => monster.AddRune((RuneData)null!));
        Assert.Throws<ArgumentNullException>("value", () => monster.AddRangeRune([RuneData.DefaultInstance, null!]));
        Assert.Equal(Monster.DefaultInstance, monster.Build());
    }

    [Fact]
    public void the_order_of_a_list_counts_for_equality_but_not_for_the_hash()
    {
        var one = C_TO_MAIN.ParseFrom([8, 1, 8, 2]);
        var other = C_TO_MAIN.ParseFrom([8, 2, 8, 1]);
        Assert.NotEqual(one, other);
        Assert.Equal(one.GetHashCode(), other.GetHashCode());
    }

    [Fact]
    public void the_text_form_has_one_line_for_each_value()
    {
        var attribute = RuneAttr.CreateBuilder().SetAttrType(RUNE_ATTR.RA_CRIT_RATE100).SetValue(6).SetConverted(true).Build();
        Assert.Equal("attr_type: RA_CRIT_RATE100\nvalue: 6\nconverted: true\n", attribute.ToString());
        Assert.Equal("data {\ntype: -3\n}\n", Rune.CreateBuilder().SetData(RuneData.CreateBuilder().SetType(-3)).Build().ToString());
        Assert.Equal("name: \"\\303\\251\\a\\t\\n\\'\\\"\\\\\\001\u007f\"\n", pb_login.C_CREATE_USER.CreateBuilder().SetName("é\a\t\n'\"\\\u0001\u007f").Build().ToString());
    }

    [Fact]
    public void secrets_never_show_in_the_text_form()
    {
        const string secret = "hunter2";
        Message[] messages =
        [
            pb_addiction.C_BIND_REALINFO.CreateBuilder().SetCardNum(secret).Build(),
            pb_entrance.C_GET_SERVER.CreateBuilder().SetToken(secret).Build(),
            pb_login.C_AUTH_SESSION.CreateBuilder().SetToken(secret).Build(),
            pb_login.C_CHECK_ACCOUNT.CreateBuilder().SetPassword(secret).Build(),
            pb_login.C_REGISTER_ACCOUNT.CreateBuilder().SetPassword(secret).Build(),
            pb_reward.C_ACCOUNT_BIND_REWARD.CreateBuilder().SetToken(secret).Build(),
            pb_rtalobby.C_ENTER_LOBBY.CreateBuilder().SetPassword(secret).Build(),
            pb_rtalobby.S_CREATE_LOBBY.CreateBuilder().SetLobby(pb_rtalobby.LobbyInfo.CreateBuilder().SetPassword(secret)).Build(),
            pb_user.C_PROMOTE_GM.CreateBuilder().SetSign(secret).Build(),
        ];
        Assert.All(messages, message => Assert.DoesNotContain(secret, message.ToString()));
        Assert.Equal("password\n", messages[3].ToString());
    }

    [Fact]
    public void several_messages_follow_each_other_on_a_stream()
    {
        var stream = new MemoryStream();
        var sent = new[] { C_TO_MAIN.ParseFrom([8, 1]), C_TO_MAIN.DefaultInstance, C_TO_MAIN.ParseFrom([8, 2, 8, 3]) };
        foreach (var message in sent)
            message.WriteDelimitedTo(stream);
        stream.Position = 0;
        Assert.Equal(sent, sent.Select(_ => C_TO_MAIN.ParseDelimitedFrom(stream)));
        Assert.Throws<MalformedMessageException>(() => C_TO_MAIN.ParseDelimitedFrom(stream));
    }

    [Fact]
    public void a_field_named_like_its_message_gets_an_underscore() =>
        Assert.Equal(5, Contribution.CreateBuilder().SetContribution_(5).Build().Contribution_);

    static string hex(Message message) => Convert.ToHexString(message.ToByteArray());
}
