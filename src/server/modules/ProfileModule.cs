using pb_user;
using protocol;
using server.game;
using server.modules.monsters;

namespace server.modules;

/// <summary>What players may know of each other.</summary>
sealed class ProfileModule(Players players) : IServerModule
{
    /// <summary>So many monsters, with all they wear, fit into a frame for sure.</summary>
    const int monstersInFrame = 50;

    public void register(Router router)
    {
        router.on<C_QUERY_PROFILE>(profile);
        router.on<C_QUERY_DETAIL>(detail);
        router.on<C_QUERY_USER_ID>(findByName);
        router.on<C_QUERY_TECH>(static (_, request) => S_QUERY_TECH.CreateBuilder().SetUserId(request.UserId).Build());
    }

    S_QUERY_PROFILE profile(Player asking, C_QUERY_PROFILE request)
    {
        var player = players.open(request.UserId) ?? throw new Refused(S_QUERY_PROFILE.Types.ERROR_CODE.PLAYER_NOT_EXIST);
        var profile = Profile.CreateBuilder().SetUserId(player.id).SetName(player.name).SetLevel(player.user.Level).SetCreateDate(player.created).SetPlayTime((int)player.played);
        if (player.all<pb_monster.RawMonster>().find(player.user.RepMonster) is { } shown) profile.SetRepMonster(shown.Base.Template);
        return S_QUERY_PROFILE.CreateBuilder().SetProfile(profile).Build();
    }

    S_QUERY_DETAIL detail(Player asking, C_QUERY_DETAIL request)
    {
        var player = players.open(request.UserId) ?? throw new Refused(S_QUERY_DETAIL.Types.ERROR_CODE.PLAYER_NOT_EXIST);
        foreach (var batch in player.all<pb_monster.RawMonster>().Select(m => MonsterRecords.complete(player, m.Value)).Chunk(monstersInFrame))
            asking.tell(S_DETAIL_BATCH_MONSTER.CreateBuilder().AddRangeMonster(batch).Build());
        return S_QUERY_DETAIL.CreateBuilder().SetUserId(player.id).SetRepMonster(player.user.RepMonster).Build();
    }

    S_QUERY_USER_ID findByName(Player asking, C_QUERY_USER_ID request)
    {
        long id = players.findByName(request.Nickname) ?? throw new Refused(S_QUERY_USER_ID.Types.ERROR_CODE.PLAYER_NOT_EXIST);
        return S_QUERY_USER_ID.CreateBuilder().SetUserId(id).SetNickname(players.open(id)!.name).Build();
    }
}
