namespace samples;

/// <summary>A monster that is about to grow.</summary>
[Place("chara")]
sealed class WorkshopSamples : Samples
{
    protected internal override void prepare() => (Runtime.user.expBottle, Runtime.user.devilmon, Runtime.user.mushroomCount) = (new() { count = 7, exp = 2600 }, 3, 1);

    public void modify() => begin();
    public void modifyReady() => begin("11", "14", "20", "angelmonBtn", "skillmonBtn");
    public void modifyBottle() => begin("angelmonBtn", "23", "24");

    static void begin(params string[] taps)
    {
        open(WINDOW_ID.MODIFY);
        later(0.4, () =>
        {
            var list = part<DataListVirtual>(WINDOW_ID.MODIFY, "list");
            foreach (string tap in taps)
                if (int.TryParse(tap, out int row)) list.onClick!(row);
                else part<Button>(WINDOW_ID.MODIFY, tap).onClick!();
        });
    }

    public void modifyEvolve()
    {
        foreach (var monster in Runtime.monster.bag.Where(static monster => monster.star == 4)) monster.stat.level = monster.maxLevel;
        open(WINDOW_ID.MODIFY, (int)WindowModify.TAB_TYPE.EVOLVE);
        later(0.4, static () =>
        {
            var monsters = Runtime.monster.getMainList();
            foreach (var monster in monsters.FindAll(static monster => monster.star == 4).Take(4)) part<DataListVirtual>(WINDOW_ID.MODIFY, "list").onClick!(monsters.IndexOf(monster));
        });
    }
}
