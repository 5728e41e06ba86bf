using commdef;
using pb_mail;
using protocol;
using server.game;
using static pb_mail.S_RECEIVE.Types.ERROR_CODE;

namespace server.modules;

/// <summary>Letters with something in them.</summary>
sealed class MailModule : IServerModule
{
    const int welcomeText = 1, welcomeGold = 10000, welcomeDiamonds = 50, keptDays = 30;

    public void register(Router router)
    {
        router.tell<MailData>(static (id, _, after) => after != null ? S_ADD.CreateBuilder().AddMailData(after).Build() : S_REMOVE.CreateBuilder().AddMailId(id).Build());
        router.on<C_RECEIVE>(receive);
    }

    public void welcome(Player player) => send(player, welcomeText, item(MAIL_ITEM_TYPE.MI_GOLD, welcomeGold), item(MAIL_ITEM_TYPE.MI_DIAMOND, welcomeDiamonds));

    static MailItem item(MAIL_ITEM_TYPE type, int count) => MailItem.CreateBuilder().SetType(type).SetCount(count).Build();

    public static void send(Player player, int text, params MailItem[] items)
    {
        var mail = MailData.CreateBuilder().SetMailId(player.newId()).SetDescId(text).SetExpireUtc(Now.at(Now.today.AddDays(keptDays))).AddRangeItem(items).Build();
        player.all<MailData>().put(mail.MailId, mail);
    }

    public IEnumerable<Message> initial(Player player)
    {
        tick(player);
        yield return S_INIT.CreateBuilder().AddRangeMailData(player.all<MailData>().Select(static mail => mail.Value)).Build();
    }

    public void tick(Player player)
    {
        foreach (var (id, mail) in player.all<MailData>().ToList())
            if (Now.seconds >= mail.ExpireUtc) player.all<MailData>().remove(id);
    }

    static S_RECEIVE receive(Player player, C_RECEIVE request)
    {
        var mail = player.all<MailData>().find(request.MailId) ?? throw new Refused(MAIL_NOT_EXISTS);
        player.all<MailData>().remove(mail.MailId, silent: true);
        player.tell(S_REMOVE.CreateBuilder().AddMailId(mail.MailId).SetIsReceive(true).Build());
        foreach (var item in mail.ItemList) Goods.give(player, item.Type, item.Type == MAIL_ITEM_TYPE.MI_SCROLL_PIECE ? item.ScrollPiece : item.ScrollId, item.Count);
        return S_RECEIVE.DefaultInstance;
    }
}
