using System.Collections;
using System.Reflection;
using client.data;
using commdef;
using runtime.common;
using runtime.user;
using samples;

namespace tests.windows;

/// <summary>Whatever players can win, buy or own, they can read what it is for.</summary>
public sealed class ItemHelpTest
{
    static readonly Enum[] nothing =
    [
        CURRENCY_TYPE.NONE, CURRENCY_TYPE.MOSNTER, CURRENCY_TYPE.RUNE_SLOT, CURRENCY_TYPE.RELIC_SLOT,
        CURRENCY_TYPE.STONE_AMPLIFIER, CURRENCY_TYPE.STONE_CONVERTER, CURRENCY_TYPE.STONE_REFORGER, CURRENCY_TYPE.STONE_RESETER,
    ];

    /// <summary>What the day or a chest brings shows itself.</summary>
    static readonly Enum[] surprises = [EVENTSHOP_GOODS.ESG_DAILY_RANDOM_THEME_RUNE_5STAR, EVENTSHOP_GOODS.ESG_DAILY_RANDOM_THEME_STONE,
        GUILD_CHEST_ITEM_TYPE.GCIT_DROP_RUNE, GUILD_CHEST_ITEM_TYPE.GCIT_DROP_STONE];

    readonly TestHost host = new();
    readonly List<string> faults = [];

    public ItemHelpTest()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        global::engine.Log.written += hear;
    }

    void hear(LogLevel level, string text)
    {
        if (level == LogLevel.error) faults.Add(text);
    }

    [Theory]
    [InlineData(LANGUAGE_TYPE.LANG_EN)]
    [InlineData(LANGUAGE_TYPE.LANG_CHS)]
    [InlineData(LANGUAGE_TYPE.LANG_AR)]
    public void every_item_in_every_table_has_its_help_page(LANGUAGE_TYPE language)
    {
        SampleGame.load(GameTables.content, language);
        var loop = new Loop(host);
        SampleGame.start();
        (Runtime.summon, Runtime.craft, Runtime.payment, Runtime.aiarena) = (new(), new(), new(), new());
        loop.frame(0.1);
        var things = new Dictionary<string, object>();
        foreach (var table in typeof(DBC).GetFields().Where(static field => field.IsDefined(typeof(TableAttribute)))) collect(table.GetValue(null), things);
        foreach (var type in Enum.GetValues<CURRENCY_TYPE>().Where(static type => !nothing.Contains(type))) things[$"{type}"] = new UserCurrency { type = type, id = 1, count = 2 };
        foreach (int scroll in DBC.scrolls.Keys) things[$"scroll {scroll}"] = new UserItem { type = USER_ITEM_TYPE.SCROLL, param = scroll, count = 1 };
        foreach (int trophy in DBC.trophies.Keys) things[$"trophy {trophy}"] = new UserItem { type = USER_ITEM_TYPE.TROPHY, param = trophy };
        foreach (int rune in DBC.runes.Keys) things[$"rune {rune}"] = new UserRune { type = rune, quality = RUNE_QUALITY.RQ_EPIC, star = 5, count = 1 };
        foreach (int essence in DBC.essences.Keys) things[$"essence {essence}"] = new dbc.EssenceEntity { id = essence, count = 1 };
        foreach (var (name, thing) in things)
        {
            View.open(WINDOW_ID.ITEMHELP, thing);
            loop.frame(0.02);
            if (View.getOpenedWindow(WINDOW_ID.ITEMHELP) is { } window) check(name, window.node);
            else if (!View.isOpen(WINDOW_ID.MONSTER_BRIEF)) faults.Add($"{name}: nothing opens");
            View.close(WINDOW_ID.ITEMHELP);
            View.close(WINDOW_ID.MONSTER_BRIEF);
            loop.frame(0.02);
        }
        TestContext.Current.TestOutputHelper?.WriteLine($"{things.Count} things");
        Assert.True(things.Count > 100 && faults.Count == 0, $"{things.Count} things\n" + string.Join("\n", faults.Distinct()));
    }

    /// <summary>Each kind of reward once, wherever it stands in a row.</summary>
    static void collect(object? at, Dictionary<string, object> things)
    {
        if (at is IDictionary table) collect(table.Values, things);
        else if (at is IEnumerable and not string) foreach (object? one in (IEnumerable)at) collect(one, things);
        else if (at?.GetType().Namespace == "dbc" && at.GetType().IsClass)
        {
            if (Reward.of(at) is { } reward && Convert.ToInt32(reward.kind) != 0 && !surprises.Contains(reward.kind))
                things.TryAdd($"{reward.kind} {reward.param}", at);
            else foreach (var field in at.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public)
                .Where(static field => !field.IsDefined(typeof(DerivedAttribute)))) collect(field.GetValue(at), things);
        }
    }

    void check(string name, Node page)
    {
        string text(string label) => page.below<Text>(hidden: true).First(part => part.node.name == label).text;
        foreach (string label in (string[])["nameLabel", "descLabel"])
            if (text(label) == "") faults.Add($"{name}: its {label} is empty");
        foreach (string label in (string[])["nameLabel", "descLabel", "valueLabel", "tipLabel"])
            if (text(label).Contains("null") || text(label).Contains('{')) faults.Add($"{name}: '{text(label)}'");
        if (!page.below<Image>().Any(static part => part.node.name is "iconImage" or "fullImage" && part is { enabled: true, sprite: not null })
            && !page.below<RuneSymbol>().Any() && !page.below<GemSymbol>().Any() && !page.below<RelicSymbol>().Any())
            faults.Add($"{name}: it has no picture");
    }
}
