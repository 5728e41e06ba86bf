using commdef;
using pb_chat;
using pb_common;
using pb_kept;
using protocol;
using server.game;
using server.modules.battles;
using server.modules.guild;
using server.modules.live;
using server.modules.monsters;
using server.modules.social;

namespace server.modules.chat;

/// <summary>Whatever players show to the town, their guild or a friend. Others see what the server knows of it, never what the request claims.</summary>
sealed class ShareModule(Players players, Guilds guilds, Circle circle, Whispers whispers, Lobbies lobbies, RoomModule audiences, Recordings recordings, SharedDefences defences) : IServerModule
{
    const int battlesKept = 20;

    public void register(Router router)
    {
        router.on<C_SHARE_MONSTER>((player, asked) => share(player, asked.ToChannel, asked.ToGuild, asked.ToUser, asked.Content, S_SHARE_MONSTER.DefaultInstance, words =>
            ChannelMessage.CreateBuilder().SetMonster(MonsterShare.CreateBuilder().SetUserId(player.id).SetUserName(player.name).SetContent(words)
                .SetMonster(MonsterRecords.complete(player,
                    player.all<pb_monster.RawMonster>().find(asked.MonsterId) ?? throw new Refused(S_SHARE_MONSTER.Types.ERROR_CODE.NO_MONSTER))))));
        router.on<C_SHARE_RUNE>((player, asked) => share(player, asked.ToChannel, asked.ToGuild, asked.ToUser, asked.Content, S_SHARE_RUNE.DefaultInstance, words =>
            ChannelMessage.CreateBuilder().SetRune(RuneShare.CreateBuilder().SetUserId(player.id).SetUserName(player.name).SetContent(words)
                .SetRune((player.all<Rune>().find(asked.RuneId) ?? throw new Refused(S_SHARE_RUNE.Types.ERROR_CODE.NO_RUNE)).Data))));
        router.on<C_SHARE_RELIC>((player, asked) => share(player, asked.ToChannel, asked.ToGuild, asked.ToUser, asked.Content, S_SHARE_RELIC.DefaultInstance, words =>
            ChannelMessage.CreateBuilder().SetRelic(RelicShare.CreateBuilder().SetUserId(player.id).SetUserName(player.name).SetContent(words)
                .SetRelic((player.all<Relic>().find(asked.RelicId) ?? throw new Refused(S_SHARE_RELIC.Types.ERROR_CODE.NO_RELIC)).Data))));
        router.on<C_SHARE_LOBBY>((player, asked) => share(player, asked.ToChannel, asked.ToGuild, asked.ToUser, asked.Content, S_SHARE_LOBBY.DefaultInstance, words =>
            ChannelMessage.CreateBuilder().SetLobby(LobbyShare.CreateBuilder().SetUserId(player.id).SetUserName(player.name).SetContent(words)
                .SetLobbyId(lobbies.find(asked.LobbyId)?.id ?? throw new Refused(S_SHARE_LOBBY.Types.ERROR_CODE.NO_LOBBY)))));
        router.on<C_SHARE_DEFENSE>(shareDefence);
        router.on<C_SHARE_LAST_BATTLE>((player, asked) => share(player, asked.ToChannel, asked.ToGuild, asked.ToUser, asked.Content,
            S_SHARE_LAST_BATTLE.DefaultInstance, words => ChannelMessage.CreateBuilder().SetReplay(lastBattle(player, words))));
        router.on<C_SHARE_REPLAY>((player, asked) => share(player, asked.ToChannel, asked.ToGuild, asked.ToUser, asked.Content, S_SHARE_REPLAY.DefaultInstance, words =>
            ChannelMessage.CreateBuilder().SetReplay(duel(player,
                audiences.findReplay(asked.ReplayId) ?? throw new Refused(S_SHARE_REPLAY.Types.ERROR_CODE.NO_REPLAY), words))));
    }

    /// <param name="make">Refuses what is not there. The common reasons have the same names in all answers.</param>
    T share<T>(Player player, bool toChannel, bool toGuild, long toUser, string content, T answer, Func<string, ChannelMessage.Builder> make) where T : Message
    {
        var guild = toGuild ? guilds.of(player.id) ?? throw new Refused(S_SHARE_MONSTER.Types.ERROR_CODE.NOT_IN_GUILD) : null;
        if (strutil.getCharLength(content) > DBC.chatConstants.contentLength) throw new Refused(S_SHARE_MONSTER.Types.ERROR_CODE.CONTENT_TOO_LONG);
        var line = make(Talk.tidy(content)).Build();
        if (toUser != 0 && !circle.know(player.id, toUser)) throw new Refused(S_SHARE_MONSTER.Types.ERROR_CODE.NO_SOCIAL_RELATIONSHIP);
        if (toChannel) ChatModule.say(players, player.channel, line);
        if (guild != null) GuildRoomModule.say(guild, Difference.fill(GuildMessage.CreateBuilder(), ChannelMessage.DefaultInstance, line));
        if (toUser != 0)
            whispers.add(player.id, toUser, Difference.fill(WhisperMessage.CreateBuilder(), ChannelMessage.DefaultInstance, line, nameof(ChannelMessage.UserEvent)));
        return answer;
    }

