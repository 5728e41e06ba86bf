/*
 * Shows the monster windows as a newcomer sees them, with little to choose from. prepare throws
 * out the monsters that are already there, puts in three small ones and lowers gold, diamonds and
 * level to match. The views then open one window each and rely on that state; the four workshop
 * views share a helper and differ in the page.
 */
using runtime.common;

namespace samples;

/// <summary>The windows about monsters for somebody who came yesterday and has three small ones.</summary>
[Place("chara")]
sealed class BeginnerSamples : Samples
{
    protected internal override void prepare()
    {
        var own = Runtime.monster;
        // Runs over a copy, since removing from the bag would disturb the list being read.
        foreach (var monster in own.getMainList().ToList()) own.bag.remove(monster.id);
        // The collection is kept apart from the bag and has to be emptied too, or the album would
        // still show earlier finds.
        own.collection.Clear();
        int id = 0;
        // Pairs of template and level; the stars come from the table. Ids are given as 1, 2 and 3,
        // which is free of clashes because the bag was just emptied.
        foreach (var (template, level) in ((int, int)[])[(101, 6), (202, 3), (303, 1)])
        {
            own.bag.add(new(template, level, DBC.monsters[template].defaultStar) { id = ++id });
            own.collection.Add(template);
        }
        // Comes after the last change to the bag, so that the main list is built from the three.
        own.setListDirty();
        (Runtime.user.gold, Runtime.user.realDiamond, Runtime.user.level) = (1200, 30, 3);
        (Runtime.summon, Runtime.flashevent, Runtime.addiction) = (new(), new(), new());
        // Must follow the new summon state above, which would otherwise drop the two scrolls.
        Runtime.summon.scrollCounts[1] = 2;
    }

    public void beginnerWorkshop() => workshop(WindowModify.TAB_TYPE.POWER_UP);
    public void beginnerEvolve() => workshop(WindowModify.TAB_TYPE.EVOLVE);
    public void beginnerTalents() => workshop(WindowModify.TAB_TYPE.TALENT);
    public void beginnerInherit() => workshop(WindowModify.TAB_TYPE.INHERIT);
    static void workshop(WindowModify.TAB_TYPE page) => open(WINDOW_ID.MODIFY, (int)page);

    public void beginnerBank() => open(WINDOW_ID.BANK);
    public void beginnerReserve() => open(WINDOW_ID.ARRANGE);
    public void beginnerSummon() => open(WINDOW_ID.SUMMON);
    public void beginnerAlbum() => open(WINDOW_ID.COLLECTION);
    public void beginnerMonsters() => open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);

    /// <summary>Nobody does what is asked for.</summary>
    public void beginnerPicker() => open(WINDOW_ID.MONSTER_CONTAINER, new MontainerData { count = 2, star = 5 });

    /// <summary>Nobody has judged it yet.</summary>
    public void beginnerReview()
    {
        open(WINDOW_ID.REVIEW, 101);
        // Plays the server's reply for the same template, 101, with zeros throughout. It waits 0.3
        // so that the window is open to receive it.
        later(0.3, static () => MonsterSamples.answer(101, 0, 0, 0, 0));
    }
}
