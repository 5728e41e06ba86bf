using commdef;

/// <summary>Reading scrolls aloud, one or ten.</summary>
public sealed partial class WindowSummon
{
    const int mostWhileReviewed = 29;

    void onSummonClick()
    {
        if (!canSummon(1)) return;
        // Scrolls that are counted with this one are used up first.
        int spent = DBC.scrollAttaches.GetValueOrDefault(curScroll!.id, []).Append(curScroll.id).Where(static id => Runtime.summon.getScrollCount(id) > 0).Max();
        doSummon(spent, curScroll.canChooseSchool ? _selectedSchool : SCHOOL.SCH_ALONE);
    }

    static void doSummon(int scroll, SCHOOL school)
    {
        View.open(WINDOW_ID.FISSION);
        sys.dispatch(SummonEvent.SUMMON_SCROLL, scroll, school);
    }

    void onSummon10Click()
    {
        if (canSummon(10)) View.open(WINDOW_ID.FISSIONX, curScroll!.id);
    }

    /// <summary>Whoever hears of a shortage tells the player what to do.</summary>
    bool canSummon(int times)
    {
        if (curScroll is not { } scroll) return false;
        if (isReviewed && Runtime.addiction?.todaySummonTimes > mostWhileReviewed) View.open(WINDOW_ID.ALERT, DBC.text.today_summon_times_limit);
        else if (Runtime.summon.getScrollCount(scroll.id) < times) sys.dispatch(UserEvent.INSUFFICIENT_SCROLL, scroll.id);
        else if (scroll.isWish && _wishEvent != null && Runtime.summon.wishlist == null) View.open(WINDOW_ID.ALERT, DBC.text.set_wishlist_first);
        else if (Runtime.monster.bag.isFull(times)) sys.dispatch(UserEvent.INSUFFICIENT_SLOT);
        else if (Runtime.user.gold < times * scroll.costGold) sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        else return true;
        return false;
    }
}
