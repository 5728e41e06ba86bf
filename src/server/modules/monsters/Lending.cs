using pb_common;
using pb_monster;
using server.game;
using Monster = pb_common.Monster;

namespace server.modules.monsters;

/// <summary>The monster that somebody shows, as he lends it to others.</summary>
static class Lending
{
    const int types = 4, mostPeople = 300_000_000;

    /// <summary>The same person may lend as a friend, as a mentor and as a member of the guild. The friends of the road have the numbers below.</summary>
    static int number(long id, AID_TYPE type) => (int)(id % mostPeople) * types + (int)type;
    public static AID_TYPE typeOf(int aidId) => aidId < types ? AID_TYPE.NPC : (AID_TYPE)(aidId % types);

    /// <summary>Residents lend one that has grown as far as the player's own.</summary>
    public static AidMonsterPlayer? offer(Players players, Player player, long id, AID_TYPE type)
    {
        if (players.about(id) is not { } person) return null;
        var aid = AidMonsterPlayer.CreateBuilder().SetUserId(id).SetAidId(number(id, type)).SetUserName(person.name).SetUserLevel(person.level);
        if (Residents.find(id) is { } resident)
        {
            int star = AidModule.star(player);
            return aid.SetBase(MonsterRecords.body(resident.monsters[0])).SetStar(star).SetLevel(DBC.monsterStars[star].maxLevel)
                .AddRangeSpell(MonsterRecords.spells(resident.monsters[0])).Build();
        }
        if (players.open(id) is not { } owner || owner.all<RawMonster>().find(owner.user.RepMonster) is not { } shown) return null;
        var lent = MonsterRecords.complete(owner, shown);
        return aid.SetBase(lent.Base).SetStar(lent.Star).SetLevel(lent.Level).SetSoulLevel(lent.SoulLevel).SetTalentStar(lent.TalentStar)
            .AddRangeSpell(lent.SpellList).AddRangeRune(lent.RuneList)
            .AddRangeRelic(lent.RelicList).AddRangeTalentLevel(lent.TalentLevelList.Select(static talent => AidMonsterPlayer.Types.TalentLevelEntry.CreateBuilder().SetKey(talent.Key).SetValue(talent.Value).Build()))
            .AddRangeSpellAi(owner.all<MonsterAI>().find(shown.Id) is { IsActive: true } settings ? settings.SpellList : []).Build();
    }

    public static Monster.Builder body(AidMonsterPlayer aid) =>
        Monster.CreateBuilder().SetBase(aid.Base).SetStar(aid.Star).SetLevel(aid.Level).SetSoulLevel(aid.SoulLevel).SetTalentStar(aid.TalentStar)
            .AddRangeSpell(aid.SpellList).AddRangeRune(aid.RuneList)
            .AddRangeRelic(aid.RelicList).AddRangeTalentLevel(aid.TalentLevelList.Select(static talent => Monster.Types.TalentLevelEntry.CreateBuilder()
                .SetKey(talent.Key).SetValue(talent.Value).Build()));
}
