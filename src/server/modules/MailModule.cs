using client.data;
using commdef;
using pb_common;
using pb_kept;
using pb_mail;
using protocol;
using server.game;
using server.modules.gear;
using static pb_mail.S_RECEIVE.Types.ERROR_CODE;

namespace server.modules;

/// <summary>Letters, most of them with something in them.</summary>
sealed class MailModule : IServerModule
{
    const int welcomeText = 1, bedlessText = 2, welcomeGold = 10000, welcomeDiamonds = 50, keptDays = 30, daysAfterReturn = 7;

    /// <summary>A day less than what a letter gets anew: it ends at midnight, and who comes each Saturday comes in the evening.</summary>
    const long longAway = (daysAfterReturn - 1) * timeutil.DAY_SECOND;

    /// <summary>So many things lie side by side in a letter.</summary>
    const int mostThings = 3;

    readonly RuneGear runes = new();

    public void register(Router router)
    {
        router.tell<MailData>(static (id, _, after) => after != null ? S_ADD.CreateBuilder().AddMailData(after).Build() : S_REMOVE.CreateBuilder().AddMailId(id).Build());
        router.on<C_RECEIVE>(receive);
    }

    public void welcome(Player player) => send(player, welcomeText, item(MAIL_ITEM_TYPE.MI_GOLD, 0, welcomeGold), item(MAIL_ITEM_TYPE.MI_DIAMOND, 0, welcomeDiamonds));

    /// <summary>The same thing as in any other list of goods, as far as letters can hold it.</summary>
    /// <param name="param">Which scroll, monster, voucher ...</param>
    public static MailItem item(Enum kind, int param, int count)
    {
        var type = Enum.Parse<MAIL_ITEM_TYPE>("MI_" + GoodsWord.of(kind));
        var item = MailItem.CreateBuilder().SetType(type).SetCount(count);
        switch (type)
        {
            case MAIL_ITEM_TYPE.MI_SCROLL: item.SetScrollId(param); break;
            case MAIL_ITEM_TYPE.MI_SCROLL_PIECE: item.SetScrollPiece(param); break;
            case MAIL_ITEM_TYPE.MI_MONSTER: item.SetMonsterTemplate(param); break;
            case MAIL_ITEM_TYPE.MI_VOUCHER: item.SetVoucherId(param); break;
            case MAIL_ITEM_TYPE.MI_TROPHY: item.SetTrophyId(param); break;
            case MAIL_ITEM_TYPE.MI_RUNE: item.SetRuneType(param); break;
        }
        return item.Build();
    }

    /// <summary>Whether a letter can hold such things. Runes and stones that other lists describe are made at once.</summary>
    public static bool carries(Enum kind) =>
        Enum.TryParse<MAIL_ITEM_TYPE>("MI_" + GoodsWord.of(kind), out var type) && type is not (MAIL_ITEM_TYPE.MI_RUNE or MAIL_ITEM_TYPE.MI_STONE);

    static readonly Dictionary<int, MAIL_ITEM_TYPE> motes = new() { [2] = MAIL_ITEM_TYPE.MI_RAINBOWMON2, [3] = MAIL_ITEM_TYPE.MI_RAINBOWMON3, [4] = MAIL_ITEM_TYPE.MI_RAINBOWMON4 };

    /// <summary>Monsters that found no bed, or were left somewhere. They arrive as they are now.</summary>
    public static void send(Player player, MonsterBase born, int star, int level, int count, int text = bedlessText)
    {
        var item = born.Template == DBC.monsterConstants.rainbowmonId && motes.TryGetValue(star, out var mote) ? MailModule.item(mote, 0, count)
            : MailModule.item(MAIL_ITEM_TYPE.MI_MONSTER, born.Template, count);
        player.all<Travellers>().put(post(player, text, [item]), Travellers.CreateBuilder().SetBorn(born).SetStar(star).SetLevel(level).SetCount(count).Build());
    }

