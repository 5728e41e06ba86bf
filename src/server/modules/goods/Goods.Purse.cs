/*
 * Credits the player with currencies, cards, scrolls and monsters. Most methods do two things that
 * must agree: they change the player, and they add the same amount to loot, the record of what
 * these goods gave. Plain counters in loot sum up over several calls, while essences, scrolls and
 * pieces get an entry per call. Blessings and faces are kept in the S_INIT states of summoning and
 * chat, which are rebuilt and set as a whole.
 */
using pb_common;
using server.modules.monsters;
using server.modules.payment;

namespace server.modules;

/// <summary>What goes into the purse, and who goes into the bag.</summary>
sealed partial class Goods
{
    void addGold(int count)
    {
        player.gain(gold: count);
        loot.Gold += count;
    }

    void addDiamonds(int count)
    {
        player.gain(diamond: count);
        loot.Diamond += count;
    }

    void addBatteries(int count)
    {
        player.change(user => user.Battery += count);
        loot.Battery += count;
    }

    void addInvitations(int count)
    {
        player.change(user => user.Invitation += count);
        loot.Invitation += count;
    }

    void addTokens(int count)
    {
        player.change(user => user.Token += count);
        loot.Token += count;
    }

    void addLuckycharms(int count)
    {
        player.change(user => user.Luckycharm += count);
        loot.Luckycharm += count;
    }

    void addStudyCandles(int count)
    {
        player.change(user => user.DoubleExpCard += count);
        loot.DoubleExpCard += count;
    }

    /// <summary>
    /// Keeps one entry per card id: FindIndex gives -1 for a new id, which is appended, while a
    /// known one has its count raised. With 2 cards held and 3 given, the entry says 5.
    /// </summary>
    void addBuffCards(int id, int count) => player.change(user =>
    {
        int place = user.CardList.ToList().FindIndex(card => card.Id == id);
        if (place < 0) user.AddCard(pb_user.UserbuffCard.CreateBuilder().SetId(id).SetCount(count));
        else user.SetCard(place, user.GetCard(place).ToBuilder().SetCount(user.GetCard(place).Count + count));
    });

    /// <summary>Whoever has them already would get a second page of them.</summary>
    void addFaces(int package)
    {
        var chat = player.get<pb_chat.S_INIT>();
        // Nothing is stored or told for a package that is already there.
        if (chat.EmojiPackageList.Contains(package)) return;
        player.set(chat.ToBuilder().AddEmojiPackage(package).Build());
        // Until the answer the client counts on their being new.
        player.thenTell(pb_chat.S_UPDATE.CreateBuilder().SetNewEmojiPackage(package).Build());
    }

    void addDevilmons(int count)
    {
        player.change(user => user.DevilmonCount += count);
        loot.Devilmon += count;
    }

    void addLesserDevilmons(int count)
    {
        player.change(user => user.Devilmon4Count += count);
        loot.Devilmon4 += count;
    }

    void addSoulmons(int count)
    {
        player.change(user => user.SoulmonCount += count);
        loot.Soulmon += count;
    }

    void addEssences(int id, int count)
    {
        player.gainEssence(id, count);
        loot.AddEssence(Essence.CreateBuilder().SetId(id).SetCount(count));
    }

    void addScrolls(int id, int count)
    {
        player.obtainScrolls(id, count);
        loot.AddScroll(ScrollInfo.CreateBuilder().SetId(id).SetCount(count));
    }

    void addPieces(int id, int count)
    {
        player.obtainPieces(id, count);
        loot.AddScrollPiece(ScrollPiece.CreateBuilder().SetId(id).SetCount(count));
    }

    void addBlessings(int count)
    {
        bless(state => state.Blessing3School += count);
        loot.BlessS3 += count;
    }

    /// <summary>
    /// Reads the state, lets the caller alter a builder of it and sets the result; without the last
    /// step the change would be lost.
    /// </summary>
    void bless(Action<pb_summon.S_INIT.Builder> change)
    {
        var state = player.get<pb_summon.S_INIT>().ToBuilder();
        change(state);
        player.set(state.Build());
    }

    void addCards(int star, int count)
    {
        player.gainCards(star, count);
        loot.SetEvolvemon(LootEvolvemon.CreateBuilder().SetStar(star).SetCount(count));
    }

    /// <param name="isYoung">Else they have learned all that they can.</param>
    void addRainbowmons(int star, int count, bool isYoung = false)
    {
        // Grown ones get the highest level that the table allows for their stars.
        int template = DBC.monsterConstants.rainbowmonId, level = isYoung ? 1 : DBC.monsterStars[star].maxLevel;
        player.house(MonsterRecords.body(template), star, level, count);
        loot.AddRainbowmon(LootRainbowmon.CreateBuilder().SetTemplate(template).SetStar(star).SetLevel(level).SetCount(count));
    }

    void addMonster(dbc.FixedMonster row, int count)
    {
        // Rolled once per call, so all monsters of this count share the same physique. Rows with a
        // fixed physique ignore the roll.
        var physique = MonsterRules.rollPhysique(random);
        addMonster(row.randomPhysique ? MonsterRecords.body(row.templateId, physique.Hp, physique.Defense, physique.Attack)
            : MonsterRecords.body(row.templateId, row.physiqueHp, row.physiqueDef, row.physiqueAtk), row.star, row.level, count);
    }

    void addMonster(MonsterBase body, int star, int level, int count)
    {
        // Asked before house, which may take up the last room. The body is remembered only if
        // there is room for at least one.
        if (player.roomForMonsters > 0) monster = body;
        player.house(body, star, level, count);
    }

    void subscribe(int id)
    {
        // The card begins for the player first; loot then names the subscription.
        MonthCards.begin(player, id);
        loot.SetSubscribe(id);
    }
}
