using runtime.common;
using runtime.monster;
using runtime.user;

/// <summary>
/// A page of the workshop: whom it takes, what it would do, and what it asks for when the player has made up his mind. Whoever stands on
/// the stage belongs to the window, and so do the places for materials.
/// </summary>
[Templated]
public abstract class WorkshopPage : WindowPart<WindowModify>
{
    protected WindowModify workshop => window;
    protected static dbc.UIText texts => DBC.text;
    protected static User user => Runtime.user;
    protected Monster? target => workshop.curMonster;
    protected WorkshopMaterials materials => workshop.materials;

    /// <summary>Things that the player has never had do not bother him.</summary>
    public virtual void checkMaterials() { }
    public virtual void refreshCurrency() { }

    /// <summary>Shows what would happen.</summary>
    public abstract void refreshInfo();
    public abstract void launch();
    public virtual void onFill() { }

    /// <summary>A tap on one of the player's monsters.</summary>
    public abstract void onSelect(Monster monster);
    public abstract bool isLocked(Monster monster);

    /// <summary>Whether somebody may stay on the stage when the player comes from another page.</summary>
    public abstract bool keeps(Monster monster);

    /// <summary>Whether the list shows somebody; null where the player decides it.</summary>
    public virtual bool? offers(Monster monster) => null;

    /// <summary>The target has got all that this page can give.</summary>
    public virtual bool isDone => false;

    /// <summary>Takes back what this page has chosen besides the target and the materials.</summary>
    public virtual void forget() { }

    /// <summary>Why nobody else can help now.</summary>
    public virtual string noRoom => texts.strengthen_material_max;

    /// <summary>Whom in the bank there is a place for; null for nobody.</summary>
    public virtual MontainerData? wantsFromBank() => null;
    public virtual void takeFromBank(List<StoredMonster> chosen) { }

    /// <summary>Adds it, or says why it must stay. What is only marked can be set free.</summary>
    protected static void accept(Monster monster, string? reason, Callback<Monster> add)
    {
        if (reason == null) add(monster);
        else if (monster.mark > 0 && reason == texts.cannot_select_by_mark)
            View.confirm(texts.unlock_monster_confirm, Handler.make(unmark, monster.id));
        else View.prompt(reason);
    }

    static void unmark(int monster) => sys.dispatch(MonsterEvent.MARK, monster, 0);

    protected static void ask(string question, Callback onYes) => View.confirm(question, Handler.make(onYes));

    protected static bool isMote(Monster monster) => monster.template.familyId == DBC.monsterConstants.rainbowmonFamily;

    protected bool hasMonster()
    {
        if (target == null) View.prompt(texts.strengthen_no_target);
        return target != null;
    }

    /// <summary>Something special, if the player has some left.</summary>
    protected static bool isLeft(int used, int owned, string name)
    {
        if (used < owned) return true;
        View.prompt(strutil.param(texts.not_enough_currency, name));
        return false;
    }

    protected bool canPay()
    {
        if (user.gold >= workshop.curCostGold) return true;
        sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        return false;
    }
}
