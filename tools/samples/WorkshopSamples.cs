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
            foreach (var monster in monsters.FindAll(static monster => monster.star == 4).Take(4))
                part<DataListVirtual>(WINDOW_ID.MODIFY, "list").onClick!(monsters.IndexOf(monster));
        });
    }

    /// <summary>Cards are made, some of them of monsters that have to grow first.</summary>
    public void modifyUnitize()
    {
        for (int i = 0; i < 13; i++) Runtime.monster.bag.add(new(901, i < 10 ? 20 : 1, i < 3 ? 3 : 2) { id = 900 + i });
        Runtime.monster.setListDirty();
        page(WindowModify.TAB_TYPE.EVOLVE);
        later(0.4, static () =>
        {
            ((WindowModify)View.getOpenedWindow(WINDOW_ID.MODIFY)!).setEvolvemonTarget(3);
            part<Button>(WINDOW_ID.MODIFY, "fillBtn").onClick!();
        });
    }

    public void modifyPlan()
    {
        modifyUnitize();
        later(0.6, static () => sys.dispatch(MonsterEvent.CHECK_EVOLVEGROUP, part<WorkshopMaterials>(WINDOW_ID.MODIFY).used.Last().evolveGroup!));
    }

    public void modifyTalent()
    {
        page(WindowModify.TAB_TYPE.TALENT);
        tap(4);
    }

    public void modifyInherit()
    {
        var monster = Runtime.monster.getMainList()[0];
        (monster.stat.star, monster.stat.level) = (6, 60);
        var giver = new runtime.monster.Monster(monster.templateId, 1, 3) { id = 901 };
        giver.stat.physique = new(12, -3, 4);
        Runtime.monster.bag.add(giver);
        Runtime.monster.setListDirty();
        page(WindowModify.TAB_TYPE.INHERIT);
        tap(0, 1);
    }

    static void page(WindowModify.TAB_TYPE page) => open(WINDOW_ID.MODIFY, (int)page);

    static void tap(params int[] rows) => later(0.4, () =>
    {
        foreach (int row in rows) part<DataListVirtual>(WINDOW_ID.MODIFY, "list").onClick!(row);
    });
}
