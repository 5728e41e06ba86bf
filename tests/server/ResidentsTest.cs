using pb_social;
using pb_user;
using server.game;

namespace tests.server;

public sealed class ResidentsTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>What other features rely on when they let them play.</summary>
    [Fact]
    public void all_of_them_could_be_players()
    {
        _ = tables;
        Assert.Equal(60, DBC.residents.Count);
        Assert.All(DBC.residents.Values, static resident =>
        {
            Assert.Null(UserHelper.checkNickname(resident.name));
            Assert.Equal(6, resident.monsters.Distinct().Count());
            Assert.True(resident.monsters.Take(3).Sum(static monster => DBC.monsters[monster].defaultStar) <= 9, $"The first team of {resident.name} is not let into every keep.");
            Assert.All((int[])[0, 3], place => Assert.NotEqual(0, DBC.monsters[resident.monsters[place]].leaderSkill));
        });
        Assert.All(DBC.residentGuilds.Values, static guild =>
        {
            Assert.InRange(guild.name.Length, 2, DBC.guildConstants.nameLength);
            Assert.Equal(8, DBC.residents.Values.Count(resident => resident.guild == guild.id));
        });
    }

    [Fact]
    public void one_finds_them_like_players()
    {
        long id = game.ask<S_QUERY_USER_ID>(C_QUERY_USER_ID.CreateBuilder().SetNickname("ottoline").Build()).UserId;
        var profile = game.ask<S_QUERY_PROFILE>(C_QUERY_PROFILE.CreateBuilder().SetUserId(id).Build()).Profile;
        Assert.Equal(("Ottoline", 6, "Laterisers"), (profile.Name, profile.Level, profile.GuildName));
        var monsters = game.send(C_QUERY_DETAIL.CreateBuilder().SetUserId(id).Build()).OfType<S_DETAIL_BATCH_MONSTER>().Single().MonsterList;
        Assert.Equal((6, profile.RepMonster), (monsters.Count, monsters[0].Base.Template));
    }

    [Fact]
    public void they_come_and_go_by_the_hour_and_are_the_same_for_everybody()
    {
        int hours = 0, here = 0;
        for (; hours < 200; hours++)
        {
            Now.shift += 3_600_000;
            var people = DBC.residents.Values.Select(static resident => Residents.about(resident)).ToList();
            Assert.All(people, static person => Assert.InRange(person.since, 1, Now.seconds));
            here += people.Count(static person => person.isHere);
        }
        Assert.InRange(here / (double)hours / DBC.residents.Count, 0.2, 0.3);
        // The same in every run, or they would change their past with each start of the server.
        Assert.Equal(1425, Residents.moment("test", 1000, 500, DBC.residents.Values.First()));
    }

    [Fact]
    public void they_like_to_make_friends_but_need_a_moment()
    {
        long id = DBC.residents.Values.First().id;
        game.tick();
        Assert.IsType<S_FRIEND_PROPOSAL_ADD>(game.send(C_FRIEND_REQUEST_SEND.CreateBuilder().SetUserId(id).Build())[^1]);
        Assert.Empty(game.tick());
        Now.shift += 30_000;
        Assert.Equal([typeof(S_FRIEND_PROPOSAL_REMOVE), typeof(S_FRIEND_ADD)],
            game.tick().Select(static message => message.GetType()).Where(static type => type.Namespace == "pb_social"));
        Assert.True(game.world.players.about(id)!.isHere);
    }

    [Fact]
    public void their_guilds_are_founded_once_and_change_together_with_players()
    {
        int founded = new Guilds(game.world.store).all.Count;
        var guilds = new Guilds(game.world.store);
        Assert.Equal((6, 6), (founded, guilds.all.Count));
        var guild = guilds.of(DBC.residents.Keys.First())!;
        int gold = game.user.Gold;
        Assert.Throws<Refused>(() => game.give(player =>
        {
            player.pay(gold: 1);
            guild.members.put((int)player.id, pb_guild.MemberInfo.DefaultInstance);
            guild.info = guild.info.ToBuilder().SetName("Nobody").Build();
            throw new Refused(pb_guild.S_JOIN.Types.ERROR_CODE.GUILD_MAX_MEMBER);
        }));
        Assert.Equal(("Laterisers", 8, gold), (guild.info.Name, guild.members.count, game.user.Gold));
        Assert.Null(guilds.of(game.player.id));
        // An old server's guild has a name that no player could give it.
        game.give(_ => guild.info = guild.info.ToBuilder().SetName("The Late Risers").Build());
        Assert.Equal("Laterisers", new Guilds(game.world.store).find(guild.id)!.info.Name);
    }
}
