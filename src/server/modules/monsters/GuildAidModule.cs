using commdef;
using dbc;
using pb_common;
using pb_monster;
using protocol;
using server.game;
using server.modules.goals;
using Monster = pb_common.Monster;

namespace server.modules.monsters;

/// <summary>Members of a guild lend each other the monster that they show, each for one battle a day.</summary>
sealed class GuildAidModule(Players players, Guilds guilds) : IServerModule
{
    /// <summary>The numbers below belong to the friends of the road.</summary>
    const int firstNumber = 10;

    public void register(Router router) { }

    public IEnumerable<Message> initial(Player player)
    {
        yield return state(player);
    }

    /// <summary>What was used is told when it happens.</summary>
    public void follow(Player player) => player.follow(state(player), static (before, now) => before.AidCount > 0 && now.AidCount == 0 ? [S_GUILD_AID_CLEAR.DefaultInstance]
        : Difference.ofRows(before.AidList, now.AidList, static aid => aid.UserId,
            static aid => S_GUILD_AID_UPDATE.CreateBuilder().SetMonster(aid).Build(), static id => S_GUILD_AID_REMOVE.CreateBuilder().SetUserId(id).Build()));

    S_INIT_GUILD_AID state(Player player)
    {
        var state = player.get<S_INIT_GUILD_AID>().ToBuilder().ClearAid();
        if (guilds.of(player.id) is { } home)
            state.AddRangeAid(home.members.Where(member => member.Key != player.id).Select(member => offer(player, member.Key)).OfType<AidMonsterPlayer>());
        return state.Build();
    }

    /// <summary>Residents lend one that has grown as far as the player's own.</summary>
    AidMonsterPlayer? offer(Player player, int mate)
    {
        if (players.about(mate) is not { } person) return null;
        var aid = AidMonsterPlayer.CreateBuilder().SetUserId(mate).SetAidId(firstNumber + mate).SetUserName(person.name).SetUserLevel(person.level);
        if (Residents.find(mate) is { } resident)
        {
            int star = AidModule.star(player);
            return aid.SetBase(MonsterRecords.body(resident.monsters[0])).SetStar(star).SetLevel(DBC.monsterStars[star].maxLevel).AddRangeSpell(MonsterRecords.spells(resident.monsters[0])).Build();
        }
        if (players.open(mate) is not { } owner || owner.all<RawMonster>().find(owner.user.RepMonster) is not { } shown) return null;
        var lent = MonsterRecords.complete(owner, shown);
        return aid.SetBase(lent.Base).SetStar(lent.Star).SetLevel(lent.Level).SetSoulLevel(lent.SoulLevel).SetTalentStar(lent.TalentStar).AddRangeSpell(lent.SpellList).AddRangeRune(lent.RuneList)
            .AddRangeRelic(lent.RelicList).AddRangeTalentLevel(lent.TalentLevelList.Select(static talent => AidMonsterPlayer.Types.TalentLevelEntry.CreateBuilder().SetKey(talent.Key).SetValue(talent.Value).Build()))
            .AddRangeSpellAi(owner.all<MonsterAI>().find(shown.Id) is { IsActive: true } settings ? settings.SpellList : []).Build();
    }

    static AidMonsterPlayer? find(S_INIT_GUILD_AID state, int aidId) => state.AidList.FirstOrDefault(aid => aid.AidId == aidId);

    /// <summary>What speaks against taking it into a battle now.</summary>
    public static FORMATION_ERROR fault(Player player, int aidId)
    {
        var used = player.get<S_INIT_GUILD_AID>().AidUsedList;
        return find(player.heard<S_INIT_GUILD_AID>(), aidId) is not { } aid ? FORMATION_ERROR.FE_AID_NOT_EXISTS
            : used.Contains(aid.UserId) ? FORMATION_ERROR.FE_GUILD_AID_USED_ALREADY
            : used.Count >= DBC.constants.playerAidChanceMax ? FORMATION_ERROR.FE_GUILD_AID_COUNT_LIMIT : FORMATION_ERROR.FE_NONE;
    }

    /// <summary>For this battle it stays as it is now, whatever becomes of it and its owner.</summary>
    public static void use(Player player, int aidId)
    {
        if (find(player.heard<S_INIT_GUILD_AID>(), aidId) is not { } aid) return;
        player.set(player.get<S_INIT_GUILD_AID>().ToBuilder().ClearAid().AddAid(aid).AddAidUsed(aid.UserId).Build());
        WeeklyModule.count(player, WEEKLY_QUEST_CONDITION.WQC_AID_USE_TIMES);
        player.tell(S_GUILD_AID_USED_ADD.CreateBuilder().SetUserId(aid.UserId).Build());
    }

    /// <summary>The one that was lent last.</summary>
    public static Monster.Builder? borrowed(Player player, int aidId) => find(player.get<S_INIT_GUILD_AID>(), aidId) is not { } aid ? null
        : Monster.CreateBuilder().SetBase(aid.Base).SetStar(aid.Star).SetLevel(aid.Level).SetSoulLevel(aid.SoulLevel).SetTalentStar(aid.TalentStar).AddRangeSpell(aid.SpellList).AddRangeRune(aid.RuneList)
            .AddRangeRelic(aid.RelicList).AddRangeTalentLevel(aid.TalentLevelList.Select(static talent => Monster.Types.TalentLevelEntry.CreateBuilder().SetKey(talent.Key).SetValue(talent.Value).Build()));

    public static void renew(Player player) => player.set(player.get<S_INIT_GUILD_AID>().ToBuilder().ClearAidUsed().Build());
}
