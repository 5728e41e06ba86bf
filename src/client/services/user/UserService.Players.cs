using op;
using pb_user;
using runtime.monster;
using runtime.profile;
using runtime.user;

namespace module.service;

/// <summary>Questions about players, the own one included.</summary>
public sealed partial class UserService
{
    void listenToPlayers()
    {
        recv<S_QUERY_PROFILE>(profileHandler);
        recv<S_DETAIL_BATCH_MONSTER>(detailBatchHandler);
        recv<S_QUERY_DETAIL>(detailHandler);
        recv<S_QUERY_USER_ID>(queryIdHandler);
        recv<S_QUERY_TECH>(techHandler);
        recv<S_SET_PROFILE_TROPHY>(trophyHandler);
    }

    public void queryId(string nickname) => send(OPCODE.USER_C_QUERY_USER_ID, C_QUERY_USER_ID.CreateBuilder().SetNickname(nickname).Build());
    public void queryTech(long userId) => send(OPCODE.USER_C_QUERY_TECH, C_QUERY_TECH.CreateBuilder().SetUserId(userId).Build());
    public void setTrophy(IEnumerable<int> ids) => send(OPCODE.USER_C_SET_PROFILE_TROPHY, C_SET_PROFILE_TROPHY.CreateBuilder().AddRangeTrophy(ids).Build());

    /// <summary>Shows a profile; for a while the last answer will do. The player knows what he has changed of his own.</summary>
    public void queryBrief(long userId)
    {
        if (userId != Runtime.user.id && Runtime.profile.briefCache.GetValueOrDefault(userId) is { period.expired: false } known) openProfile(known);
        else send(OPCODE.USER_C_QUERY_PROFILE, C_QUERY_PROFILE.CreateBuilder().SetUserId(userId).Build());
    }

    void profileHandler(S_QUERY_PROFILE message)
    {
        if (!succeeded(message, message.ErrorCode)) return;
        var brief = new UserBrief(message.Profile);
        Runtime.profile.briefCache[brief.id] = brief;
        openProfile(brief);
    }

    /// <summary>The settings have a page for the own one.</summary>
    public void openProfile(UserBrief brief)
    {
        if (View.isOpen(WINDOW_ID.SETTING)) sys.dispatch(UserNotification.BRIEF_RETRIEVED, brief);
        else View.open(WINDOW_ID.PROFILE, brief);
    }

    /// <summary>Asks for all monsters of a player. They come in parts, and the last message shows them.</summary>
    public void queryDetail(long userId)
    {
        Runtime.monster.playerDetails = [];
        send(OPCODE.USER_C_QUERY_DETAIL, C_QUERY_DETAIL.CreateBuilder().SetUserId(userId).Build());
    }

    void detailBatchHandler(S_DETAIL_BATCH_MONSTER message) =>
        Runtime.monster.playerDetails.AddRange(Received.read(message.MonsterList, static monster => new Monster(monster)));

    void detailHandler(S_QUERY_DETAIL message)
    {
        if (!succeeded(message, message.ErrorCode)) return;
        var monsters = Runtime.monster.playerDetails;
        foreach (var monster in monsters)
        {
            monster.userId = message.UserId;
            monster.isRep |= monster.id == message.RepMonster;
        }
        monsters.Sort(Monster.comparer);
        Runtime.tech.add(message.UserId, message.ArenatechList, message.GuildtechList);
        View.open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.OTHER_PLAYER);
    }

    void queryIdHandler(S_QUERY_USER_ID message)
    {
        if (succeededOrAlert(message, message.ErrorCode)) View.open(WINDOW_ID.USERINFO, new UserInfo { id = message.UserId, name = message.Nickname });
    }

    void techHandler(S_QUERY_TECH message)
    {
        Runtime.tech.add(message.UserId, message.ArenatechList, message.GuildtechList);
        sys.dispatch(UserNotification.TECH_RECEIVED, message.UserId);
    }

    void trophyHandler(S_SET_PROFILE_TROPHY message)
    {
        if (!succeededOrAlert(message, message.Result)) return;
        if (Runtime.profile.briefCache.GetValueOrDefault(Runtime.user.id) is { } own)
        {
            own.trophies = [.. message.TrophyList.Select(Runtime.quest.getTrophy).OfType<runtime.quest.TrophyVO>()];
            sys.dispatch(UserNotification.BRIEF_RETRIEVED, own);
        }
        View.close(WINDOW_ID.TROPHY);
    }
}