    /// <summary>In as many letters as it takes. Of each thing there is one heap.</summary>
    public static void send(Player player, int text, params IEnumerable<MailItem> items)
    {
        foreach (var letter in items.GroupBy(static item => item.ToBuilder().ClearCount().Build())
            .Select(static alike => alike.Key.ToBuilder().SetCount(Received.sum(alike.Select(static item => item.Count))).Build()).Chunk(mostThings)) post(player, text, letter);
    }

    /// <summary>A letter that only has something to say.</summary>
    public static void write(Player player, int text) => post(player, text, []);

    /// <returns>The number of the letter.</returns>
    static int post(Player player, int text, MailItem[] items)
    {
        var mail = MailData.CreateBuilder().SetMailId(player.newId()).SetDescId(text).SetExpireUtc(Now.at(Now.today.AddDays(keptDays))).AddRangeItem(items).Build();
        player.all<MailData>().put(mail.MailId, mail);
        return mail.MailId;
    }

    public void arrive(Player player)
    {
        welcomeBack(player);
        tick(player);
    }

    public IEnumerable<Message> initial(Player player)
    {
        int seen = player.get<Postmark>().MailId;
        var letters = player.all<MailData>().Select(static mail => mail.Value).ToList();
        yield return S_INIT.CreateBuilder().AddRangeMailData(letters).AddRangeNewMail(letters.Select(static mail => mail.MailId).Where(id => id > seen)).Build();
    }

    /// <summary>Whoever was away for long could not open what has run out meanwhile, so it waits for him once more.</summary>
    static void welcomeBack(Player player)
    {
        if (Now.seconds - player.seen < longAway) return;
        foreach (var (id, mail) in player.all<MailData>().Where(static letter => letter.Value.ExpireUtc <= Now.seconds).ToList())
            player.all<MailData>().put(id, mail.ToBuilder().SetExpireUtc(Now.at(Now.today.AddDays(daysAfterReturn))).Build());
    }

    public void tick(Player player)
    {
        foreach (var (id, mail) in player.all<MailData>().ToList())
            if (Now.seconds >= mail.ExpireUtc)
            {
                player.all<MailData>().remove(id);
                player.all<Travellers>().remove(id);
            }
    }

    /// <summary>He has looked into the mailbox: none of these letters is new any more.</summary>
    public static void seen(Player player)
    {
        int last = player.all<MailData>().LastOrDefault().Key;
        if (last > player.get<Postmark>().MailId) player.set(Postmark.CreateBuilder().SetMailId(last).Build());
    }

    S_RECEIVE receive(Player player, C_RECEIVE request)
    {
        var mail = player.all<MailData>().find(request.MailId) ?? throw new Refused(MAIL_NOT_EXISTS);
        var travellers = player.all<Travellers>().find(mail.MailId);
        if ((travellers?.Count ?? mail.ItemList.Sum(static item => Goods.monstersIn(item.Type, item.Count))) > player.roomForMonsters) throw new Refused(MONSTER_BAG_IS_FULL);
        if (!runes.hasRoom(player, mail.ItemList.Where(static item => item.Type == MAIL_ITEM_TYPE.MI_RUNE).Sum(static item => item.Count)))
            throw new Refused(RUNE_BAG_IS_FULL);
        player.all<MailData>().remove(mail.MailId, silent: true);
        player.tell(S_REMOVE.CreateBuilder().AddMailId(mail.MailId).SetIsReceive(true).Build());
        var answer = S_RECEIVE.CreateBuilder();
        if (travellers != null)
        {
            player.all<Travellers>().remove(mail.MailId);
            player.house(travellers.Born, travellers.Star, travellers.Level, travellers.Count);
            // The client has a note for Glowmotes.
            if (travellers.Born.Template != DBC.monsterConstants.rainbowmonId) answer.SetNewMonster(travellers.Born);
            return answer.Build();
        }
        foreach (var item in mail.ItemList)
        {
            var gift = new Goods(player, choice: item.RuneType);
            gift.add(item.Type, item.ScrollId + item.ScrollPiece + item.MonsterTemplate + item.VoucherId + item.TrophyId, item.Count);
            if (gift.monster is { } born) answer.SetNewMonster(born);
        }
        return answer.Build();
    }
}
