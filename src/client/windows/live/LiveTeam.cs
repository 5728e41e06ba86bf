/// <summary>Whoever duels needs so many kinds of monsters that some are left, whatever the rival takes.</summary>
static class LiveTeam
{
    public static bool isLargeEnough() => Runtime.monster.bag.Select(static monster => monster.template.id).Distinct().Count() >= DBC.rtaConstants.monsterLeastInBag;

    public static void explain() => View.open(WINDOW_ID.ALERT, strutil.param(DBC.text.rta_monster_not_enough, DBC.rtaConstants.monsterLeastInBag));
}
