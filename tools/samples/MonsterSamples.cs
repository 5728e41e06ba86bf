using runtime.monster;

namespace samples;

[Place("chara")]
sealed class MonsterSamples : Samples
{
    public void monsters()
    {
        Setting.gameplay.monsterLayoutSelect = false;
        open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);
    }

    public void monstersCells()
    {
        Setting.gameplay.monsterLayoutSelect = true;
        open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);
    }

    public void monstersSkills() => page(WindowMonster.TAB_TYPE.SKILL);
    public void monstersRelics() => page(WindowMonster.TAB_TYPE.RELIC);
    public void monstersTalents() => page(WindowMonster.TAB_TYPE.TALENT);

    void page(WindowMonster.TAB_TYPE page)
    {
        monsters();
        later(0.3, () => ((WindowMonster)View.getOpenedWindow(WINDOW_ID.MONSTER)!).forceSelectTab((int)page));
    }

    /// <summary>What anybody may know of a monster.</summary>
    [Place]
    public void monsterBrief() => open(WINDOW_ID.MONSTER_BRIEF, Runtime.monster.getMainList()[2]);

    public void monsterMark()
    {
        monsters();
        open(WINDOW_ID.MONSTERMARK, Runtime.monster.getMainList()[1]);
    }

    public void monsterBag() => open(WINDOW_ID.MONBAG, new MonbagData());
}
