/*
 * Lists the stored monsters of one group and sorts them by HP, attack or defence. show sets the
 * group and calls refreshPhysique, which copies the members into curInsts, and sort orders that
 * copy and fills the list. The owner hooks onShow and onBack to swap its own page with this one,
 * and calls refreshPhysique after the storage has changed. An empty group ends in back, which
 * hides the component.
 */
using System.Globalization;
using runtime.monster;

/// <summary>All monsters of a kind that rest in the bank. Only their builds differ, and put them in order.</summary>
[Templated]
public sealed class StoredKind : Component
{
    [Part] Image schoolIcon;
    [Part] Text nameLabel, countLabel;
    [Part] Button hpBtn, atkBtn, defBtn, physiqueBackBtn;
    /// <summary>They point up on buttons that begin with the lowest.</summary>
    [Part] Image[] signs;
    [Part] public DataListVirtual physiqueList;

    PHYSIQUE_SORTING physiqueSorting = PHYSIQUE_SORTING.HP_DESCENDING;

    public StoredMonsterGroup? curMonsterGroup { get; private set; }
    List<StoredMonster> curInsts = [];

    public Callback? onShow, onBack;

    protected override void onAwake()
    {
        hpBtn.onClick = sortByHp;
        atkBtn.onClick = sortByAtk;
        defBtn.onClick = sortByDef;
        physiqueBackBtn.onClick = back;
        // Must agree with the initial physiqueSorting, since a highlighted button means
        // descending.
        hpBtn.selected = hpBtn.highlighted = true;
        physiqueList.onKeep = explain;
        showSigns();
    }

    public void show(StoredMonsterGroup group)
    {
        curMonsterGroup = group;
        node.active = true;
        schoolIcon.sprite = Config.sprite.getSchoolIcon(group.template.school);
        nameLabel.text = group.template.name;
        // Called before the refresh, since an empty group makes the refresh call back, and onBack
        // must then have the last word.
        onShow?.Invoke();
        refreshPhysique();
        physiqueList.scrollTo(0);
    }

    /// <summary>Nothing is left to show when the last one has gone.</summary>
    public void refreshPhysique()
    {
        if (curMonsterGroup is not { } group) return;
        // A copy, so that sorting leaves the group's own list in its order.
        curInsts = [.. group.list];
        if (curInsts.Count == 0)
        {
            back();
            return;
        }
        countLabel.text = "x" + curInsts.Count.ToString(CultureInfo.InvariantCulture);
        physiqueList.setSelectIndexMute(-1);
        sort();
    }

    public void back()
    {
        curMonsterGroup = null;
        physiqueList.setSelectIndexMute(-1);
        node.active = false;
        onBack?.Invoke();
    }

    void sortByHp() => sortBy(hpBtn, PHYSIQUE_SORTING.HP_DESCENDING, PHYSIQUE_SORTING.HP_ASCENDING);
    void sortByAtk() => sortBy(atkBtn, PHYSIQUE_SORTING.ATK_DESCENDING, PHYSIQUE_SORTING.ATK_ASCENDING);
    void sortByDef() => sortBy(defBtn, PHYSIQUE_SORTING.DEF_DESCENDING, PHYSIQUE_SORTING.DEF_ASCENDING);

    void sortBy(Button button, PHYSIQUE_SORTING down, PHYSIQUE_SORTING up)
    {
        foreach (var other in (Button[])[hpBtn, atkBtn, defBtn]) other.selected = other == button;
        // A press turns the direction of the pressed button, even when another was selected: HP
        // starts descending, so its first press gives ascending and its second descending.
        button.highlighted = !button.highlighted;
        physiqueSorting = button.highlighted ? down : up;
        showSigns();
        sort();
    }

    void showSigns()
    {
        Button[] buttons = [hpBtn, atkBtn, defBtn];
        for (int i = 0; i < signs.Length; i++) signs[i].node.localScale = new(1, buttons[i].highlighted ? 1 : -1, 1);
    }

    void sort()
    {
        curInsts.Sort(physiqueSorting switch
        {
            PHYSIQUE_SORTING.HP_ASCENDING => StoredMonster.ascendingByHp,
            PHYSIQUE_SORTING.ATK_ASCENDING => StoredMonster.ascendingByAtk,
            PHYSIQUE_SORTING.ATK_DESCENDING => StoredMonster.descendingByAtk,
            PHYSIQUE_SORTING.DEF_ASCENDING => StoredMonster.ascendingByDef,
            PHYSIQUE_SORTING.DEF_DESCENDING => StoredMonster.descendingByDef,
            _ => StoredMonster.descendingByHp,
        });
        physiqueList.fill([.. curInsts]);
    }

    /// <summary>
    /// The row can index curInsts because sort fills the list in that same order.
    /// </summary>
    void explain(int row) => View.open(WINDOW_ID.MONSTER_BRIEF, new runtime.monster.Monster(curInsts[row]));
}