    S_SHARE_DEFENSE shareDefence(Player player, C_SHARE_DEFENSE asked)
    {
        if (asked.Type is not (DEFENSE_SHARE_TYPE.DST_ARENA or DEFENSE_SHARE_TYPE.DST_SIEGE or DEFENSE_SHARE_TYPE.DST_AIARENA))
            throw new Refused(S_SHARE_DEFENSE.Types.ERROR_CODE.INVALID_BATTLE_TYPE);
        return share(player, asked.ToChannel, asked.ToGuild, asked.ToUser, asked.Content, S_SHARE_DEFENSE.DefaultInstance, words =>
        {
            var lineup = Formation.lineup(asked.MonsterList);
            Formation.check(player, [lineup], asked.Type == DEFENSE_SHARE_TYPE.DST_SIEGE ? DBC.siegeConstants.battleMonsterMax
                : DBC.arenaConstants.battleMonsterMax, S_SHARE_DEFENSE.Types.ERROR_CODE.WRONG_FORMATION, mayBorrow: false);
            var team = Formation.team(player, lineup);
            var (id, until) = defences.keep(team);
            return ChannelMessage.CreateBuilder().SetDefense(DefenseShare.CreateBuilder().SetShareId(id).SetExpireUtc(until).SetType(asked.Type)
                .SetUserId(player.id).SetUserName(player.name).SetContent(words)
                .AddRangeMonster(team.MemberList.Select(static member => MonsterEnemy.CreateBuilder().SetPosition(member.Position)
                    .SetTemplate(member.Monster.Base.Template)
                    .SetStar(member.Monster.Star).SetLevel(member.Monster.Level).SetTalentStar(member.Monster.TalentStar).Build())));
        });
    }

    /// <summary>Only now is it written down, so that it can be seen after the next battle too.</summary>
    ReplayShare.Builder lastBattle(Player player, string words)
    {
        var fight = player.lastFight ?? throw new Refused(S_SHARE_LAST_BATTLE.Types.ERROR_CODE.NO_BATTLE);
        var share = ReplayShare.CreateBuilder().SetUserId(player.id).SetUserName(player.name).SetContent(words).SetType(fight.venue.kind);
        if (fight.venue.replaying(fight) == null || !describe(share, fight)) throw new Refused(S_SHARE_LAST_BATTLE.Types.ERROR_CODE.BATTLE_CANT_SHARE);
        // Its owner is no player, or these would take the places of those in his own lists.
        return share.SetReplayId(recordings.keep(fight.venue.kind, fight.record(), battlesKept, long.MinValue + player.id));
    }

    /// <summary>False for a kind of battle that nobody could make sense of.</summary>
    bool describe(ReplayShare.Builder share, Fight fight)
    {
        var start = fight.met.Start;
        var place = ReplayPveData.CreateBuilder().SetPlayer(side(fight.met.GetOwn(0))).SetClearMs(fight.clearMs);
        switch (fight.venue.kind)
        {
            case BATTLE_TYPE.BTL_ARENA_CHALLENGE or BATTLE_TYPE.BTL_AIARENA or BATTLE_TYPE.BTL_RTA_LADDER or BATTLE_TYPE.BTL_RTA_FRIENDLY or BATTLE_TYPE.BTL_RTA_PRACTISE
                or BATTLE_TYPE.BTL_GUILDWAR or BATTLE_TYPE.BTL_SIEGE when fight.met.RivalCount > 0:
                share.SetPvp(ReplayPvpData.CreateBuilder().SetPlayer1(side([.. fight.met.OwnList])).SetPlayer2(side([.. fight.met.RivalList])));
                return true;
            case BATTLE_TYPE.BTL_DUNGEON: share.SetPve(place.SetDungeonType((DUNGEON_TYPE)start.Id).SetDungeonFloor(start.Floor)); return true;
            case BATTLE_TYPE.BTL_ATTRGEON: share.SetPve(place.SetAttrgeonSchool((SCHOOL)start.Id).SetAttrgeonFloor(start.Floor)); return true;
            case BATTLE_TYPE.BTL_RELIGEON: share.SetPve(place.SetReligeonId(start.Id).SetReligeonFloor(start.Floor)); return true;
            case BATTLE_TYPE.BTL_RIFT: share.SetPve(place.SetRiftBossId(start.Id).SetRiftDamage(fight.battle.own.Sum(static fighter => fighter.damage))); return true;
            case BATTLE_TYPE.BTL_RAID: share.SetPve(place.SetRaidSchool((SCHOOL)start.Id).SetRaidDifficulty((DIFFICULTY)start.Floor)); return true;
            default: return false;
        }
    }

    /// <param name="teams">One for each round. Only wars have several, and their places follow each other.</param>
    ReplayPlayer side(params Team[] teams)
    {
        long id = teams[0].UserId;
        var person = players.about(id);
        return ReplayPlayer.CreateBuilder().SetName(person?.name ?? "").SetTier(person?.tier ?? default).SetGuildName(guilds.of(id)?.info.Name ?? "")
            .AddRangePos2Monster(teams.SelectMany(static (team, round) => team.MemberList
                .Select(member => place(round * DBC.gwarConstants.battleMonsterMax + member.Position, member.Monster.Base.Template)))).Build();
    }

    ReplayShare.Builder duel(Player player, pb_rtawatch.Replay replay, string words)
    {
        return ReplayShare.CreateBuilder().SetUserId(player.id).SetUserName(player.name).SetContent(words).SetReplayId(replay.Id).SetType(BATTLE_TYPE.BTL_RTA_LADDER)
            .SetPvp(ReplayPvpData.CreateBuilder().SetPlayer1(side(replay.Player1)).SetPlayer2(side(replay.Player2)));

        ReplayPlayer side(pb_rtawatch.ReplayPlayer one) => ReplayPlayer.CreateBuilder().SetName(one.Name).SetTier(one.Tier)
            .SetGuildName(guilds.of(one.Id)?.info.Name ?? "")
            .AddRangePos2Monster(one.MonsterList.Select(static (monster, i) => place(i + 1, monster.Template))).Build();
    }

    static ReplayPlayer.Types.Pos2monsterEntry place(int position, int template) =>
        ReplayPlayer.Types.Pos2monsterEntry.CreateBuilder().SetKey(position).SetValue(template).Build();
}
