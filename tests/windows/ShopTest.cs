using static WindowShop.TAB_INDEX;

namespace tests.windows;

public sealed class ShopTest : WindowClient
{
    static readonly Dictionary<WindowShop.TAB_INDEX, (string bought, Action<int> fill)> shops = new()
    {
        [DIAMOND_SHOP] = (ShopEvent.BUY_DIAMOND_GOODS, static sum => Runtime.user.realDiamond = sum),
        [GLORY_SHOP] = (ShopEvent.BUY_GLORY_GOODS, static sum => Runtime.user.glory = sum),
        [GUILD_SHOP] = (GuildEvent.BUY_GOODS, static sum => Runtime.user.guildpoint = sum),
        [RTA_SHOP] = (ShopEvent.BUY_RTA_GOODS, static sum => Runtime.user.rtapoint = sum),
        [EVENT_SHOP] = (ShopEvent.BUY_TOKEN_GOODS, static sum => Runtime.user.token = sum),
    };

    readonly List<int> bought = [];
    void onBuy(int id) => bought.Add(id);

    static string purses => string.Join(' ', View.getOpenedWindow(WINDOW_ID.SHOP)!.node.below<CurrencyBox>().Select(static box => box.node.below<Text>().First().text));

    [Fact]
    public void every_counter_sells_to_whoever_has_exactly_the_price_and_then_shows_that_nothing_is_left()
    {
        (Runtime.user, Runtime.newbie, Runtime.shop, Runtime.tech) = (new() { level = 47 }, new(), new(), new());
        foreach (var (tab, (wanted, fill)) in shops)
        {
            foreach (var (_, other) in shops.Values) other(1);
            sys.listen(wanted, onBuy);
            View.open(WINDOW_ID.SHOP, tab);
            t.run(0.6);
            var list = t.find("goodsList").get<DataListVirtual>()!;
            int price = int.Parse(list.getItemAt(0)!.node.below<Text>().Single(static text => text.node.name == "costLabel").text);
            pay(price);
            Assert.Contains($">{price}<", purses);
            sys.dispatch(ShopEvent.BUY_ITEM, list.datas![0]!);
            t.run(0.6);
            t.tap("yesBtn");
            Assert.Single(bought);
            pay(0);
            Assert.DoesNotContain($">{price}<", purses);
            bought.Clear();
            View.close(WINDOW_ID.SHOP);
            t.run(0.6);

            void pay(int left)
            {
                fill(left);
                sys.dispatch(UserNotification.UPDATE);
                t.run(0.1);
            }
        }
    }
}
