using commdef;
using protocol;
using runtime.monster;

namespace tests.windows;

public sealed class WorkshopTest : WindowClient
{
    readonly List<string> asked = [];

    [Theory]
    [InlineData(WindowModify.TAB_TYPE.POWER_UP, 2, 1, 6, 60)]
    [InlineData(WindowModify.TAB_TYPE.INHERIT, 6, 60, 5, 50)]
    public void whoever_has_grown_far_is_not_given_away_without_a_word(WindowModify.TAB_TYPE page, int star, int level, int givenStar, int givenLevel)
    {
        (Runtime.user, Runtime.newbie, Runtime.craft) = (new() { level = 47, gold = 1_000_000 }, new(), new());
        Runtime.monster = new() { bag = new(5) };
        Runtime.monster.bag.add(new(101, level, star) { id = 1 });
        Runtime.monster.bag.add(new(101, givenLevel, givenStar) { id = 2 });
        View.open(WINDOW_ID.MODIFY, (int)page);
        t.run(0.6);
        var list = View.getFirstWindow()!.node.below<DataListVirtual>(hidden: true).First(static list => list.node.name == "list");
        foreach (int id in (int[])[1, 2]) list.onClick!(Runtime.monster.getMainList().FindIndex(monster => monster.id == id));
        t.tap("startBtn");
        t.run(0.6);
        Assert.Contains(Runtime.monster.get(2)!.farewellName, t.find("contentLabel").get<Text>()!.text);
    }

    /// <summary>Workshop and kettle ask alike.</summary>
    [Theory]
    [InlineData(5, false, false, true), InlineData(4, true, false, true), InlineData(5, false, true, true), InlineData(4, false, false, false)]
    public void who_was_born_rare_is_named_before_he_leaves(int bornStar, bool isLight, bool isStored, bool isNamed)
    {
        var kind = DBC.monsters.Values.First(row => row.canObtain && row.defaultStar == bornStar && row.school is SCHOOL.SCH_LIGHT == isLight && row.school != SCHOOL.SCH_DARK);
        string? question = isStored ? Farewell.question([], [kind]) : Farewell.question([new(kind.id, 1, bornStar)], []);
        Assert.Equal(isNamed, question!.Contains(kind.name, StringComparison.Ordinal));
    }

    void onPrompt(string text) => asked.Add(text);

    [Fact]
    public void who_is_too_young_for_a_star_hears_so_and_not_that_there_is_no_room()
    {
        (Runtime.user, Runtime.newbie, Runtime.craft) = (new() { level = 47, gold = 1_000_000 }, new(), new());
        Runtime.monster = new() { bag = new(5) };
        for (int id = 1; id <= 2; id++) Runtime.monster.bag.add(new(101, 1, 2) { id = id });
        sys.listen(GameEvent.PROMPT, onPrompt);
        View.open(WINDOW_ID.MODIFY, (int)WindowModify.TAB_TYPE.POWER_UP);
        t.run(0.6);
        var window = View.getFirstWindow()!.node;
        var list = window.below<DataListVirtual>(hidden: true).First(static list => list.node.name == "list");
        list.onClick!(0);
        window.below<AreaTab>().First().selectIndex = (int)WindowModify.TAB_TYPE.EVOLVE;
        t.run(0.6);
        list.onClick!(1);
        Assert.Equal([DBC.text.target_not_max_level], asked);
    }

    [Fact]
    public void beds_that_were_bought_here_are_counted_at_once()
    {
        (Runtime.user, Runtime.newbie, Runtime.craft) = (new() { level = 47, gold = 1_000_000 }, new(), new());
        Runtime.monster = new() { bag = new(5) };
        View.open(WINDOW_ID.MODIFY, (int)WindowModify.TAB_TYPE.POWER_UP);
        t.run(0.6);
        Network.receiverOf(Opcodes.of(typeof(pb_monster.S_UPDATE))!.Value)!(pb_monster.S_UPDATE.CreateBuilder().SetBagBuyCount(1).Build());
        Assert.Contains(View.getFirstWindow()!.node.below<Text>(), static label => label.text == $"0/{Runtime.monster.bag.capacity}");
    }

    void onEvolve(int monster, int star, bool withCore) => asked.Add($"{monster} to {star}");

    [Fact]
    public void the_chosen_talent_star_outlasts_the_question()
    {
        (Runtime.user, Runtime.newbie, Runtime.craft) = (new() { level = 47, gold = 1_000_000 }, new(), new());
        // The one whose build was rolled anew has been let go before the choice.
        Runtime.monster = new() { bag = new(5), pendingPhysique = new(pb_monster.S_RESET_PHYSIQUE.CreateBuilder().SetMonsterId(7).Build()) };
        var monster = new Monster(504, 12, 5) { id = 1 };
        Runtime.monster.bag.add(monster);
        foreach (int essence in DBC.essences.Keys) Runtime.craft.essenceDict[essence] = new() { id = essence, count = 99 };
        sys.listen(MonsterEvent.TALENT_EVOLVE, onEvolve);
        View.open(WINDOW_ID.MODIFY, (int)WindowModify.TAB_TYPE.TALENT);
        t.run(0.6);
        var lists = View.getFirstWindow()!.node.below<DataListVirtual>(hidden: true).ToLookup(static list => list.node.name);
        lists["list"].First().onClick!(0);
        lists["levelList"].Single().onClick!(3);
        t.tap("startBtn");
        t.run(0.6);
        t.tap("yesBtn");
        Assert.Equal(["1 to 4"], asked);
    }
}
